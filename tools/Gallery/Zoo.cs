namespace Gallery;

/// <summary>A corner of a zoo, seen as in the game and from nearby.</summary>
static class Zoo
{
    const int Cell = 5;

    public static Sheet Sheet()
    {
        var zoo = Build();
        var sheet = new Sheet(1, 1280, 720);
        Add("from the game's camera", new(36, 46, -36), new(1, 0, 1), 30);
        Add("from nearby", new(16, 11, -13), new(-3, 1, 5), 34);
        return sheet;

        void Add(string name, Vector3 eye, Vector3 target, float fov) => sheet.Add(name, canvas =>
        {
            using var image = Snapshot.Take(zoo, eye, target, fov, 1280, 720);
            canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        });
    }

    static Node Build()
    {
        var zoo = new Node("Zoo");
        var ground = new Node("Ground", zoo).Add<MeshView>();
        ground.Mesh = new Sculpt()
            .Sheet((0, -0.02, 0), (300, 300), Palette.Grass).Build(Detail.Near);

        for (var i = -6; i < 7; i++)
        {
            if (i != 0) Put("RoadStraightVertical", i * Cell, -Cell);
            if (i != -1) Put("RoadStraightHorizontal", 0, i * Cell);
        }
        Put("RoadCross", 0, -Cell);

        Put("Habitat_Lion", -12.5f, 15);
        Put("Lion_Big_Male", -7, 7, 150);
        Put("Lion_Big_Female", -12, 10, 110);
        Put("Lion_Small", -7.5f, 12, 170);
        Put("Fox_Big", 3, -8, 200);
        Put("Farm_Bakery", 14, 12);
        Put("Farm_Bakery_Animated", 14, 12);
        Put("Car_Holiday", -24, -4.4f);
        Put("Red_Helicopter_Animated", 25, -12, 140);

        Span<(float, float)> trees = [(-29, 14), (-30, 24), (-12, 34), (8, 29), (24, 26), (30, 8), (-30, 4), (-28, -14), (-14, -16),
            (-7, -12), (31, -6), (-34, 20), (-2, 36), (14, 34)];
        for (var i = 0; i < trees.Length; i++)
            Put(i % 3 == 1 ? "Decorations_env_tree2" : "Decorations_env_tree1", trees[i].Item1, trees[i].Item2, i * 50);
        for (var i = 0; i < 4; i++) Put("Decorations_env_flower1", -4 - i * 5, -7.5f, i * 40);
        string[] fields = ["BaseType2", "Wheat_UP4", "BaseType4", "Corn_UP4", "BaseType3", "Carrot_UP4", "BaseType2", "Tomato_UP4",
            "BaseType2", "Wheat_UP2", "BaseType8", "Apple_UP4"];
        for (var i = 0; i < fields.Length; i++) Put("Field_" + fields[i], 7.5f + i / 2 % 3 * Cell, -12.5f - i / 6 * Cell);
        Put("Expansion_Pines04", -17.5f, -22.5f);
        Put("Expansion_Pines02_Construction", -42.5f, -22.5f);
        var visitors = Models.Families["people"];
        for (var i = 0; i < 14; i++)
            Put(visitors[i % visitors.Count].Name, i % 2 == 0 ? 1 + i % 3 * 1.4f : i * 4 - 30,
                i % 2 == 0 ? i * 3.3f - 20 : -3.6f + i % 3, i * 75);
        return zoo;

        void Put(string name, float x, float z, float turn = 0)
        {
            var model = Models.Find(name)!;
            var node = new Node(name, zoo) { LocalPosition = new(x, 0, z), LocalEuler = model.Euler + new Vector3(0, turn, 0) };
            var view = node.Add<MeshView>();
            view.Mesh = model.Near;
            if (model.Material != null) view.Shared = model.Material;
            if (model.Moves?.States[((int)(x * 7 + z) & 1) % model.Moves.States.Count].Clip is { } clip)
                clip.Set(view.Pose = new Pose(model.Near.Rig), x * x % clip.Length);
        }
    }
}
