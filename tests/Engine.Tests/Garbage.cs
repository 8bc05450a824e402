namespace Engine.Tests;

static class Garbage
{
    /// <summary>
    /// Bytes that a deed leaves behind, the least of some tries: when another thread's test makes the collector run, the rest of this
    /// one's block counts as well.
    /// </summary>
    public static long Of(Action deed)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 5 && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            deed();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
