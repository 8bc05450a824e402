namespace Tallowmere;

/// <summary>A small zoo on a sunny morning, built from the plan.</summary>
static class SmallZoo
{
    const float Cell = 5;

    /// <summary>Homes and houses are drawn smaller than planned, so that one sees several at once.</summary>
    const float Compact = 0.7f;

    /// <summary>And all that lives a little larger.</summary>
    const float Alive = 1.2f;

    public static readonly Template Scene = new("SmallZoo", root =>
    {
        Lawn(root);
        Paths(root);
        Homes(root);
        Houses(root);
        Fields(root);
        Park(root);
        Guests(root);
        Traffic(root);
        Play(root, "Ambience_Savannah", Sounds.Find, 0.35f);
        Play(root, "Morning_Walk", Music.Find, 0.5f);
        new Node("camera", root).Add<Overview>();
    });

    /// <summary>Loops a long sound as soon as it is made.</summary>
    static void Play(Node root, string name, Func<string, SoundClip?> find, float volume)
    {
        var source = new Node(name, root).Add<SoundSource>();
        (source.Loop, source.Volume) = (true, volume);
        Task.Run(() => find(name)).ContinueWith(made => App.Post(() =>
        {
            source.Clip = made.Result;
            source.Play();
        }));
    }

    static Node Put(Node parent, string name, float x, float z, float turn = 0, float scale = 1)
    {
        var model = Models.Find(name)!;
        var thing = new Node(name, parent) { LocalPosition = new(x, 0, z), LocalEuler = new(0, turn, 0), LocalScale = new(scale) };
        model.Show(new Node("view", thing) { LocalEuler = model.Euler });
        return thing;
    }

    /// <summary>Grass in soft patches of lighter and darker green.</summary>
    static void Lawn(Node root)
    {
        const int Side = 44;
        const float Step = 9;
        var corners = Enumerable.Range(0, Side * Side).Select(i => new Vector3(i % Side - Side / 2, 0, i / Side - Side / 2) * Step).ToArray();
        var lawn = new Node("lawn", root).Add<MeshView>();
        lawn.Shared = new Material { Queue = 2440 };
        lawn.Mesh = new Mesh
        {
            Vertices = corners,
            Colors = Array.ConvertAll(corners, at => Palette.Grass.Darker(0.05f + 0.05f * MathF.Sin(at.X * 0.21f + MathF.Sin(at.Z * 0.13f) * 2) * MathF.Sin(at.Z * 0.17f))),
            Triangles = [.. from z in Enumerable.Range(0, Side - 1)
                            from x in Enumerable.Range(0, Side - 1)
                            let i = z * Side + x
                            from corner in (int[])[i, i + Side, i + Side + 1, i, i + Side + 1, i + 1]
                            select corner],
        };
    }

    static void Paths(Node root)
    {
        var paving = new Material { Queue = 2450 };
        foreach (var (tile, fromX, fromZ, toX, toZ) in Plan.Paths)
            for (var x = fromX; x <= toX; x++)
                for (var z = fromZ; z <= toZ; z++)
                    Put(root, tile, x * Cell, z * Cell).GetDown<MeshView>()!.Shared = paving;
    }

    static void Homes(Node root)
    {
        var chance = new Rng(3);
        foreach (var (name, x, z, names, animals) in Plan.Homes)
        {
            var home = Put(root, name, x, z, scale: Compact);
            for (var i = 0; i < animals.Length; i++)
            {
                var room = home.Children[0].Child($"NM0{i + 1}")!.Get<MeshView>()!.Bounds;
                var animal = Put(root, animals[i], room.Center.X, room.Center.Z, chance.Float(0, 360), Alive).Add<Animal>();
                (animal.Room, animal.Name) = (room, string.Format(names, i + 1));
            }
        }
    }

    static void Houses(Node root)
    {
        foreach (var (name, x, z, goods) in Plan.Houses)
        {
            var house = Put(root, name, x, z, scale: Compact);
            if (Models.Find($"{name}_Animated") != null) Put(root, $"{name}_Animated", x, z, scale: Alive);
            house.Add<Tappable>().Deed = () => Signboard.Of(name, goods).Copy(Ui.Root);
        }
    }

    static void Fields(Node root)
    {
        for (var row = 0; row < Plan.Fields.Length; row++)
            for (var column = 0; column < Plan.Fields[row].Crops.Length; column++)
            {
                var (x, z) = ((column + 2.5f) * Cell, (-row - 1.2f) * Cell);
                Put(root, Plan.Fields[row].Bed, x, z);
                Put(root, "Field_" + Plan.Fields[row].Crops[column], x, z);
            }
    }

    static void Park(Node root)
    {
        var chance = new Rng(5);
        foreach (var (name, x, z, turn, scale) in Plan.Things) Put(root, name, x, z, turn, scale);
        foreach (var (x, z) in Plan.Flowers) Put(root, chance.Range(0, 2) == 0 ? "Decorations_env_flower1" : "Decorations_env_flower6", x, z, chance.Float(0, 360), 0.72f);
        foreach (var (x, z) in Plan.Forests) Put(root, $"Expansion_Pines0{chance.Range(1, 6)}", x, z, scale: 0.95f);
        string[] trees = ["Decorations_env_tree1", "Decorations_env_tree2", "Decorations_env_tree3", "Decorations_env_tree1", "Decoration_Grassland_Tree01"];
        foreach (var (x, z) in Plan.Groves)
            for (var i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 1.3f + x);
                var away = i == 0 ? 0 : 3.6f + i * 0.3f;
                var tree = Put(root, trees[chance.Range(0, trees.Length)], x + sin * away, z + cos * away, chance.Float(0, 360), chance.Float(0.9f, 1.35f));
                tree.Add<Shake>();
            }
    }

    static void Guests(Node root)
    {
        var guests = Models.Families["people"].Where(model => model.Name.StartsWith("Visitor")).ToArray();
        for (var i = 0; i < 28; i++) Put(root, guests[i % guests.Length].Name, 0, 0, scale: Alive).Add<Guest>();
    }

    static void Traffic(Node root)
    {
        var street = new Node("street", root).Add<MeshView>();
        (street.Shared, street.Mesh) = (new Material { Queue = 2450 }, Street().Build(Detail.Far));
        foreach (var (car, place) in (ReadOnlySpan<(string, float)>)[("Car_Camper", -16), ("Car_Jeep", 15)])
            Put(root, car, Plan.Street - 3.4f, place, 90);
        Put(root, "Car_Holiday", Plan.Street - 0.6f, 0, 90).Add<Car>();

        var station = root.Child("Building_Rescue_Center_UP2")!.Children[0];
        var pad = station.Child("Helicopter01_Position")!.Position;
        Put(root, "Red_Helicopter_Animated", pad.X, pad.Z, 0, Compact).Add<Rescuer>();
        var other = station.Child("Helicopter02_Position")!.Position;
        Put(root, "Blue_Helicopter_Animated", other.X, other.Z, 35, Compact);

        var freeRoom = root.Child("Habitat_Elephant")!.Children[0].Child("NM04")!.Get<MeshView>()!.Bounds.Center;
        var cargo = new Node("cargo", root) { LocalPosition = freeRoom, LocalScale = new(Compact) };
        cargo.Add<Cargo>();
    }

    /// <summary>Asphalt with kerbs and a dashed line.</summary>
    static Sculpt Street()
    {
        var street = new Sculpt();
        Strip(0, 8.6, -150, 150, 0.01, Palette.White);
        Strip(0, 8, -150, 150, 0.02, "A9B0BE");
        for (var z = -150; z < 150; z += 5) Strip(1.2, 0.25, z, z + 2.4, 0.03, Palette.White);
        return street;

        void Strip(double x, double width, double from, double to, double up, Color color)
        {
            double left = Plan.Street + x - width / 2, right = left + width;
            street.Panel([(left, up, to), (right, up, to), (right, up, from), (left, up, from)], color);
        }
    }
}
