namespace Art;

/// <summary>What grows on fields: sprout, half-grown, grown and ripe.</summary>
static partial class Crops
{
    /// <summary>How high the earth of a field lies.</summary>
    public const float Bed = 0.3f;

    static readonly Color Young = "9BDB5B", Corn = "FFD23F", Tomato = "F2473A", Carrot = "FF8A2B", Berry = "E5386D", Potato = "DDB06E", Cocoa = "D9652F";

    /// <summary>A plant at a stage from 1 to 4, and how many of them stand along and across a field.</summary>
    static readonly (string Name, int Along, int Across, Func<int, Sculpt> Plant)[] crops =
    [
        ("Wheat", 4, 3, Wheat),
        ("Corn", 2, 2, Maize),
        ("Carrot", 3, 3, Roots(Carrot)),
        ("Cotton", 2, 2, Bushes(White, 0.36)),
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
        ("Olives", 1, 1, Tree("93B583", "5A4577")),
        ("Arctic_Moss", 3, 2, Creeping("9FD6C2", "F4FAFF", high: 0.3)),
    ];

    public static Model[] Rows =>
    [
        .. from crop in crops
           from stage in Enumerable.Range(1, 4)
           select new Model($"Field_{crop.Name}_UP{stage}", Budget.Field, () => Sway.Rooted(Planted(crop.Plant(stage), crop.Along, crop.Across), Bed).Lay()) { Moves = Sway.Crops },
    ];

    /// <summary>The same plant in rows, each turned a little further.</summary>
    static Sculpt Planted(Sculpt plant, int along, int across) => new Sculpt().Repeat(along * across, (s, i) =>
        s.Add(plant, (((i % along + 0.5) / along - 0.5) * 4.3, Bed, ((i / along + 0.5) / across - 0.5) * 4.3), turn: i * 70));

    /// <summary>The first leaves, in the colour of the grown plant.</summary>
    static Sculpt Sprout(Color color, double size = 1, int leaves = 2) => new Sculpt().Repeat(leaves, (s, i) =>
    {
        var away = Around(Math.PI / 2 + i * Math.Tau / leaves) * size;
        s.Leaf([(0, -0.02, 0), away * 0.25 + (0, 0.45 * size, 0), away * 0.55 + (0, 0.55 * size, 0), away * 0.8 + (0, 0.35 * size, 0)], 0.5 * size, color.Lighter(i * 0.08f));
    });

    /// <summary>A young tree: a twig with its first leaves.</summary>
    static Sculpt Sapling(Color leaves) => new Sculpt()
        .Tube([(0, 0, 0), (0, 1.3, 0)], [0.12, 0.07], Bark, open: true)
        .Add(Sprout(leaves, leaves: 3), (0, 0.5, 0))
        .Add(Sprout(leaves.Lighter(0.1f), leaves: 3), (0, 1.1, 0), turn: 60);

    static Sculpt Wheat(int stage) => Grass(stage, stage == 4 ? "EBCB62" : Young, stage == 4 ? "FFDB5C" : "D9E274", ear: 0.31);

    static Sculpt Rice(int stage) => Grass(stage, stage == 4 ? "A9C844" : Young.Darker(0.05f), stage == 4 ? Cream : "D6E88C", ear: 0.25);

    /// <summary>Blades, and an ear above them when they are grown.</summary>
    static Sculpt Grass(int stage, Color blade, Color ears, double ear)
    {
        var height = 0.3 + stage * 0.3;
        if (stage > 2) return new Sculpt().Loft([(0, 0, 0), (0.04, height * 0.85, 0.04), (0.62, height + ear * 1.9, 0.34)], [(0.08, 0.08), (ear, ear), (0, 0)], [blade, ears], open: true);
        return new Sculpt().Repeat(5, (s, i) =>
            s.Leaf([(0, -0.02, 0), Around(i * 1.26 + stage) * (0.25 + stage * 0.08) + (0, height * (1 - i % 2 * 0.2), 0)], 0.6, blade.Lighter(i * 0.05f)));
    }
}
