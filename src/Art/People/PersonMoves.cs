namespace Art;

/// <summary>How people stand, walk, wave and take pictures of themselves.</summary>
static class PersonMoves
{
    public static readonly AnimGraph Graph = new()
    {
        Params = Creature.Params,
        Ease = 0.2f,
        States =
        [
            new("Stand", new("Stand", 6, true, Stand)),
            new("Walk", new("Walk", 0.9f, true, Walk), SpeedParam: "WalkSpeed"),
            new("Wave", new("Wave", 2, true, Greet), SpeedParam: "ActionSpeed", Group: "Action"),
            new("Selfie", new("Selfie", 3, true, Selfie), SpeedParam: "ActionSpeed", Group: "Action"),
        ],
        Transitions = Creature.Transitions("Wave", "Selfie"),
    };

    static void Stand(Pose pose, float t)
    {
        var look = Between(t, 1, 2.4f) - Between(t, 3.4f, 5);
        pose["Body"].Scale(1, 1 + 0.012f * Wave(t / 3), 1);
        pose["Head"].Turn(y: 26 * look, z: 4 * look);
        pose["Eyes"].Scale(1, 1 - 0.9f * (Blink(t, 0.9f) + Blink(t, 3.3f)), 1);
        pose["Arm1"].Turn(z: 2 * Wave(t / 3));
        pose["Arm2"].Turn(z: -2 * Wave(t / 3));
    }

    static void Walk(Pose pose, float t)
    {
        var step = t / 0.9f;
        pose["Body"].Move(y: 0.035f * MathF.Abs(Wave(step)));
        pose["Body"].Turn(y: 5 * Wave(step), z: 2 * Wave(step));
        pose["Head"].Turn(y: -5 * Wave(step));
        pose["Leg1"].Turn(x: 32 * Wave(step));
        pose["Leg2"].Turn(x: -32 * Wave(step));
        pose["Arm1"].Turn(x: -30 * Wave(step));
        pose["Arm2"].Turn(x: 30 * Wave(step));
    }

    static void Greet(Pose pose, float t)
    {
        var up = Between(t, 0, 2, 0.3f);
        pose["Arm1"].Turn(z: up * (98 + 16 * Wave(t * 2)));
        pose["Head"].Turn(z: -7 * up);
        pose["Body"].Move(y: 0.04f * up * MathF.Abs(Wave(t)));
    }

    static void Selfie(Pose pose, float t)
    {
        var up = Between(t, 0, 3, 0.4f);
        pose["Arm1"].Turn(x: -105 * up, z: 20 * up);
        pose["Arm2"].Turn(z: -60 * Between(t, 1, 2.6f));
        pose["Head"].Turn(y: 14 * up, z: 9 * Between(t, 1, 2.6f));
    }
}
