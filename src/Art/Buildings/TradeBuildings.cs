namespace Art;

/// <summary>Buildings through which goods leave the zoo: the order center and the marketplace.</summary>
static class TradeBuildings
{
    public static Model[] CreateModels() =>
    [
        HouseParts.CreateModel("Building_Orders", OrderCenter),
        HouseParts.CreateModel("Building_Marketplace", Marketplace),
    ];

    static readonly Color paper = "D9A066";

    /// <summary>
    /// A post office with a giant parcel on its roof. The place at (2.3, −3.3) in front of it stays free for the board with orders.
    /// </summary>
    static MeshBuilder OrderCenter() => new MeshBuilder()
        .Add(HouseParts.PavedYard(15, 15, "CFE0EE"), (0, 0, 0))
        .Add(HouseParts.Walls((11.6, 4, 6), Wall, Blue, White), (0.6, 0, 3.4))
        .Add(HouseParts.Roof((12.6, 7), 2.2, 5.2, Blue, White), (0.6, 4, 3.4))
        .Box((0.6, 6.15, 3.4), (4.8, 1.3, 4.4), White, bevel: 0.12)
        .Add(YardProps.Parcel(3.7, paper, Red), (0.6, 6.75, 3.4), turn: 14)
        .Add(Bow(Red), (0.6, 9.75, 3.4), turn: 14)
        .Add(HouseParts.Gate(2.8, Blue.Lighter(0.3f), White), (-2.6, 0, 0.35))
        .Add(HouseParts.Awning(4.4, 1.2, 0.7, 5, Blue, White), (2.9, 3.7, 0.4))
        .Add(HouseParts.Window(3, 1.5, White), (2.9, 1.4, 0.35))
        .Add(HouseParts.Window(2.8, 1.6, White), (6.45, 1.5, 3.4), HouseParts.FacingPlusX)
        .Add(Postbox(), (-0.6, 0, -5.6))
        .Add(YardProps.Parcel(1.7, paper.Lighter(0.15f), Teal), (-4.6, 0, -3), turn: 12)
        .Add(YardProps.Parcel(1.3, paper, Yellow), (-4.5, 1.36, -3), turn: -15)
        .Add(YardProps.Parcel(1.4, paper, Pink), (-3.2, 0, -4.4), turn: -20)
        .Add(YardProps.Planter(Yellow, Pink), (5.9, 0, -0.9))
        .Add(Trolley(), (4.6, 0, -5.7), turn: -20)
        .Add(YardProps.Flag(1, 3.8, Yellow), (-6.2, 4, 1));

    /// <summary>A trolley with parcels.</summary>
    static MeshBuilder Trolley() => new MeshBuilder()
        .Box((0, 0.6, 0), (2.7, 0.2, 1.6), Wood, bevel: 0)
        .ForBothSides((s, side) =>
            s.Lathe((side * 0.85, 0.45, -0.8), [(0.45, 0), (0.45, 0.16), (0, 0.22)], [DarkWood, Red], turn: (-90, 0, 0), edges: 7))
        .Tube([(1.3, 0.6, 0), (2.2, 2, 0)], 0.1, DarkWood, open: true)
        .Add(YardProps.Parcel(1.35, paper, Green), (-0.55, 0.7, 0), turn: 6)
        .Add(YardProps.Parcel(0.95, paper.Lighter(0.15f), Purple), (0.75, 0.7, 0.1), turn: -12);

    static MeshBuilder Bow(Color color) => new MeshBuilder().ForBothSides((s, side) => s
        .Ball((side * 0.95, 0.35, 0), (1, 0.5, 0.55), color.Lighter(0.1f), turn: (0, 0, side * 22)))
        .Ball((0, 0.2, 0), 0.42, color);

    static MeshBuilder Postbox() => new MeshBuilder()
        .Box((0, 0.6, 0), (0.4, 1.2, 0.4), DarkWood, bevel: 0)
        .Box((0, 1.75, 0), (1.3, 1.2, 1.5), Red, bevel: 0.3)
        .Box((0, 2, -0.74), (0.9, 0.16, 0.1), Dark.Lighter(0.1f), bevel: 0)
        .Box((0, 1.55, -0.76), (0.6, 0.4, 0.06), White, bevel: 0);

    /// <summary>Three stalls with striped roofs.</summary>
    static MeshBuilder Marketplace() => new MeshBuilder()
        .Add(HouseParts.PavedYard(15, 15, Paving.Darker(0.05f)), (0, 0, 0))
        .Add(MarketStall(Red, [Red, Orange, Green]), (-3.4, 0, 3.6), scale: 1.15)
        .Add(MarketStall(Yellow, [Yellow, Purple, Pink]), (3.6, 0, 3.8), scale: 1.15)
        .Add(MarketStall(Teal, [Orange, Red, Yellow]), (-3.9, 0, -3.4))
        .Add(YardProps.Flag(1, 1.9, Yellow), (-3.4, 5.8, 3.7))
        .Add(YardProps.Flag(2, 1.9, Red), (3.6, 5.8, 3.9))
        .Add(YardProps.Flag(3, 1.9, Orange), (-3.9, 5.1, -3.3))
        .Add(HarvestBasket(), (3.6, 0, -3.8))
        .Add(YardProps.Crate(Red), (0.9, 0, -5.6), turn: 20)
        .Add(YardProps.Crate(Green), (5.6, 0, -0.9), turn: 80);

    static MeshBuilder MarketStall(Color color, Color[] goods) => new MeshBuilder()
        .ForBothSides((s, x) => s.ForBothSides((_, z) => s.Tube([(x * 2.2, 0, z * 1.6), (x * 2.2, 4, z * 1.6)], 0.13, White, open: true)))
        .Box((0, 0.7, -0.9), (4.4, 1.4, 1.4), Wood, bevel: 0.08)
        .Repeat(9, (s, i) => s.Cap((i % 3 * 0.42 + i / 3 * 1.4 - 1.82, 1.38, i % 2 * 0.5 - 1.1), (0.3, 0.34, 0.3), goods[i / 3], (0, 1, 0)))
        .Add(HouseParts.Awning(5.2, 2.3, 1.3, 6, color, White), (0, 5.2, 0.1))
        .Add(HouseParts.Awning(5.2, 2.3, 1.3, 6, color, White), (0, 5.2, 0.1), turn: 180);

    /// <summary>A basket as large as a cart, full of fruit.</summary>
    static MeshBuilder HarvestBasket() => new MeshBuilder()
        .Lathe((0, 0, 0), [(1.4, 0), (1.8, 1.3), (1.95, 1.3), (1.95, 1.6), (0, 1.5)], [Wood, DarkWood, DarkWood, Soil])
        .Repeat(6, (s, i) =>
            s.Ball((1.05 * Math.Cos(i * 1.047), 1.85, 1.05 * Math.Sin(i * 1.047)), 0.62, new[] { Red, Orange, Yellow }[i % 3]))
        .Ruffle((0, 2.3, 0), (0.85, 0.7, 0.85), 6, 0.2, Green, (0, 1, 0), 110);
}
