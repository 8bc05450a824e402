namespace Engine.Tests.Drawing;

public class SceneryTests : EngineTest
{
    /// <summary>All of them are drawn anew when one of them changes, which takes as long as a frame.</summary>
    [Fact]
    public void Shadows_of_what_stands_change_with_its_place_and_shape_not_with_its_color()
    {
        var house = new Node("house");
        var view = house.Add<MeshView>();
        view.Mesh = Mesh.Square;
        Assert.True(Changed(frames: 30), "It stands by now");
        view.Own["_Brightness"] = 1.2f;
        Assert.False(Changed());
        view.Shared = view.Shared;
        Assert.False(Changed());
        house.LocalPosition = new(1, 0, 0);
        Assert.True(Changed());
        Assert.True(Changed(frames: 30), "It stands again");
        view.Mesh = new Mesh { Vertices = [default, new(0, 1, 0), new(1, 1, 0)], Triangles = [0, 1, 2] };
        Assert.True(Changed());

        static bool Changed(int frames = 1)
        {
            Scenery.World.StandingChanged = false;
            for (var i = 0; i < frames; i++) Scenery.World.Follow();
            return Scenery.World.StandingChanged;
        }
    }
}
