namespace Client.Screens;

// Who looks at the bench for a while without an idea gets one: two pieces lean toward each other.
sealed partial class MergeBoard
{
    /// <summary>In milliseconds.</summary>
    const long Delta = 5000;

    /// <summary>Seconds from one time to the next.</summary>
    const float Beat = 1.8f;

    (MergeItemView One, int At, MergeItemView Other, int There)? pair;
    long since;

    /// <summary>As long as the two stay where they are, they stay the pair.</summary>
    void FindPair()
    {
        var now = FirstPair;
        if (now == pair) return;
        Calm();
        (pair, since) = (now, AppModel.GetOwnTimestamp());
    }

    /// <summary>The first two that could become one. One of them must be free to move.</summary>
    (MergeItemView, int, MergeItemView, int)? FirstPair
    {
        get
        {
            for (var at = 0; at < Board.Count; at++)
            {
                if (Board[at] is not { } one || !one.CanGrow()) continue;
                for (var there = at + 1; there < Board.Count; there++)
                    if (Board[there] is { } other && one.IsLike(other) && !(one.getIsBlocked() && other.getIsBlocked()))
                        return (views[one], at, views[other], there);
            }
            return null;
        }
    }

    void ShowPair()
    {
        if (held != null) since = AppModel.GetOwnTimestamp();
        if (held != null || pair is not var (one, _, other, _) || AppModel.GetOwnTimestamp() - since <= Delta) return;
        var much = Math.Max(0, MathF.Sin((float)(Clock.Time % Beat) / Beat * MathF.Tau));
        var way = other.Node.LocalPosition - one.Node.LocalPosition;
        (one.Longing, other.Longing) = ((much, way), (much, -way));
    }

    void Calm()
    {
        if (pair is var (one, _, other, _)) (one.Longing, other.Longing) = (default, default);
    }
}
