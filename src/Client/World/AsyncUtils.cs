using System.Collections;

namespace Client.World;

/// <summary>
/// Spreads long work over several frames. All work of this kind shares one time budget in each frame. The budget is larger while the player
/// does not see the zoo.
/// </summary>
public static class AsyncUtils
{
    const long PlayBudgetTicks = 8 * TimeSpan.TicksPerMillisecond;
    const long LoadingBudgetTicks = 30 * TimeSpan.TicksPerMillisecond;

    static long currentFrame = -1, frameStartTicks;

    static AsyncUtils() => Host.Starting += () => (currentFrame, frameStartTicks) = (-1, 0);

    /// <summary>True when work has used up the time budget of this frame.</summary>
    public static bool IsOverloaded()
    {
        if (currentFrame != Clock.Frame) (currentFrame, frameStartTicks) = (Clock.Frame, Clock.LocalTicks);
        return Clock.LocalTicks - frameStartTicks >= (GameStatus.IsReady && !CloudTransition.IsRunning
            ? PlayBudgetTicks : LoadingBudgetTicks);
    }

    /// <summary>Waits for a frame with time left, which may be the present one.</summary>
    public static IEnumerator AsyncWait()
    {
        while (IsOverloaded()) yield return null;
    }

    /// <summary>Runs an action for each item, spread over several frames.</summary>
    /// <param name="batch">Items to handle before the clock is read again.</param>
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
