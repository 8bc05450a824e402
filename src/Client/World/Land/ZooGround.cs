namespace Client;

/// <summary>The lawn under everything, the street beside the zoo with its gate, and the woods that close the view.</summary>
public sealed class ZooGround : Component
{
    const int Side = 74;
    const float Step = 7, Street = 21, StreetWidth = 11;

    /// <summary>Woods begin so far outside of the last plots.</summary>
    const float Plot = 25;

    static readonly Vector3 middle = new(-110, 0, 75);

    /// <summary>Where one walks in, where one gets out of a car, and the lane on which it stops there.</summary>
    public static readonly Vector3 Gate = new(Grid.Cell * 1.5f, 0, 0), Stop = new(Street - StreetWidth / 2 - 0.4f, 0, 0), Lane = new(Street - StreetWidth / 4, 0, 1);

    /// <summary>The edges of the land that can ever belong to the zoo.</summary>
    static (float South, float North, float West) Plots =>
        AppModel.GameData.getWorld().getPlayableArea() is var area ? (area.getTopLeftX() * Grid.Cell, area.getBottomRightX() * Grid.Cell, -area.getTopLeftY() * Grid.Cell) : default;

    protected override void OnCreated()
    {
        Lawn();
        Tufts();
        Road();
        Woods();
    }

    /// <summary>Grass in wide soft patches of lighter and darker green.</summary>
    void Lawn()
    {
        var corners = Enumerable.Range(0, Side * Side).Select(i => middle + new Vector3(i % Side - Side / 2, 0, i / Side - Side / 2) * Step).ToArray();
        var lawn = new Node("lawn", Node).Add<MeshView>();
        lawn.Shared = new Material { Queue = 2440 };
        lawn.Mesh = new Mesh
        {
            Vertices = corners,
            Colors = Array.ConvertAll(corners, at => Color.Lerp("76B850", "A0D062", 0.5f + 0.5f * MathF.Sin(at.X * 0.11f + MathF.Sin(at.Z * 0.07f) * 2) * MathF.Cos(at.Z * 0.09f))),
            Triangles = [.. from z in Enumerable.Range(0, Side - 1)
                            from x in Enumerable.Range(0, Side - 1)
                            let i = z * Side + x
                            from corner in (int[])[i, i + Side, i + Side + 1, i, i + Side + 1, i + 1]
                            select corner],
        };
    }

    /// <summary>Strewn over the plots, in a mesh for each piece of land: only those in view are drawn.</summary>
    void Tufts()
    {
        const int Each = 40;
        var chance = new Rng(9);
        var (south, north, west) = Plots;
        for (var x = Street - StreetWidth / 2 - Plot - 1; x > west - Plot; x -= Plot)
            for (var z = south; z < north; z += Plot)
            {
                var grass = new Sculpt().Repeat(Each, (patch, i) => Tuft(patch, new(chance.Float(0, Plot), chance.Float(0, Plot)), chance.Float(0.55f, 1.05f), i % 5 == 0 ? "B4E06A" : "62A83F"));
                var view = new Node("grass", Node) { Position = new(x, 0.02f, z) }.Add<MeshView>();
                (view.Shared, view.Mesh) = (new Material { Queue = 2445 }, grass.Build(Detail.Far));
            }
    }

    /// <summary>Three blades that lie flat, but point up for who looks at the zoo.</summary>
    static void Tuft(Sculpt patch, Vector2 at, float size, Color color)
    {
        Vector2 up = Vector2.Normalize(new(-1, 1)) * size, side = Vector2.Normalize(new(1, 1)) * size;
        for (var blade = -1; blade <= 1; blade++)
        {
            var foot = at + side * (0.13f * blade);
            var tip = foot + up * (blade == 0 ? 0.62f : 0.46f) + side * (0.28f * blade);
            patch.Panel([.. ((Vector2[])[foot - side * 0.075f, tip, foot + side * 0.075f]).Select(point => new Xyz(point.X, 0, point.Y))], color);
        }
    }

    /// <summary>Asphalt with kerbs and a dashed line, the way to the gate, and the gate.</summary>
    void Road()
    {
        const double From = -140, To = 300;
        var street = new Sculpt();
        Strip(0, StreetWidth + 1.2, From, To, 0.01, Palette.White.Darker(0.06f));
        Strip(0, StreetWidth, From, To, 0.02, "A9B0BE");
        for (var z = From; z < To; z += 6) Strip(0, 0.28, z, z + 3, 0.03, Palette.White);
        var view = new Node("street", Node).Add<MeshView>();
        (view.Shared, view.Mesh) = (new Material { Queue = 2450 }, street.Build(Detail.Far));
        for (var cell = 1; cell <= 2; cell++)
        {
            var tile = new Node("way", Node) { Position = new(Grid.Cell * (cell - 0.5f), 0.01f, -Grid.Cell / 2) };
            Models.Find("RoadStraightVertical")!.Show(tile);
            tile.Get<MeshView>()!.Shared = new Material { Queue = 2450 };
        }
        var gate = new Node("gate", Node) { Position = new(Grid.Cell * 1.5f, 0, 0), LocalEuler = new(0, -90, 0), LocalScale = new(1.25f) };
        Models.Find("Zoo_Gate")!.Show(gate);

        void Strip(double x, double width, double from, double to, double up, Color color)
        {
            // In pieces, which the shadows of clouds can follow.
            const double Piece = 20;
            double left = Street + x - width / 2, right = left + width;
            for (var end = Math.Min(to, from + Piece); from < to; from = end, end = Math.Min(to, end + Piece))
                street.Panel([(left, up, end), (right, up, end), (right, up, from), (left, up, from)], color);
        }
    }

    /// <summary>Forest as far as one can see: behind the last plots, and across the street.</summary>
    void Woods()
    {
        var chance = new Rng(11);
        var (south, north, west) = Plots;
        for (var x = west - 3 * Plot; x <= Street + 4 * Plot; x += Plot)
            for (var z = south - 3 * Plot; z <= north + 3 * Plot; z += Plot)
            {
                var inside = x > west - Plot / 2 && x < Street + Plot && z > south - Plot / 2 && z < north + Plot / 2;
                var open = MathF.Abs(x - Street) < Plot * 0.9f;
                if (inside || open) continue;
                var wood = new Node("wood", Node) { Position = new(x, 0, z), LocalEuler = new(0, chance.Range(0, 4) * 90, 0) };
                Models.Find($"Expansion_Pines0{chance.Range(1, 6)}")!.Show(wood);
            }
    }
}
