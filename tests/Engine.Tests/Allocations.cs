namespace Engine.Tests;

/// <summary>Measures memory, for tests that allow a frame to allocate none.</summary>
static class Allocations
{
    /// <summary>
    /// Counts the bytes that an action allocates. The result is the lowest of some tries: when another test makes the garbage collector
    /// run, more than the action's own bytes are counted.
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
