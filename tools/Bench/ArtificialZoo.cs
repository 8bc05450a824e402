namespace Bench;

/// <summary>200 buildings, 600 road tiles, and 60 animals and 30 visitors that walk.</summary>
static class ArtificialZoo
{
    const float CellSize = 5;

    /// <summary>Adds everything to the scene, with a lawn and a camera.</summary>
    public static void Build()
    {
        AddGrass();
        AddCamera(new(55, 58, -55));
        var pathMaterial = new Material { Queue = 2450 };
        for (var i = 0; i < 600; i++)
            AddModel("RoadStraightVertical", (i % 60 - 30) * CellSize, (i / 60 - 5) * 6 * CellSize)
                .GetInChildren<MeshView>()!.SharedMaterial = pathMaterial;
        for (var i = 0; i < 200; i++) AddModel("Farm_Bakery", (i % 20 - 10) * 4 * CellSize, (i / 20 - 5) * 6 * CellSize + 15);
        for (var i = 0; i < 90; i++)
        {
            var walker = AddModel(i % 3 == 0 ? "Visitor_Man" : "Lion_Big_Male", (i % 10 - 5) * 12, (i / 10 - 4) * 3 * CellSize + 2)
                .GetInChildren<AnimPlayer>()!;
            walker.SetBool(AnimPlayer.GetId("IsWalking"), true);
            walker.Node.Add<Pacing>();
        }
    }

    /// <summary>Adds a large lawn below the zoo.</summary>
    public static void AddGrass()
    {
        var grass = new Node("lawn").Add<MeshView>();
        grass.Mesh = new Mesh
        {
            Vertices = [new(-400, 0, -400), new(-400, 0, 400), new(400, 0, 400), new(400, 0, -400)],
            Colors = [Palette.Grass, Palette.Grass, Palette.Grass, Palette.Grass],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        grass.SharedMaterial = new Material { Queue = 2440 };
    }

    /// <summary>Adds a camera that looks at the middle of the zoo.</summary>
    public static void AddCamera(Vector3 position)
    {
        var camera = new Node("camera") { Position = position };
        camera.LookAt(default);
        camera.Add<Camera>();
    }

    /// <summary>Adds a model on the ground, and returns the node that carries it.</summary>
    static Node AddModel(string name, float x, float z)
    {
        var node = new Node(name) { LocalPosition = new(x, 0, z) };
        var model = Models.Find(name)!;
        model.AttachTo(new Node("view", node) { LocalEuler = model.ViewEuler });
        return node;
    }

    /// <summary>Moves its node from side to side.</summary>
    sealed class Pacing : Component
    {
        protected internal override void OnUpdate() => Node.LocalPosition = new(2 * MathF.Sin((float)Clock.Time + Node.Id), 0, 0);
    }
}
