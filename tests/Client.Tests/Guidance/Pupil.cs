namespace Client.Tests.Guidance;

/// <summary>Knows nothing of the game, and does with one finger what the light and the hand show.</summary>
sealed class Pupil(Finger hand)
{
    static readonly string[] words = ["UI/Level_New/Collect", "UI/Zoo_Name/Save", "UI/Daily_Bonus/Collect"];

    /// <returns>What he did; empty when there was nothing to do.</returns>
    public string Follows()
    {
        var (lesson, way) = (Guide.Now, "");
        if (lesson?.Mood == Mood.Tells && hand.Press("UI/Tutorial/Continue")) way = "goes on";
        else if (lesson is { Mood: Mood.Leads, At: { } aim } && aim.Reach() is { } target)
        {
            way = lesson.Says;
            if (aim.Goal is not { } goal) hand.Tap(Finger.See(target.Points[0]));
            else if (goal.Find() is { } there) hand.Drag([Finger.See(target.Points[0]), .. there.Points.Select(Finger.See)]);
        }
        else if (words.FirstOrDefault(hand.Press) is { } word) way = word;
        else if (Spot.Find("close") is { } door && Finger.IsFree(door))
        {
            hand.Tap(Finger.Middle(door));
            way = "closes";
        }
        hand.Wait(0.5f, 0.1f);
        return way;
    }
}
