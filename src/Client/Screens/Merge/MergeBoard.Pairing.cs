namespace Client.Screens;

// Who looks at the bench for a while without an idea gets one: two pieces lean toward each other.
sealed partial class MergeBoard
{
    /// <summary>In milliseconds.</summary>
    const long HintDelayMilliseconds = 5000;

    /// <summary>Seconds from one time to the next.</summary>
    const float HintPeriodSeconds = 1.8f;

    (MergeItemView First, int FirstCell, MergeItemView Second, int SecondCell)? hintedPair;
    long hintedPairTime;

    /// <summary>As long as the two stay where they are, they stay the pair.</summary>
    void UpdateHintedPair()
    {
        var newPair = FirstMergeablePair;
        if (newPair == hintedPair) return;
        StopPairHint();
        (hintedPair, hintedPairTime) = (newPair, AppModel.GetOwnTimestamp());
    }

    /// <summary>The first two that could become one. One of them must be free to move.</summary>
    (MergeItemView, int, MergeItemView, int)? FirstMergeablePair
    {
        get
        {
            for (var firstCell = 0; firstCell < Board.Count; firstCell++)
            {
                if (Board[firstCell] is not { } first || !first.CanMerge()) continue;
                for (var secondCell = firstCell + 1; secondCell < Board.Count; secondCell++)
                    if (Board[secondCell] is { } second && first.IsSameAs(second) && !(first.getIsBlocked() && second.getIsBlocked()))
                        return (views[first], firstCell, views[second], secondCell);
            }
            return null;
        }
    }

    void ContinuePairHint()
    {
        if (heldView != null) hintedPairTime = AppModel.GetOwnTimestamp();
        if (heldView != null || hintedPair is not var (first, _, second, _)
            || AppModel.GetOwnTimestamp() - hintedPairTime <= HintDelayMilliseconds) return;
        var strength = Math.Max(0, MathF.Sin((float)(Clock.Time % HintPeriodSeconds) / HintPeriodSeconds * MathF.Tau));
        var offset = second.Node.LocalPosition - first.Node.LocalPosition;
        (first.Attraction, second.Attraction) = ((strength, offset), (strength, -offset));
    }

    void StopPairHint()
    {
        if (hintedPair is var (first, _, second, _)) (first.Attraction, second.Attraction) = (default, default);
    }
}
