namespace Art;

/// <summary>What grows on fields: sprout, half-grown, grown and ripe.</summary>
static partial class Crops
{
    /// <summary>How high the earth of a field lies.</summary>
    public const float Bed = 0.3f;

    static readonly Color Young = "9BDB5B", Corn = "FFD23F", Tomato = "F2473A", Carrot = "FF8A2B", Berry = "E5386D", Potato = "DDB06E", Cocoa = "A9552F";

    /// <summary>A plant at a stage from 1 to 4, and how many of them stand along and across a field.</summary>
    static readonly (string Name, int Along, int Across, Func<int, Sculpt> Plant)[] crops =
    [
        ("Wheat", 4, 3, Wheat),
        ("Corn", 2, 2, Maize),
        ("Carrot", 3, 3, Roots(Carrot)),
        ("Cotton", 2, 2, Bushes(White, 0.46)),
        ("Raspberry", 2, 2, Bushes(Berry, 0.27)),
        ("Orange", 1, 1, Tree(Leaf.Darker(0.12f), Orange)),
        ("Tomato", 2, 2, Staked(Tomato)),
        ("Strawberry", 3, 2, Creeping(Leaf, Red, high: 0.32)),
        ("Potato", 3, 2, Creeping(DeepLeaf.Lighter(0.12f), Potato, high: 0.05)),
        ("Apple", 1, 1, Tree(Leaf, Red)),
        ("Rice", 4, 3, Rice),
        ("Cocoa", 1, 1, CocoaTree),
        ("Banana", 1, 1, BananaPlant),
        ("Lemon", 1, 1, Tree(Leaf.Lighter(0.05f), Yellow)),
        ("Cherry", 1, 1, Tree(DeepLeaf.Lighter(0.05f), "C81E4A")),
        ("Blackberry", 2, 2, Bushes("53347F", 0.3)),
        ("Olives", 1, 1, Tree("A3B58A", "6E7B2E")),
        ("Arctic_Moss", 3, 2, Creeping("9FD6C2", "F4FAFF", high: 0.3)),
    ];

    public static readonly Model[] Rows =
    [
        .. from crop in crops
           from stage in Enumerable.Range(1, 4)
           select new Model($"Field_{crop.Name}_UP{stage}", Budget.Field, () => Sway.Rooted(Planted(crop.Plant(stage), crop.Along, crop.Across), Bed).Lay()) { Moves = Sway.Crops },
    ];

    /// <summary>The same plant in rows, each turned a little further.</summary>
    static Sculpt Planted(Sculpt plant, int along, int across) => new Sculpt().Repeat(along * across, (s, i) =>
        s.Add(plant, (((i % along + 0.5) / along - 0.5) * 4.3, Bed, ((i / along + 0.5) / across - 0.5) * 4.3), turn: i * 70));

    /// <summary>The first two leaves.</summary>
    static Sculpt Sprout(double size = 1) => new Sculpt().Pair((s, side) => s
        .Leaf([(0, -0.02, 0), (side * 0.18 * size, 0.4 * size, 0), (side * 0.48 * size, 0.58 * size, 0), (side * 0.78 * size, 0.4 * size, 0)], 0.46 * size, Young));

    static Sculpt Wheat(int stage) => Grass(stage, stage == 4 ? "EBCB62" : Young, stage == 4 ? "FFDB5C" : "D9E274", ear: 0.31);

    static Sculpt Rice(int stage) => Grass(stage, stage == 4 ? "A9C844" : Young.Darker(0.05f), stage == 4 ? Cream : "D6E88C", ear: 0.25);

    /// <summary>Blades, and an ear above them when they are grown.</summary>
    static Sculpt Grass(int stage, Color blade, Color ears, double ear)
    {
        var height = 0.3 + stage * 0.3;
        if (stage > 2) return new Sculpt().Loft([(0, 0, 0), (0.04, height * 0.8, 0.04), (0.3, height + ear * 2.6, 0.22)], [(0.08, 0.08), (ear, ear), (0, 0)], [blade, ears], open: true);
        return new Sculpt().Repeat(5, (s, i) =>
            s.Leaf([(0, -0.02, 0), Around(i * 1.26 + stage) * (0.25 + stage * 0.08) + (0, height * (1 - i % 2 * 0.2), 0)], 0.6, blade.Lighter(i * 0.05f)));
    }
}
