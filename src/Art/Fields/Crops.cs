namespace Art;

/// <summary>What grows on fields: sprout, half-grown, grown and ripe.</summary>
static partial class Crops
{
    public static readonly Budget Budget = new(150, 400);

    const float Bed = 0.3f;

    static readonly Color Young = "9BDB5B", Corn = "FFD23F", Tomato = "F2473A", Carrot = "FF8A2B", Berry = "E5386D", Potato = "DDB06E", Cocoa = "A9552F";

    /// <summary>A plant at a stage from 1 to 4, and how many of them stand along and across a field.</summary>
    static readonly (string Name, int Along, int Across, Func<int, Sculpt> Plant)[] crops =
    [
        ("Wheat", 4, 3, Wheat),
        ("Corn", 3, 2, Maize),
        ("Carrot", 3, 3, Roots(Carrot, plump: 0.26)),
        ("Cotton", 3, 2, Dots(White, 0.42)),
        ("Raspberry", 2, 2, Dots(Berry, 0.24)),
        ("Orange", 1, 1, Tree(Leaf.Darker(0.12f), Orange)),
        ("Tomato", 3, 2, Staked(Tomato)),
        ("Strawberry", 3, 2, Creeping(Red)),
        ("Potato", 3, 2, Roots(Potato, plump: 0.42)),
        ("Apple", 1, 1, Tree(Leaf, Red)),
        ("Rice", 4, 3, Rice),
        ("Cocoa", 1, 1, CocoaTree),
        ("Banana", 1, 1, BananaPlant),
    ];

    public static readonly Model[] Rows =
    [
        .. from crop in crops
           from stage in Enumerable.Range(1, 4)
           select new Model($"Field_{crop.Name}_UP{stage}", Budget, () => Planted(crop.Plant(stage), crop.Along, crop.Across).Lay()),
    ];

    /// <summary>The same plant in rows, each turned a little further.</summary>
    static Sculpt Planted(Sculpt plant, int along, int across) => new Sculpt().Repeat(along * across, (s, i) =>
        s.Add(plant, (((i % along + 0.5) / along - 0.5) * 4.3, Bed, ((i / along + 0.5) / across - 0.5) * 4.3), turn: i * 70));

    /// <summary>The first two leaves.</summary>
    static Sculpt Sprout(double size = 1) => new Sculpt().Pair((s, side) => s
        .Leaf([(0, -0.02, 0), (side * 0.34 * size, 0.5 * size, 0), (side * 0.72 * size, 0.5 * size, 0)], 0.42 * size, Young));

    static Sculpt Wheat(int stage) => Blades(stage, stage == 4 ? "E8B93C" : stage == 3 ? "B9CB4E" : Young, stage == 4 ? "FFCB45" : "C9D65C", (0.56, 0.45));

    static Sculpt Rice(int stage) => Blades(stage, stage == 4 ? "B7CF4B" : Young.Darker(0.05f), stage == 4 ? Cream : "CFE27A", (0.46, 0.25));

    /// <summary>Grass that bears ears.</summary>
    static Sculpt Blades(int stage, Color blade, Color ear, Xy size)
    {
        var height = 0.35 + stage * 0.32;
        if (stage > 2) return new Sculpt().Lathe((0, 0, 0), [(0.2, 0), (size.X, height * 0.65), (0, height + size.Y)], [blade, ear]);
        return new Sculpt().Repeat(3, (s, i) => s.Leaf([(0, -0.02, 0), (Math.Sin(i * 2.1) * 0.45, height * (0.8 + i * 0.1), Math.Cos(i * 2.1) * 0.45)], 0.36, blade.Lighter(i * 0.06f)));
    }
}
