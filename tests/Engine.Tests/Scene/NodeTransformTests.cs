using System.Numerics;

namespace Engine.Tests;

public class NodeTransformTests : EngineTest
{
    public static TheoryData<string, Vector3, Vector3, Vector3> Rotations => new()
    {
        { "+Z turned about y is +X", new(0, 90, 0), Vector3.UnitZ, Vector3.UnitX },
        { "z comes first, then y", new(0, 90, 90), Vector3.UnitX, Vector3.UnitY },
        { "z comes before x", new(90, 0, 90), Vector3.UnitX, Vector3.UnitZ },
        { "x comes before y", new(90, 90, 0), Vector3.UnitY, Vector3.UnitX },
    };

    [Theory, MemberData(nameof(Rotations))]
    public void Rotations_apply_z_then_x_then_y(string what, Vector3 euler, Vector3 from, Vector3 to) =>
        AssertNear(to, new Node(what) { LocalEuler = euler }.ToWorld(from));

    /// <summary>Parents below which a child must have the rotation that it is given, as seen on the screen.</summary>
    public static TheoryData<string, Vector3, Vector3, Vector3> Parents => new()
    {
        { "plain", new(1, 2, 3), default, Vector3.One },
        { "turned", new(1, 2, 3), new(20, 130, 5), new(2, 2, 2) },
        { "mirrored in x", new(1, 2, 3), new(0, 90, 0), new(-1, 1, 1) },
        { "mirrored in z", default, new(0, 45, 0), new(1, 1, -1) },
        { "with z up", default, new(-90, 0, 0), Vector3.One },
    };

    [Theory, MemberData(nameof(Parents))]
    public void Position_and_rotation_in_the_world_are_right_below_any_parent(string what, Vector3 position, Vector3 euler, Vector3 scale)
    {
        var parent = new Node(what) { LocalPosition = position, LocalEuler = euler, LocalScale = scale };
        var child = new Node("child", parent) { Position = new(4, 5, 6), Euler = new(0, 200, 0) };
        AssertNear(new(4, 5, 6), child.Position);
        AssertNear(new(0, 200, 0), child.Euler, 0.01f);
        AssertNear(Vector3.Normalize(child.ToWorld(Vector3.UnitZ) - child.Position), child.Forward);

        child.LookAt(new(4, 5, 0));
        AssertNear(-Vector3.UnitZ, child.Forward);
        AssertNear(new(7, 8, 9), child.ToLocal(child.ToWorld(new(7, 8, 9))));

        var world = child.WorldMatrix;
        child.SetParent(null, keepWorld: true);
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++) Assert.Equal(world[row, column], child.WorldMatrix[row, column], 0.0001f);
        child.SetParent(parent, keepWorld: false);
        AssertNear(parent.ToWorld(child.LocalPosition), child.Position);
    }

    [Fact]
    public void Moving_a_node_moves_all_nodes_below_it_even_below_a_flat_one()
    {
        var ancestor = new Node("top");
        var descendant = new Node("low", new Node("middle", ancestor) { LocalScale = new(1, 1, 0) });
        AssertNear(default, descendant.Position);
        var moveCount = descendant.MoveCount;
        Assert.Equal(moveCount, descendant.MoveCount);
        ancestor.LocalPosition = new(0, 3, 0);
        AssertNear(new(0, 3, 0), descendant.Position);
        Assert.True(descendant.MoveCount > moveCount);
        descendant.Position += new Vector3(0.15f, 0, 0);
        AssertNear(new(0.15f, 0, 0), descendant.LocalPosition);
    }

    static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.0001f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"{actual} is not {expected}");
}
