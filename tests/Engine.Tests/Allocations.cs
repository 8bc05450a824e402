namespace Engine.Tests;

static class Allocations
{
    /// <summary>
    /// Bytes that a deed leaves behind, the least of some tries: when another thread's test makes the collector run, the rest of this
    /// one's block counts as well.
    /// </summary>
    public static long CountBytes(Action action)
    {
        var fewest = long.MaxValue;
        for (var i = 0; i < 5 && fewest > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            fewest = Math.Min(fewest, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return fewest;
    }
}
