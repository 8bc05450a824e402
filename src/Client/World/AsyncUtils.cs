using System.Collections;

namespace Client.World;

/// <summary>
/// Spreads long work over several frames. All work of this kind shares one time budget in each frame. The budget is larger while the player
/// does not see the zoo.
/// </summary>
public static class AsyncUtils
{
    /// <summary>Time for this work in each frame while the player sees the zoo.</summary>
    const long PlayBudgetTicks = 8 * TimeSpan.TicksPerMillisecond;

    /// <summary>Time for this work in each frame while the game loads or clouds cover the zoo.</summary>
    const long LoadingBudgetTicks = 30 * TimeSpan.TicksPerMillisecond;

    /// <summary>The last frame in which the budget was checked; −1 before the first.</summary>
    static long currentFrame = -1;

    /// <summary>When the budget was checked for the first time in that frame, in ticks.</summary>
    static long frameStartTicks;

    static AsyncUtils() => Host.Starting += () => (currentFrame, frameStartTicks) = (-1, 0);

    /// <summary>True when work has used up the time budget of this frame. The time runs from the first call in the frame.</summary>
    public static bool IsOverloaded()
    {
        if (currentFrame != Clock.Frame) (currentFrame, frameStartTicks) = (Clock.Frame, Clock.LocalTicks);
        return Clock.LocalTicks - frameStartTicks >= (GameStatus.IsReady && !CloudTransition.IsRunning
            ? PlayBudgetTicks : LoadingBudgetTicks);
    }

    /// <summary>A routine that waits until a frame has time left. If the present frame has, it goes on at once.</summary>
    public static IEnumerator AsyncWait()
    {
        while (IsOverloaded()) yield return null;
    }

    /// <summary>
    /// A routine that runs an action for each item, in order. Whenever a frame's time budget is used up, it goes on in the next frame.
    /// </summary>
    /// <param name="batch">Number of items to handle before the clock is read again.</param>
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
