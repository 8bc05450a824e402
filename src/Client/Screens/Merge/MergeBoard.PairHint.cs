namespace Client.Screens;

// A hint for players who do not know what to do: two pieces that can be merged lean toward each other.
sealed partial class MergeBoard
{
    /// <summary>The hint begins when the same two pieces could have been merged for this long.</summary>
    const long HintDelayMilliseconds = 5000;

    /// <summary>The two pieces lean toward each other once in this time.</summary>
    const float HintPeriodSeconds = 1.8f;

    /// <summary>
    /// The two pieces that the hint shows, or will show after the delay, with their cells. Null if nothing can be merged.
    /// </summary>
    (MergeItemView First, int FirstCell, MergeItemView Second, int SecondCell)? hintedPair;

    /// <summary>When the delay before the hint began, in Unix milliseconds: the pair was found then, or a drag ended.</summary>
    long hintedPairTime;

    /// <summary>
    /// Looks for a pair that can be merged. If it is another pair than before, or in other cells, the delay before the hint begins again.
    /// </summary>
    void UpdateHintedPair()
    {
        var newPair = FirstMergeablePair;
        if (newPair == hintedPair) return;
        StopPairHint();
        (hintedPair, hintedPairTime) = (newPair, AppModel.GetOwnTimestamp());
    }

    /// <summary>
    /// The first two pieces that can be merged, each with its cell. At least one of them must be free to move. Null when there are none.
    /// </summary>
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

    /// <summary>
    /// Lets the two pieces lean toward each other, once the delay is over. A drag stops this, and the delay begins again.
    /// </summary>
    void ContinuePairHint()
    {
        if (heldView != null) hintedPairTime = AppModel.GetOwnTimestamp();
        if (heldView != null || hintedPair is not var (first, _, second, _)
            || AppModel.GetOwnTimestamp() - hintedPairTime <= HintDelayMilliseconds) return;
        var strength = Math.Max(0, MathF.Sin((float)(Clock.Time % HintPeriodSeconds) / HintPeriodSeconds * MathF.Tau));
        var offset = second.Node.LocalPosition - first.Node.LocalPosition;
        (first.Attraction, second.Attraction) = ((strength, offset), (strength, -offset));
    }

    /// <summary>
    /// Lets the two pieces stand upright again. They remain the hinted pair: unless the caller chooses another one, they lean again in the
    /// next frame.
    /// </summary>
    void StopPairHint()
    {
        if (hintedPair is var (first, _, second, _)) (first.Attraction, second.Attraction) = (default, default);
    }
}
