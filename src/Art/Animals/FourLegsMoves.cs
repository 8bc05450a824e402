namespace Art;

/// <summary>How animals on four legs stand, walk, eat and enjoy being cared for.</summary>
static class FourLegsMoves
{
    /// <param name="reach">How far the neck bends and sinks until the mouth is at the ground.</param>
    public static AnimGraph Graph((float Bend, float Sink) reach) => new()
    {
        Params = Creature.Params,
        States =
        [
            new("Stand", new("Stand", 9, true, Stand)),
            new("Walk", new("Walk", 1, true, Walk), SpeedParam: "WalkSpeed"),
            new("Proud", new("Proud", 2.4f, true, Proud), SpeedParam: "ActionSpeed", Group: "Action"),
            new("Eat", new("Eat", 4, true, (pose, t) => Eat(pose, t, reach)), SpeedParam: "ActionSpeed", Group: "Action"),
            new("Washed", new("Washed", 3.2f, true, Washed), SpeedParam: "ActionSpeed", Group: "Action"),
            new("Treated", new("Treated", 3.2f, true, Treated), SpeedParam: "ActionSpeed", Group: "Action"),
        ],
        Transitions = Creature.Transitions("Proud", "Eat", "Washed", "Treated"),
    };

    static void Stand(Pose pose, float t)
    {
        Breathe(pose, t / 3);
        var look = Between(t, 1.5f, 3.2f) - Between(t, 4.6f, 6.4f);
        pose["Neck"].Turn(y: 12 * look);
        pose["Head"].Turn(x: -4 * MathF.Abs(look), y: 20 * look, z: 5 * look);
        pose["Eyes"].Scale(1, 1 - 0.9f * (Blink(t, 1.4f) + Blink(t, 4.5f) + Blink(t, 7.8f)), 1);
        pose["Ear1"].Turn(z: 14 * Blink(t, 3.6f) + 14 * Blink(t, 3.9f));
        pose["Ear2"].Turn(z: -14 * Blink(t, 6.9f));
        pose["Tail"].Turn(x: 5 * Wave(t / 4.5f), y: 16 * Wave(t / 3));
    }

    static void Walk(Pose pose, float t)
    {
        pose["Body"].Move(y: 0.03f * Wave(2 * t));
        pose["Body"].Turn(z: 1.5f * Wave(t));
        foreach (var (leg, phase) in (ReadOnlySpan<(string, float)>)[("Leg1", 0), ("Leg2", 0.5f), ("Leg3", 0.6f), ("Leg4", 0.1f)])
        {
            pose[leg].Turn(x: 24 * Wave(t + phase));
            pose[leg].Move(y: 0.1f * MathF.Max(0, -Wave(t + phase + 0.25f)));
        }
        pose["Neck"].Turn(x: 3 * Wave(2 * t + 0.2f));
        pose["Head"].Turn(x: -2 * Wave(2 * t + 0.1f));
        pose["Tail"].Turn(x: 6, y: 14 * Wave(t));
    }

    static void Eat(Pose pose, float t, (float Bend, float Sink) reach)
    {
        var down = Between(t, 0, 4, 0.5f);
        Breathe(pose, t / 2);
        pose["Neck"].Turn(x: reach.Bend * down);
        pose["Neck"].Move(y: -reach.Sink * down);
        pose["Head"].Turn(x: down * (-reach.Bend * 0.5f + 6 * Wave(t * 2)));
        pose["Tail"].Turn(y: 12 * Wave(t / 2));
    }

    static void Washed(Pose pose, float t)
    {
        var shake = Between(t, 1.6f, 2.8f, 0.3f) * Wave(t * 5);
        pose["Body"].Turn(z: 5 * shake);
        pose["Head"].Turn(x: -14 * Between(t, 0, 3.2f, 0.4f), z: 12 * shake);
        pose["Eyes"].Scale(1, 1 - 0.88f * Between(t, 0.1f, 3.1f, 0.15f), 1);
        pose["Tail"].Turn(y: 20 * Wave(t / 0.8f));
    }

    static void Treated(Pose pose, float t)
    {
        var held = Between(t, 0, 3.2f, 0.5f);
        Breathe(pose, t / 1.6f);
        pose["Head"].Turn(x: -8 * held, y: 16 * held, z: 10 * held);
        pose["Tail"].Turn(x: -12 * held, y: 8 * Wave(t / 1.6f));
    }

    static void Proud(Pose pose, float t)
    {
        pose["Body"].Move(y: 0.05f * MathF.Abs(Wave(t / 1.2f)));
        pose["Neck"].Turn(x: -8);
        pose["Head"].Turn(x: -6, z: 5 * Wave(t / 2.4f));
        pose["Tail"].Turn(x: -10, y: 24 * Wave(t / 0.8f));
    }

    static void Breathe(Pose pose, float breaths) =>
        pose["Body"].Scale(1 + 0.015f * Wave(breaths), 1 + 0.02f * Wave(breaths), 1);
}
