namespace Engine.Tests;

public class SingleInstanceTests : EngineTest
{
    [Fact]
    public async Task A_second_copy_brings_the_window_to_the_front_as_long_as_the_first_one_runs_frames()
    {
        using var first = new SingleInstance();
        SingleInstance.TimeoutMilliseconds = 100;
        Assert.False(SingleInstance.TryBringToFront());
        SingleInstance.TimeoutMilliseconds = 20_000; // the machine may be busy
        for (var i = 0; i < 2; i++)
        {
            var second = Task.Run(SingleInstance.TryBringToFront, TestContext.Current.CancellationToken);
            while (!second.IsCompleted) Step();
            Assert.True(await second);
        }
    }
}
