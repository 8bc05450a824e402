namespace Client.Tests.World;

/// <summary>How new animals arrive in homes where others live.</summary>
public class AnimalDeliveryTests : ClientTest
{
    protected override string StartingZoo => "1A";

    /// <summary>Also in small homes, and with large animals.</summary>
    [Fact]
    public void The_box_lands_inside_the_fence_where_no_animal_stands()
    {
        const float FenceWidth = 0.95f;
        var homes = ((string[])["habitat_giraffe", "habitat_elephant", "habitat_lion", "habitat_wolf", "habitat_monkey"])
            .Select(FindHome).ToList();
        var arrivals = homes.ConvertAll(home => RemoveAnimals(home, count: 2)[0]);
        Wait(20, 0.1f);
        foreach (var (home, arrival) in homes.Zip(arrivals)) Deliver(home, arrival);
        var opened = new HashSet<string>();
        for (var i = 0; i < 200; i++)
        {
            Wait(0.1, 0.05f);
            foreach (var box in Scenes.FindAll<AnimalDelivery>().Select(delivery =>
                delivery.Node.Children.FirstOrDefault(part => part.Name.EndsWith("_Bottom_part"))).OfType<Node>())
            {
                if (box.Position.Y > 0.01f) continue;
                var home = homes.MinBy(home => Vector3.Distance(home.RealCenter, box.Position))!;
                var center = Grid.GetCenter(home.Footprint);
                var halfSize = new Vector2(home.Footprint.Top - home.Footprint.Bottom + 1, home.Footprint.Right - home.Footprint.Left + 1)
                    * Grid.CellSize / 2 - new Vector2(FenceWidth);
                Assert.All(GetVertices(box), vertex => Assert.True(
                    MathF.Abs(vertex.X - center.X) < halfSize.X && MathF.Abs(vertex.Z - center.Z) < halfSize.Y,
                    $"A wall leaves {home.type}."));
                if (home.Animals.Count > 2 || !opened.Add(home.type)) continue;
                var halfWidth = box.Name.StartsWith("Large") ? 3.5f : 2.8f;
                Assert.DoesNotContain(home.Animals.SelectMany(animal => GetVertices(animal.Node)), vertex =>
                    MathF.Abs(vertex.X - box.Position.X) < halfWidth && MathF.Abs(vertex.Z - box.Position.Z) < halfWidth);
            }
        }
        Assert.All(homes, home => Assert.Equal(3, home.Animals.Count));
    }

    [Fact]
    public void The_next_animal_for_the_same_home_follows_soon()
    {
        var home = FindHome("habitat_deer");
        foreach (var arrival in RemoveAnimals(home, count: 2)) Deliver(home, arrival);
        for (var i = 0; i < 100 && home.Animals.Count < 3; i++) Wait(0.1, 0.1f);
        Assert.Equal(3, home.Animals.Count);
        Wait(12.5, 0.1f);
        Assert.Equal(4, home.Animals.Count);
    }

    /// <summary>Even if another animal comes at the same time, and the player opens the home meanwhile.</summary>
    [Fact]
    public void The_camera_returns_to_where_it_was()
    {
        var home = FindHome("habitat_lion");
        var arrivals = RemoveAnimals(home, count: 2);
        CameraController.I.JumpTo((new(-60, 0, 30), 100));
        var view = CameraController.I.Destination;
        foreach (var arrival in arrivals)
        {
            Deliver(home, arrival);
            Wait(1, 0.1f);
        }
        home.Action();
        Wait(40, 0.1f);
        Assert.Equal(4, home.Animals.Count);
        StatesController.I.EnableDefaultState();
        Wait(4, 0.1f);
        Assert.Equal(view, CameraController.I.Destination);
    }

    /// <summary>Otherwise, its shadow would lie on the neighbours with nothing above it.</summary>
    [Fact]
    public void A_helicopter_has_a_shadow_only_while_it_is_in_view()
    {
        var home = FindHome("habitat_lion");
        Deliver(home, RemoveAnimals(home, count: 1)[0]);
        Wait(12.5, 0.1f);
        var helicopter = Scenes.FindAll<AnimalDelivery>()[0].Node;
        Assert.All(helicopter.GetAllInChildren<MeshView>(), part => Assert.Equal(0, part.Bounds.Size.X, 0.01f));
        CameraController.I.JumpTo((helicopter.Position with { Y = 0 } + new Vector3(-20, 0, 20), 135));
        Wait(0.1, 0.1f);
        Assert.All(helicopter.GetAllInChildren<MeshView>(), part => Assert.True(part.Bounds.Size.X > 0.1f));
    }

    [Fact]
    public void New_animals_stand_on_the_ground_while_the_buildings_are_flat()
    {
        var home = FindHome("habitat_lion");
        var arrival = RemoveAnimals(home, count: 1)[0];
        BuildingsController.I.AreBuildingsFlat = true;
        ((HabitatPlayerState)home.state).getAnimals().Add(arrival);
        home.ShowAnimals();
        Assert.Equal(home.Animals[0].Node.Position.Y, home.Animals[^1].Node.Position.Y, 0.001f);
    }

    static HabitatGridElement FindHome(string type) =>
        BuildingsController.I.GetBuildings<HabitatGridElement>().First(home => home.type == type);

    /// <summary>Removes the newest animals of a home from the save, and returns their ids.</summary>
    static List<int> RemoveAnimals(HabitatGridElement home, int count)
    {
        var state = (HabitatPlayerState)home.state;
        var removed = state.getAnimals().TakeLast(count).ToList();
        state.setAnimals([.. state.getAnimals().SkipLast(count)]);
        home.ShowAnimals();
        return removed;
    }

    /// <summary>Lets an animal arrive that was removed before.</summary>
    static void Deliver(HabitatGridElement home, int animalId)
    {
        ((HabitatPlayerState)home.state).getAnimals().Add(animalId);
        home.DeliverAnimal((ZooAnimalGameData)AppModel.GameData.getOneOfAnimals(PublicSave.getOneOfZooAnimals(animalId)!.getDataId())!);
    }

    /// <summary>The vertices of all models of a node as they are drawn, in the world.</summary>
    static IEnumerable<Vector3> GetVertices(Node node) => node.GetAllInChildren<MeshView>().SelectMany(view =>
        view.Mesh!.Vertices.ToArray().Select((vertex, index) => Vector3.Transform(vertex,
            (view.Pose?.Matrices[view.Mesh.Joints![index]] ?? Matrix4x4.Identity) * view.Node.WorldMatrix)));
}
