namespace Art;

/// <summary>An animal's bowl appears empty and is then filled with food or water, half of which the animal takes.</summary>
static class BowlAnimations
{
    /// <summary>The triggers "Food" and "Water" both fill the bowl, which takes two seconds.</summary>
    public static readonly AnimGraph Graph = new()
    {
        Params = [("Food", ParamKind.Trigger, 0), ("Water", ParamKind.Trigger, 0)],
        States =
        [
            new("Empty", new("Empty", 1, true, (pose, _) => SetFillLevel(pose, 0))),
            new("Filling", new("Filling", 2, false, AnimateFilling), NextState: "Emptying"),
            new("Emptying", new("Emptying", 4, false, (pose, t) => SetFillLevel(pose, 1 - 0.5f * SmoothStep((t - 0.6f) / 3.4f)))),
        ],
        Transitions = [new("Empty", "Filling", [new("Food")]), new("Empty", "Filling", [new("Water")])],
    };

    /// <summary>Shows the content at a level from 0 (empty) to 1 (full).</summary>
    /// <param name="dropSize">The size of the falling drop; 0 for none.</param>
    static void SetFillLevel(Pose pose, float level, float dropSize = 0)
    {
        pose["Fill"].Scale(0.8f + 0.2f * level, 0.02f + 0.98f * level, 0.8f + 0.2f * level);
        pose["Drop"].Scale(dropSize);
    }

    /// <summary>Three drops fall. Each raises the content by a third.</summary>
    static void AnimateFilling(Pose pose, float t)
    {
        var (drop, fall) = ((int)(t * 1.5f), t * 1.5f % 1);
        SetFillLevel(pose, Math.Min(1, (drop + SmoothStep(fall * 3 - 2)) / 3),
            dropSize: 0.7f * (1 - SmoothStep(fall * 5 - 4)) * SmoothStep(fall * 5));
        pose["Drop"].Move(y: 1.6f * (1 - fall * fall) - 0.3f);
    }
}
