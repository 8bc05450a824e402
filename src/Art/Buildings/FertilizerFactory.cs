namespace Art;

/// <summary>The factory that turns leftovers into fertilizer. The plant on its roof grows with each level.</summary>
static class FertilizerFactory
{
    public static Model[] CreateModels() =>
        [.. Enumerable.Range(1, 3).Select(level => HouseParts.CreateModel($"Building_Fertilizer_Factory_UP{level}", () => Factory(level)))];

    static readonly Color compost = "7A4E33";
    static readonly Color steam = "F1F8E4";
    static readonly Color steel = "C6D3DC";

    static MeshBuilder Factory(int level)
    {
        var height = Sizes.DoorHeight + 0.4;
        var factory = new MeshBuilder()
            .Add(HouseParts.PavedYard(15, 20, "D3DBB4"), (0, 0, 0))
            .Add(HouseParts.Walls((7 + level * 0.3, height, 7.2), Wall, Green.Darker(0.1f), White), (2.6, 0, 4.8))
            .Box((2.6, height + 0.1, 4.8), (7.7 + level * 0.3, 0.5, 7.9), Green, bevel: 0.12)
            .Add(HouseParts.Gate(2.8, Green.Darker(0.1f), White), (2.2, 0, 1.15))
            .Add(GiantPlant(level), (2.8, height + 0.3, 4.6))
            .Add(Vat(2.8 + level * 0.6, 1), (-4.4, 0, 4.8))
            .Tube([(-4.4, 2.2, 4), (-2.2, 2.2, 3.2), (-0.4, 2.2, 3.2)], 0.34, Orange)
            .Add(CompostHeap(), (-3.8, 0, -5.8))
            .Add(FertilizerBag(), (2.2, 0, -3.8), HouseParts.FacingCamera, scale: 2.4)
            .Add(FertilizerBag(), (5.4, 0, -2.4), HouseParts.FacingCamera);
        if (level > 1) factory
            .Add(Vat(3.2 + level * 0.3, 4), (-4.4, 0, -0.4))
            .Add(HouseParts.Window(2.4, 1.3, White), (6.4, 1.3, 4.8), HouseParts.FacingPlusX)
            .Add(FertilizerBag(), (5.8, 0, -4.2), HouseParts.FacingCamera);
        if (level > 2) factory
            .Add(LettuceBed(), (3.4, 0, -7.6))
            .Tube([(-4.4, 3.8, 3.4), (-4.4, 4.9, 2.2), (-4.4, 3.8, 1)], 0.3, Orange);
        return factory;
    }

    /// <summary>A round tank full of steaming compost.</summary>
    /// <param name="firstPuff">See <see cref="YardProps.Smoke"/>.</param>
    static MeshBuilder Vat(double height, int firstPuff) => new MeshBuilder()
        .Lathe((0, 0, 0),
            [(2, 0), (2, height * 0.4), (2.02, height * 0.6), (2.05, height), (1.75, height), (1.7, height - 0.3), (0, height - 0.15)],
            [steel, Green, steel, White, White, compost])
        .Add(YardProps.Smoke(steam, 0.5, firstPuff), (0, height - 0.2, 0));

    /// <summary>A flower pot on the roof. It holds a seedling at level 1, a bud at level 2 and a sunflower at level 3.</summary>
    static MeshBuilder GiantPlant(int level)
    {
        var top = 2.7 + level * 0.5;
        var plant = new MeshBuilder()
            .Lathe((0, 0, 0), [(1.3, 0), (1.7, 1.3), (1.95, 1.3), (1.95, 1.8), (1.6, 1.8), (0, 1.7)],
                [Orange.Darker(0.1f), Orange, Orange, Orange, compost])
            .Joint("Bob", (0, 1.7, 0))
            .Tube([(0, 1.6, 0), (0.1, 2.3, 0), (0, top + (level == 1 ? 0 : 0.4), 0)], 0.26, DeepLeaf, "Bob")
            .Ball((1.2, top, -0.3), (1.4, 0.3, 0.75), Leaf, "Bob", turn: (0, 0, 28))
            .Ball((-1.1, top - 0.2, 0.2), (1.3, 0.3, 0.7), Leaf.Lighter(0.12f), "Bob", turn: (0, 0, -28));
        if (level == 2)
            plant.Ball((0, top + 0.9, 0), (0.7, 1, 0.7), Yellow, "Bob")
                .Cap((0, top + 0.6, 0), (0.74, 0.74, 0.74), Leaf, (0, -1, 0), joint: "Bob");
        if (level == 3) plant
            .Ruffle((0.2, top + 1.6, -0.2), (2.1, 0.4, 2.1), 10, 0.3, Yellow, (0, 1, 0), 100, "Bob",
                turn: (-52, HouseParts.FacingCamera, 0))
            .Cap((0.36, top + 1.78, -0.36), (1, 0.45, 1), compost, (0, 1, 0), 90, "Bob", turn: (-52, HouseParts.FacingCamera, 0));
        return plant;
    }

    /// <summary>Compost in a wooden frame, with apples, carrots and other leftovers.</summary>
    static MeshBuilder CompostHeap() => new MeshBuilder()
        .Box((0, 0.5, 0), (4.4, 1, 3.4), Wood, bevel: 0.08)
        .Cap((0, 0.8, 0), (2, 1.1, 1.5), compost, (0, 1, 0))
        .Repeat(6, (s, i) =>
            s.Ball((1.3 * Math.Cos(i * 1.05 + 0.3), 1.45 + i % 2 * 0.1, 0.9 * Math.Sin(i * 1.05 + 0.3)), (0.42, 0.36, 0.36),
                new[] { Red, Leaf, Orange, Yellow, Red, Leaf }[i]));

    static MeshBuilder FertilizerBag() => new MeshBuilder()
        .Box((0, 0.85, 0), (1.3, 1.7, 0.8), White, bevel: 0.2)
        .Box((0, 0.3, 0), (1.34, 0.5, 0.84), Green, bevel: 0.08)
        .Cap((0, 1.05, -0.4), (0.4, 0.26, 0.05), Leaf, (0, 0, -1), turn: (0, 0, 35));

    static MeshBuilder LettuceBed() => new MeshBuilder()
        .Box((0, 0.3, 0), (6, 0.6, 2.2), Wood, bevel: 0.08)
        .Box((0, 0.34, 0), (5.5, 0.6, 1.7), compost, bevel: 0)
        .Repeat(4, (s, i) =>
            s.Ruffle((i * 1.35 - 2, 0.75, 0), (0.72, 0.6, 0.72), 6, 0.25, i % 2 == 0 ? Leaf : Green.Lighter(0.2f), (0, 1, 0), 110));
}
