namespace Engine.Tests;

public class SingleInstanceTests : EngineTest
{
    [Fact]
    public async Task A_second_copy_brings_the_window_to_the_front_as_long_as_the_first_one_runs_frames()
    {
        using var first = new SingleInstance();
        Assert.False(SingleInstance.TryBringToFront());
        for (var i = 0; i < 2; i++)
        {
            var second = Task.Run(SingleInstance.TryBringToFront, TestContext.Current.CancellationToken);
            while (!second.IsCompleted) Step();
            Assert.True(await second);
        }
    }
}
