using Engine;

namespace Art;

/// <summary>How fine a model's round parts are. Outline and colours stay the same.</summary>
public enum Detail { Far, Near }

/// <summary>A model as a description: parts with a place, a colour and, when they move, the name of a joint.</summary>
public sealed class Sculpt
{
    public Sculpt Joint(string name, Vector3 at, string? parent = null) => throw new NotImplementedException();

    public Sculpt Ball(Vector3 at, Vector3 radius, Color color, string? joint = null, Vector3 turn = default) => throw new NotImplementedException();
    public Sculpt Ball(Vector3 at, float radius, Color color, string? joint = null) => Ball(at, new Vector3(radius), color, joint);

    /// <summary>A box with rounded edges around its middle.</summary>
    public Sculpt Box(Vector3 at, Vector3 size, Color color, string? joint = null, float round = 0.08f, Vector3 turn = default) => throw new NotImplementedException();

    /// <summary>A round tube along points, with one radius or one for each point.</summary>
    public Sculpt Tube(IReadOnlyList<Vector3> points, IReadOnlyList<float> radii, Color color, string? joint = null) => throw new NotImplementedException();

    /// <summary>A profile of (radius, height) turned around the upright axis.</summary>
    public Sculpt Lathe(Vector3 at, IReadOnlyList<Vector2> profile, Color color, string? joint = null, Vector3 turn = default) => throw new NotImplementedException();

    /// <summary>A hip roof over a rectangle.</summary>
    public Sculpt Roof(Vector3 at, Vector2 size, float height, float ridge, Color color, string? joint = null) => throw new NotImplementedException();

    /// <summary>An outline on the ground, raised by a height, with soft upper edges.</summary>
    public Sculpt Extrude(Vector3 at, IReadOnlyList<Vector2> outline, float height, Color color, string? joint = null, Vector3 turn = default) => throw new NotImplementedException();

    public Sculpt Add(Sculpt other, Vector3 at, float turn = 0, float scale = 1) => throw new NotImplementedException();

    public Mesh Build(Detail detail) => throw new NotImplementedException();
}
