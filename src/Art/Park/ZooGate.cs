namespace Art;

/// <summary>The gate of the zoo, with a board for its name.</summary>
static class ZooGate
{
    public static Model[] CreateModels() => [new("Zoo_Gate", TriangleBudget.Building, CreateGate)];

    static MeshBuilder CreateGate() => new MeshBuilder()
        .ForBothSides((s, side) => s
            .Box((side * 3.2, 0.45, 0), (1.1, 0.9, 1), Stone, bevel: 0.12)
            .Box((side * 3.2, 0.95, 0), (1.24, 0.18, 1.14), Stone.Lighter(0.3f), bevel: 0.06)
            .Tube([(side * 3.2, 0.9, 0), (side * 3.2, 5.05, 0)], [0.36, 0.32], Wood)
            .Ball((side * 3.2, 5.3, 0), 0.42, Yellow).Lathe((side * 3.2, 4.98, 0), [(0.4, 0), (0.44, 0.12), (0, 0.14)], DarkWood)
            .Repeat(4, (_, i) => s.Ruffle((side * (3.2 + (i % 2 - 0.5) * 0.3), 1.2 + i * 0.42, -0.3), (0.42 - i * 0.05, 0.34, 0.22), 6, 0.2,
                i % 2 == 0 ? Leaf : DeepLeaf, (0, 0.2, -1), 110))
            .Repeat(3, (_, i) => s.Ball((side * (3.2 + (i - 1) * 0.22), 1.3 + i * 0.5, -0.56), 0.1, i == 1 ? Yellow : Pink)))
        .Box((0, 4.15, -0.3), (7.1, 1.9, 0.36), DarkWood, bevel: 0.16)
        .Box((0, 4.15, -0.47), (6.6, 1.45, 0.12), Cream, bevel: 0.05)
        .Extrude((0, 5.02, 0.1),
            [.. Enumerable.Range(0, 25).Select(i => (Xy)(1.25 * Math.Cos(i * Math.PI / 24), 0.95 * Math.Sin(i * Math.PI / 24)))], 0.3, Red,
            turn: (-90, 0, 0))
        .Add(YardProps.PawPrint(1.1, White), (0, 5.4, -0.22));
}
