namespace Art;

/// <summary>Wheels that turn and a body that hums.</summary>
static class CarMoves
{
    public static readonly AnimGraph Graph = new()
    {
        Params = [("Speed", ParamKind.Float, 0)],
        States = [new("Drive", new("Drive", 0.6f, true, Drive), SpeedParam: "Speed")],
    };

    /// <summary>The car lies in its mesh: its left is −Y, and up is +Z.</summary>
    static void Drive(Pose pose, float t)
    {
        for (var i = 1; i <= 4; i++) pose[$"Wheel{i}"].Turn(y: 360 * t / 0.6f);
        pose["Body"].Move(z: 0.015f * Wave(t / 0.3f));
    }
}
