namespace Art;

/// <summary>Where leftovers become plant food: vats, pipes and green steam, with a giant seedling on the roof.</summary>
static class Fertilizer
{
    public static readonly Model[] Rows = [.. Enumerable.Range(1, 3).Select(level => new Model($"Building_Fertilizer_Factory_UP{level}", Budget.Building, () => Factory(level)) { Moves = HouseMoves.Graph })];

    static readonly Color compost = "7A4E33", steam = "CDEDA5", steel = "C6D3DC";

    static Sculpt Factory(int level)
    {
        var height = 2.6 + level * 0.9;
        var factory = new Sculpt()
            .Add(House.Ground(15, 20, "D8DDC2"), (0, 0, 0))
            .Add(House.Walls((7, height, 7.2), Wall, Green.Darker(0.1f), White), (2.6, 0, 4.8))
            .Box((2.6, height + 0.1, 4.8), (7.7, 0.5, 7.9), Green, round: 0.12)
            .Add(House.Gate(2.8, 2.6, Green.Darker(0.1f), White), (2.2, 0, 1.15))
            .Add(Seedling(), (2.8, height + 0.3, 4.6), scale: 0.72 + level * 0.14)
            .Add(Vat(3.4 + level * 0.5, 1), (-4.2, 0, 4.6))
            .Tube([(-4.2, 2.4, 4), (-2.2, 2.4, 3.4), (-0.6, 2.4, 3.4)], 0.34, Orange)
            .Add(Heap(), (-3.8, 0, -5.4))
            .Add(Bag(), (3.4, 0, -3.6))
            .Add(Bag(), (5, 0, -3.2), turn: -12);
        if (level > 1) factory
            .Add(Vat(4, 4), (-4.2, 0, -0.4))
            .Add(House.Window(2.4, 1.4, White), (6.15, 1.6, 4.8), House.East)
            .Add(Bag(), (4.2, 0, -5.2), turn: 8);
        if (level > 2) factory
            .Add(Glasshouse(), (3.4, 0, -6.4))
            .Tube([(-4.2, 4.4, 3), (-4.2, 5.4, 2), (-4.2, 4.4, 1)], 0.3, Orange)
            .Add(Yard.Flag(1, 3, Yellow), (5.8, height, 1.6));
        return factory;
    }

    /// <summary>A round tank full of something that steams.</summary>
    static Sculpt Vat(double height, int puff) => new Sculpt()
        .Lathe((0, 0, 0), [(2, 0), (2, height * 0.4), (2.02, height * 0.6), (2.05, height), (1.75, height), (1.7, height - 0.3), (0, height - 0.15)], [steel, Green, steel, White, White, compost])
        .Add(Yard.Smoke(steam, 0.7, puff), (0, height - 0.2, 0));

    /// <summary>Two leaves out of a flower pot.</summary>
    static Sculpt Seedling() => new Sculpt()
        .Lathe((0, 0, 0), [(1.3, 0), (1.7, 1.5), (1.95, 1.5), (1.95, 2), (1.6, 2), (0, 1.9)], [Orange.Darker(0.1f), Orange, Orange, Orange, compost])
        .Joint("Bob", (0, 1.9, 0))
        .Tube([(0, 1.8, 0), (0.1, 3.2, 0), (0, 4.1, 0)], 0.26, Leaf, "Bob")
        .Ball((1.35, 4.7, -0.2), (1.6, 0.32, 0.85), Leaf, "Bob", turn: (0, 0, 28))
        .Ball((-1.25, 4.5, 0.1), (1.45, 0.32, 0.8), Leaf.Lighter(0.12f), "Bob", turn: (0, 0, -28));

    static Sculpt Heap() => new Sculpt()
        .Box((0, 0.5, 0), (4.4, 1, 3.6), Wood, round: 0.08)
        .Cap((0, 0.8, 0), (2, 1.3, 1.6), compost, (0, 1, 0))
        .Repeat(4, (s, i) => s.Cap((i * 0.7 - 1, 1.8 - i % 2 * 0.2, i % 2 * 0.9 - 0.7), (0.3, 0.26, 0.3), new[] { Red, Green, Orange, Yellow }[i], (0, 1, 0), 100));

    /// <summary>A bag of plant food with a leaf on it.</summary>
    static Sculpt Bag() => new Sculpt()
        .Box((0, 0.85, 0), (1.3, 1.7, 0.8), White, round: 0.2)
        .Box((0, 0.3, 0), (1.34, 0.5, 0.84), Green, round: 0.08)
        .Cap((0, 1.05, -0.4), (0.4, 0.26, 0.05), Leaf, (0, 0, -1), turn: (0, 0, 35));

    static Sculpt Glasshouse() => new Sculpt()
        .Box((0, 0.3, 0), (4.6, 0.6, 2.8), White, round: 0.08)
        .Add(House.Hall(House.Arch(4.2, 0.8, 1.9), 2.3, Glass, Glass.Lighter(0.35f), White, seams: 4), (0, 0.2, 0));
}
