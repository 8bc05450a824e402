using System.Collections;

namespace Client.World;

/// <summary>
/// Long work in small pieces: all who work so share a few milliseconds of each frame, and more while nobody sees the zoo.
/// </summary>
public static class AsyncUtils
{
    const long PlayBudgetTicks = 8 * TimeSpan.TicksPerMillisecond;
    const long LoadingBudgetTicks = 30 * TimeSpan.TicksPerMillisecond;

    static long currentFrame = -1, frameStartTicks;

    static AsyncUtils() => Host.Starting += () => (currentFrame, frameStartTicks) = (-1, 0);

    /// <summary>This frame has worked enough.</summary>
    public static bool IsOverloaded()
    {
        if (currentFrame != Clock.Frame) (currentFrame, frameStartTicks) = (Clock.Frame, Clock.LocalTicks);
        return Clock.LocalTicks - frameStartTicks >= (GameStatus.IsReady && !CloudTransition.IsRunning
            ? PlayBudgetTicks : LoadingBudgetTicks);
    }

    /// <summary>Waits for a frame with time left, which may be this one.</summary>
    public static IEnumerator AsyncWait()
    {
        while (IsOverloaded()) yield return null;
    }

    /// <param name="batch">So many go through before the clock is read again.</param>
    public static IEnumerator AsyncForeachCall<T>(IEnumerable<T> items, Action<T> action, int batch = 1)
    {
        yield return AsyncWait();
        var remaining = batch;
        foreach (var item in items)
        {
            action(item);
            if (--remaining > 0) continue;
            remaining = batch;
            yield return AsyncWait();
        }
    }
}
