namespace Art;

/// <summary>Trees and crops in a light wind: they lean back and forth around their roots.</summary>
static class SwayAnimations
{
    const string StemJoint = "Stem";

    public static readonly AnimGraph TreeGraph = new() { States = [new("Idle", CreateWindClip(5, degrees: 1.2f))] };

    /// <summary>The parameter "Speed" changes how fast the crops sway.</summary>
    public static readonly AnimGraph CropGraph = new()
    {
        States = [new("Idle", CreateWindClip(2, degrees: 1.6f), SpeedParam: "Speed")],
        Params = [("Speed", ParamKind.Float, 0.4f)]
    };

    /// <param name="seconds">The time in which the plant leans back and forth once.</param>
    static AnimClip CreateWindClip(float seconds, float degrees) =>
        new("Sway", seconds, true, (pose, t) => pose[StemJoint].Rotate(x: degrees * (Wave(t / seconds) + 0.4f * Wave(2 * t / seconds))));

    /// <summary>Returns a copy of the plant with the joint that these animations move.</summary>
    /// <param name="rootHeight">The height around which the plant leans.</param>
    public static MeshBuilder WithSwayJoint(MeshBuilder plant, double rootHeight = 0) =>
        new MeshBuilder().Joint(StemJoint, (0, rootHeight, 0)).Add(plant, (0, 0, 0), joint: StemJoint);
}
