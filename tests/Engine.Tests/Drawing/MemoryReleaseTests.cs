namespace Engine.Tests.Drawing;

public class MemoryReleaseTests : EngineTest
{
    sealed class Resource : IDisposable
    {
        public bool IsDisposed { get; private set; }
        public void Dispose() => IsDisposed = true;
    }

    /// <summary>It takes as long as two frames, which a player would notice during a drag.</summary>
    [Fact]
    public void Unused_memory_is_released_only_while_nobody_touches_anything()
    {
        var resource = new Resource();
        _ = new CachedResource<Resource> { Value = resource };
        Player.Touch(0, new(100, 100), TouchPhase.Began);
        Assert.False(IsReleasedAfter(frames: 3000));
        Player.Touch(0, new(100, 100), TouchPhase.Ended);
        Assert.False(IsReleasedAfter(frames: 30));
        Assert.True(IsReleasedAfter(frames: 60));

        bool IsReleasedAfter(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                Step();
                Renderer.ReleaseUnusedInPause();
            }
            return resource.IsDisposed;
        }
    }
}
