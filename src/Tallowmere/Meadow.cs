namespace Tallowmere;

/// <summary>A corner of a zoo in the morning sun.</summary>
static class Meadow
{
    const float Cell = 5;

    public static readonly Template Scene = new("Meadow", root =>
    {
        Lawn(root);
        Roads(root);
        Enclosure(root);
        Woods(root);
        Guests(root);
        Touchable(Put(root, "Farm_Bakery", 12, -13));
        Music(root);
        var voice = new Node("voice", root).Add<SoundSource>();
        new Node("camera", root).Add<Overview>().Tapped += thing => Answer(thing, voice);
    });

    /// <summary>Animals call, the bakery greets.</summary>
    static void Answer(Node thing, SoundSource voice)
    {
        voice.Clip = Sounds.Find(thing.Parent!.Name + "_Hi") ?? Sounds.Find("button_ok");
        voice.Play();
        if (thing.Get<AnimPlayer>() == null) Greeting.Dialog.Copy(Ui.Root);
    }

    static void Music(Node root)
    {
        var band = new Node("band", root).Add<SoundSource>();
        (band.Loop, band.Volume) = (true, 0.5f);
        Task.Run(() => Art.Music.Find("Morning_Walk")).ContinueWith(made => App.Post(() =>
        {
            band.Clip = made.Result;
            band.Play();
        }));
    }

    static Node Put(Node parent, string name, float x, float z, float turn = 0, float scale = 1)
    {
        var model = Models.Find(name)!;
        var thing = new Node(name, parent) { LocalPosition = new(x, 0, z), LocalEuler = new(0, turn, 0), LocalScale = new(scale) };
        model.Show(new Node("view", thing) { LocalEuler = model.Euler });
        return thing;
    }

    static void Touchable(Node thing) => thing.GetDown<MeshView>()!.Node.Add<Box>().FitMesh();

    /// <summary>Grass in soft patches of lighter and darker green.</summary>
    static void Lawn(Node root)
    {
        const int Side = 64;
        const float Step = 6;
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

    static void Roads(Node root)
    {
        var paving = new Material { Queue = 2450 };
        for (var i = -12; i <= 12; i++)
        {
            Put(root, i == 0 ? "RoadCross" : "RoadStraightVertical", i * Cell, 0).GetDown<MeshView>()!.Shared = paving;
            if (i != 0) Put(root, "RoadStraightHorizontal", 0, i * Cell).GetDown<MeshView>()!.Shared = paving;
        }
    }

    /// <summary>Lions who walk and look about.</summary>
    static void Enclosure(Node root)
    {
        var home = Put(root, "Habitat_Lion", -20, 20.5f);
        Walk(Put(home, "Lion_Big_Male", -4, -4, scale: 1.2f), 1.6f, new(-4, 0, -4), new(-5, 0, 4), new(2, 0, 5), new(1, 0, -3));
        Walk(Put(home, "Lion_Big_Female", 5, 0, scale: 1.2f), 1.8f, new(5, 0, 0), new(5, 0, -6), new(-2, 0, -6));
        Walk(Put(home, "Lion_Small", 0, 2), 2.2f, new(0, 0, 2), new(3, 0, 3), new(6, 0, -3), new(1, 0, -1));
        foreach (var lion in home.AllDown<AnimPlayer>()) Touchable(lion.Node);
    }

    static void Woods(Node root)
    {
        var chance = new Rng(7);
        for (var i = 0; i < 220; i++)
        {
            var (x, z) = (chance.Float(-75, 75), chance.Float(-75, 75));
            if (MathF.Abs(x) < 7 || MathF.Abs(z) < 7 || x is > -32 and < 24 && z is > -26 and < 32) continue;
            Put(root, chance.Range(0, 5) == 0 ? "Decorations_env_flower1" : chance.Range(0, 2) == 0 ? "Decorations_env_tree1" : "Decorations_env_tree2",
                x, z, chance.Float(0, 360), chance.Float(1, 1.5f));
        }
        for (var i = 0; i < 7; i++) Put(root, "Decorations_env_flower1", 8 + i * 3, 7.5f, i * 70);
    }

    static void Guests(Node root)
    {
        string[] guests = ["Visitor_Man", "Visitor_Girl", "Visitor_Woman_Hat", "Visitor_Boy", "Visitor_Woman", "Visitor_Man_Tourist", "Visitor_Woman_Old", "Visitor_Man_Cap"];
        for (var i = 0; i < 9; i++)
        {
            var (from, to) = (new Vector3(-40 + i * 9, 0, 1.5f + i % 3), new Vector3(35 - i * 5, 0, 2 + i % 2));
            Walk(Put(root, guests[i % guests.Length], from.X, from.Z), 1.7f + i % 4 * 0.2f, from, to, new(2 + i % 2, 0, i % 2 == 0 ? 40 : -40), to);
        }
    }

    static void Walk(Node walker, float speed, params Vector3[] way)
    {
        var stroll = walker.Add<Stroll>();
        (stroll.Speed, stroll.Way) = (speed, way);
    }
}
