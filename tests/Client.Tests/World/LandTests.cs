namespace Client.Tests.World;

/// <summary>The ground as the camera sees it.</summary>
public class LandTests : ClientTest
{
    [Fact]
    public void Shadows_reach_to_the_upper_edge_of_the_farthest_view()
    {
        for (var i = 0; i < 20; i++)
        {
            CameraController.I.Zoom(new(640, 360), notches: -1);
            Host.Step(0.5f);
        }
        var footprint = CameraController.I.MainCam.Viewpoint.GetFootprint(height: 0);
        // A corner above the ground is nearer than what the player sees there.
        for (var corner = 0; corner < 4; corner++) Assert.Equal(0, footprint[corner].Y, 0.01f);
    }

    [Fact]
    public void Trees_stand_upright_on_slopes_and_on_flat_hilltops()
    {
        var groves = Scenes.FindAll<ZooGround>().Single().Node.Children.Where(child => child.Name == "wood").ToList();
        Assert.Contains(groves, grove => grove.Position.Y > 14);
        Assert.All(groves, grove => Assert.InRange(Vector3.Transform(Vector3.UnitY, grove.Rotation).Y, 0.95f, 1.001f));
    }

    /// <summary>Otherwise each pixel would show now one of them, now the other, whenever the camera moves.</summary>
    [Fact]
    public void Two_colours_of_a_meadow_never_lie_at_the_same_height()
    {
        var meadows = Scenes.FindAll<ZooGround>().Single().Node.Children.Where(child => child.Name == "grass")
            .Select(patch => patch.Get<MeshView>()!.Mesh!).Distinct().ToList();
        Assert.NotEmpty(meadows);
        Assert.All(meadows, mesh =>
            Assert.All(mesh.Vertices.Zip(mesh.Colors!).GroupBy(vertex => vertex.First.Y, vertex => vertex.Second),
                height => Assert.Single(height.Distinct())));
    }

    /// <summary>A path or a yard beside a meadow would cover half of a flower that reaches into its cell.</summary>
    [Fact]
    public void Flowers_of_the_lawn_are_never_cut_in_half()
    {
        const float FreeEdge = 0.2f; // so much lawn is free along the edges of each yard
        Wait(0.2, frame: 0.1f);
        var meadows = Scenes.FindAll<ZooGround>().Single().Node.Children.Where(child => child.Name == "grass").ToList();
        Assert.Contains(meadows, meadow => meadow.Active);
        Assert.All(meadows, meadow =>
        {
            Assert.Equal(Grid.IsBare(Grid.GetGridIndex(meadow.Position)), meadow.Active);
            var bounds = meadow.Get<MeshView>()!.Mesh!.Bounds;
            foreach (var edge in (float[])[bounds.Min.X, bounds.Max.X, bounds.Min.Z, bounds.Max.Z])
                Assert.InRange(MathF.Abs(edge), 0, Grid.CellSize / 2 + FreeEdge);
        });
    }
}
