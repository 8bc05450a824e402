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

    protected override void OnCreated()
    {
        Lawn();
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
            Colors = Array.ConvertAll(corners, at => Palette.Grass.Darker(0.045f + 0.05f * MathF.Sin(at.X * 0.11f + MathF.Sin(at.Z * 0.07f) * 2) * MathF.Sin(at.Z * 0.09f))),
            Triangles = [.. from z in Enumerable.Range(0, Side - 1)
                            from x in Enumerable.Range(0, Side - 1)
                            let i = z * Side + x
                            from corner in (int[])[i, i + Side, i + Side + 1, i, i + Side + 1, i + 1]
                            select corner],
        };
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
            double left = Street + x - width / 2, right = left + width;
            street.Panel([(left, up, to), (right, up, to), (right, up, from), (left, up, from)], color);
        }
    }

    /// <summary>Forest as far as one can see: behind the last plots, and across the street.</summary>
    void Woods()
    {
        var chance = new Rng(11);
        var plots = AppModel.GameData.getWorld().getPlayableArea();
        var (south, north, west) = (plots.getTopLeftX() * Grid.Cell, plots.getBottomRightX() * Grid.Cell, -plots.getTopLeftY() * Grid.Cell);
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
