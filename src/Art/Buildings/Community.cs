namespace Art;

/// <summary>What a zoo offers its animals and guests. Each stands on three by three cells.</summary>
static class Community
{
    public static readonly Model[] Rows =
    [
        new("Building_AnimalFood", Budget.Building, () => Plot(Kitchen())),
        new("Building_WaterTower2000", Budget.Building, () => Plot(WaterTower())),
        new("Building_Veterinary_Clinic", Budget.Building, () => Plot(Clinic())),
        new("Building_InfoCenter", Budget.Building, () => Plot(InfoCenter())),
        new("Building_Cleaners", Budget.Building, () => Plot(Cleaners())),
        new("Building_Animators", Budget.Building, () => Plot(Circus())),
        new("Building_Baloons", Budget.Building, Balloons) { Moves = BuildingMoves.Hover },
        new("Building_Gardening_Center", Budget.Building, () => Plot(Gardening())),
        new("Building_Motel", Budget.Building, () => Plot(Motel())),
        new("Building_Playground", Budget.Building, () => Plot(Playground(), Sand)),
        new("Building_Security", Budget.Building, () => Plot(Security())),
    ];

    static Sculpt Plot(Sculpt house, Color? ground = null) => new Sculpt()
        .Box((0, 0.12, 0), (14.4, 0.24, 14.4), ground ?? Paving.Darker(0.06f), round: 0.1)
        .Add(house, (0, 0, 0));

    /// <summary>A kitchen whose roof is a full bowl.</summary>
    static Sculpt Kitchen() => new Sculpt()
        .Add(House.Walls((9, 4.4, 8), Wall, Orange.Lighter(0.2f), White), (-1, 0.2, 2))
        .Lathe((-1, 4.5, 2), [(4.6, 0), (5.6, 2.6), (5.2, 2.8), (0, 2.6)], [Orange, Orange.Lighter(), DarkWood])
        .Repeat(7, (s, i) => s.Ball((-1 + Math.Sin(i * 0.9) * 2.6, 7.2, 2 + Math.Cos(i * 0.9) * 2.6), 1.1, i % 3 == 0 ? Red : i % 3 == 1 ? Leaf : Yellow))
        .Tube([(-2.6, 8, 2), (0.8, 9.2, 2)], 0.4, Cream).Ball((1, 9.6, 1.7), 0.55, Cream).Ball((1.1, 9, 2.3), 0.55, Cream).Ball((-2.8, 8.3, 1.7), 0.55, Cream)
        .Add(House.Door(2.2, 3.2, Orange, White), (1, 0.2, -2.05)).Add(House.Window(2.8, 1.8, White), (-2.6, 1.6, -2.05))
        .Add(House.Window(3, 1.8, White), (3.55, 1.6, 2), House.East)
        .Add(Yard.Sack(Wood), (-5.4, 0.2, -4)).Add(Yard.Sack(Cream), (-4, 0.2, -4.6));

    static Sculpt WaterTower() => new Sculpt()
        .Pair((s, x) => s.Pair((_, z) => s.Tube([(x * 3.2, 0.2, 1 + z * 3.2), (x * 2.2, 5.4, 1 + z * 2.2)], 0.32, White, open: true)))
        .Pair((s, x) => s.Tube([(-2.8, 2.4, 1 + x * 2.8), (2.8, 2.4, 1 + x * 2.8)], 0.16, White, open: true).Tube([(x * 2.8, 2.4, -1.8), (x * 2.8, 2.4, 3.8)], 0.16, White, open: true))
        .Lathe((0, 5, 1), [(0, 0), (2.6, 0.2), (3.6, 1), (3.6, 4.4), (3.9, 4.4), (2.2, 5.8), (0, 6.5)], [Blue, Blue, Blue, White, Blue.Darker(), Blue.Darker()])
        .Lathe((0, 7.2, 1), [(3.65, 0), (3.65, 0.8)], White)
        .Tube([(0, 0.2, 1), (0, 5.2, 1)], 0.5, Blue.Lighter(0.3f), open: true)
        .Lathe((0, 0.2, -4.6), [(2, 0), (2, 0.6), (1.7, 0.6), (1.7, 0.4), (0, 0.4)], [Stone, Stone, Stone, Water])
        .Tube([(0, 0.2, 0.6), (0, 1.8, -2), (0, 1.6, -3.6), (0, 1.2, -3.8)], 0.24, Metal);

    /// <summary>A clinic under a red cross, with a plaster on its wall.</summary>
    static Sculpt Clinic() => new Sculpt()
        .Add(House.Walls((10, 4.6, 7.6), White, Teal.Lighter(0.2f), White), (-0.8, 0.2, 2.4))
        .Box((-0.8, 5, 2.4), (11, 0.6, 8.6), Teal, round: 0.2)
        .Box((-0.8, 7.4, 2.4), (4.4, 1.5, 1.4), Red, round: 0.15).Box((-0.8, 7.4, 2.4), (1.5, 4.4, 1.38), Red, round: 0.15)
        .Add(House.Door(2.6, 3.4, Teal, White), (-0.8, 0.2, -1.45))
        .Add(House.Window(2, 2, Teal), (-4, 1.7, -1.45)).Add(House.Window(2, 2, Teal), (2.4, 1.7, -1.45))
        .Add(House.Window(3, 2, Teal), (4.25, 1.7, 2.4), House.East)
        .Add(House.Awning(4, 1.5, 0.5, 5, Teal, White), (-0.8, 4.8, -1.45))
        .Add(Yard.Planter(White, Red), (-4.4, 0.2, -3)).Add(Yard.Planter(White, Red), (2.8, 0.2, -3));

    /// <summary>A round pavilion with a globe, and signs that point everywhere.</summary>
    static Sculpt InfoCenter() => new Sculpt()
        .Lathe((-0.6, 0.2, 1.8), [(4.6, 0), (4.6, 1.6), (4.5, 1.6), (4.5, 4.4)], [Purple.Lighter(0.2f), White, Wall])
        .Lathe((-0.6, 4.6, 1.8), [(5.4, 0), (5.4, 0.4), (2, 2.2), (0, 2.4)], [White, Purple, Purple])
        .Ball((-0.6, 8.7, 1.8), 2.1, Blue)
        .Cap((0.1, 9, 1.2), (1.72, 1.55, 1.7), Leaf, (1, 0.6, -0.6), 38).Cap((-0.9, 8.8, 1.4), (1.86, 1.9, 1.9), Leaf, (-1, -0.1, -0.8), 32).Cap((-0.6, 8.8, 1.8), (2.12, 2.12, 2.12), White, (0, 1, 0), 26)
        .Add(House.Door(2.2, 3.2, Purple, White), (-0.6, 0.2, -2.75))
        .Add(House.Window(2.4, 1.8, White), (3.9, 1.9, 1.8), House.East)
        .Add(Signpost(), (4.6, 0.2, -4.4)).Add(Yard.Planter(Yellow, Purple), (-4.6, 0.2, -4.4));

    static Sculpt Signpost() => new Sculpt()
        .Tube([(0, 0, 0), (0, 5, 0)], 0.16, DarkWood, open: true).Ball((0, 5, 0), 0.3, Yellow)
        .Repeat(3, (s, i) => s.Add(new Sculpt().Extrude((0, 0, 0.1), [(-0.4, -0.4), (1.6, -0.4), (2.1, 0), (1.6, 0.4), (-0.4, 0.4)], 0.2, i == 0 ? Red : i == 1 ? Blue : Green, turn: (-90, 0, 0)), (0, 4.3 - i * 1.1, 0), i == 1 ? -150 : i * 10 - 35));

    /// <summary>A broom as tall as the house, in a bucket full of foam.</summary>
    static Sculpt Cleaners() => new Sculpt()
        .Add(House.Walls((7, 4, 6), Wall, Green.Lighter(0.2f), White), (-2.6, 0.2, 3))
        .Add(House.Roof((8, 7), 2.2, 2.6, Green, White), (-2.6, 4.1, 3))
        .Add(House.Door(2, 3, Green, White), (-2.6, 0.2, -0.05))
        .Lathe((3.6, 0.2, -0.6), [(1.9, 0), (2.5, 3.6), (2.7, 3.6), (2.7, 4), (0, 3.9)], [Blue, White, White, White])
        .Repeat(6, (s, i) => s.Ball((3.6 + Math.Sin(i) * 1.5, 4.3, -0.6 + Math.Cos(i) * 1.5), 0.95, White))
        .Tube([(3.2, 4.4, -0.4), (1.2, 10, 1.6)], 0.26, Wood).Box((1, 10.2, 1.8), (2.4, 0.7, 0.9), Red, round: 0.1, turn: (0, 0, 20))
        .Repeat(5, (s, i) => s.Box((0.02 + i * 0.42, 10.5 + i * 0.16, 1.8), (0.36, 1.2, 0.8), Yellow, round: 0.08, turn: (0, 0, 20)))
        .Add(Bin(Green), (-5.6, 0.2, -3.4)).Add(Bin(Blue), (-3.8, 0.2, -3.6)).Add(Bin(Yellow), (-2, 0.2, -3.4));

    static Sculpt Bin(Color color) => new Sculpt().Lathe((0, 0, 0), [(0.6, 0), (0.75, 1.5), (0.85, 1.5), (0.6, 1.9), (0, 2)], [color, White, color.Darker(), color.Darker()]);

    /// <summary>A circus tent with a flag.</summary>
    static Sculpt Circus()
    {
        var tent = new Sculpt();
        const int Stripes = 12;
        Xyz At(double i, double radius, double y) => (Math.Sin(i * Math.Tau / Stripes) * radius, y, 0.6 + Math.Cos(i * Math.Tau / Stripes) * radius);
        return tent.Repeat(Stripes, (s, i) =>
        {
            var color = i % 2 == 0 ? Red : White;
            s.Panel([At(i + 1, 5.6, 0.2), At(i + 1, 5.6, 4), At(i, 5.6, 4), At(i, 5.6, 0.2)], color)
             .Panel([At(i + 1, 6.1, 4), At(i + 1, 2.4, 7.4), At(i, 2.4, 7.4), At(i, 6.1, 4)], color)
             .Panel([At(i + 1, 2.4, 7.4), At(i + 1, 0.2, 10.2), At(i, 0.2, 10.2), At(i, 2.4, 7.4)], color)
             .Panel([At(i + 0.5, 6.1, 3.2), At(i + 1, 6.1, 4), At(i, 6.1, 4)], i % 2 == 0 ? Yellow : Blue);
        })
        .Tube([(0, 9.8, 0.6), (0, 11.9, 0.6)], 0.12, White).Panel([(0, 11.9, 0.6), (2, 11.3, 0.6), (0, 10.8, 0.6)], Yellow).Panel([(0, 11.9, 0.6), (0, 10.8, 0.6), (2, 11.3, 0.6)], Yellow)
        .Add(new Sculpt().Extrude((0, 0, 0), [(-1.5, 0), (-0.9, 3), (0, 3.6), (0.9, 3), (1.5, 0)], 0.3, Dark.Lighter(0.25f), turn: (-90, 0, 0)), (0, 0.2, -4.9))
        .Ball((4.8, 0.9, -5.4), 0.7, Yellow).Lathe((-4.8, 0.2, -5.4), [(0.9, 0), (1.1, 0.9), (0, 0.9)], [Blue, Yellow]);
    }

    /// <summary>A hot-air balloon that tugs at its ropes.</summary>
    static Sculpt Balloons() => new Sculpt()
        .Joint("Balloon", (0, 2, 1))
        .Add(Plot(new Sculpt()), (0, 0, 0))
        .Box((0, 0.6, 1), (6, 0.8, 6), Wood, round: 0.1)
        .Box((0, 1.9, 1), (2.4, 1.6, 2.4), DarkWood, "Balloon", round: 0.2)
        .Pair((s, x) => s.Pair((_, z) => s.Tube([(x * 1.1, 2.6, 1 + z * 1.1), (x * 1.7, 5.2, 1 + z * 1.7)], 0.07, White, "Balloon", open: true)))
        .Lathe((0, 4.6, 1), [(1.1, 0), (2.6, 1.5), (3.7, 3.2), (3.9, 4.8), (3.2, 6.2), (1.8, 7), (0, 7.2)], [Red, White, Orange, Yellow, White, Red], "Balloon")
        .Add(Bunch(), (-5, 0.2, -4.6)).Add(Bunch(), (5.2, 0.2, -4.2))
        .Add(Yard.Planter(Red, Yellow), (0, 0.2, -4.8));

    static Sculpt Bunch() => new Sculpt()
        .Box((0, 0.4, 0), (1, 0.8, 1), White, round: 0.1)
        .Repeat(4, (s, i) => s.Ball((i % 2 * 1.1 - 0.55, 4.2 + i / 2 * 0.9, i / 2 * 0.7 - 0.35), (0.6, 0.72, 0.6), i switch { 0 => Red, 1 => Yellow, 2 => Blue, _ => Green })
            .Tube([(0, 0.7, 0), (i % 2 * 1.1 - 0.55, 3.7 + i / 2 * 0.9, i / 2 * 0.7 - 0.35)], 0.04, White, open: true));

    static Sculpt Gardening() => new Sculpt()
        .Add(House.Vault(7.4, 1.8, 7.6, Glass), (-2.4, 0.2, 2.6))
        .Repeat(3, (s, i) => s.Add(House.Vault(7.8, 1.8, 0.4, White), (-2.4, 0.2, -1.3 + i * 3.9)))
        .Add(House.Door(2, 3, DeepLeaf, White), (-2.4, 0.2, -1.6))
        .Lathe((3.8, 0.2, 1.6), [(1.5, 0), (2.2, 2.6), (2.5, 2.6), (2.5, 3.2), (0, 3)], ["D9794F", "D9794F", "D9794F", Soil])
        .Tube([(3.8, 3, 1.6), (3.8, 7.4, 1.6)], 0.3, DeepLeaf)
        .Ruffle((3.8, 8.2, 1.4), (2.6, 0.9, 2.6), 9, 0.28, Yellow, (0, 1, 0), 120, turn: (-35, 0, -25)).Cap((4.1, 8.5, 1), (1.2, 0.9, 1.2), DarkWood, (0.4, 1, -0.6), turn: (-35, 0, -25))
        .Leaf([(3.8, 4.4, 1.6), (5, 5.6, 1.2), (6.2, 5.4, 0.8)], 1.2, Leaf).Leaf([(3.8, 5, 1.6), (2.8, 6.2, 1), (1.8, 6, 0.6)], 1.2, Leaf)
        .Repeat(4, (s, i) => s.Add(Yard.Planter(i % 2 == 0 ? Red : Purple, i % 2 == 0 ? Yellow : Pink), (i * 2.8 - 4.4, 0.2, -4.8)));

    /// <summary>Two floors of rooms under a sleeping moon.</summary>
    static Sculpt Motel() => new Sculpt()
        .Add(House.Walls((8.6, 7.4, 7), Wall, Blue.Lighter(0.3f), White), (-0.8, 0.2, 2.6))
        .Box((-0.8, 4, 2.3), (9.6, 0.4, 8.4), White, round: 0.1)
        .Box((-0.8, 7.9, 2.6), (9.8, 0.6, 8.2), Iron, round: 0.2)
        .Repeat(3, (s, i) => s.Add(House.Door(1.6, 2.9, i == 1 ? Red : Blue, White), (i * 2.7 - 3.5, 0.2, -0.95)).Add(House.Window(1.5, 1.7, White), (i * 2.7 - 3.5, 5, -0.95)))
        .Add(House.Window(3, 1.7, White), (3.55, 5, 2.6), House.East).Add(House.Window(3, 1.7, White), (3.55, 1.5, 2.6), House.East)
        .Add(new Sculpt().Extrude((0, 0, 0.4), [.. Crescent()], 0.8, Yellow, turn: (-90, 0, 0)), (-0.8, 10, 2.6), -35)
        .Add(Yard.Parasol(Blue, White), (4, 0.2, -4.8));

    static IEnumerable<Xy> Crescent()
    {
        for (var i = 0; i <= 10; i++) yield return (Math.Sin(i * Math.PI / 10) * -1.9 + 0.4, -Math.Cos(i * Math.PI / 10) * 1.9);
        for (var i = 9; i >= 1; i--) yield return (Math.Sin(i * Math.PI / 10) * -0.9 + 0.4, -Math.Cos(i * Math.PI / 10) * 1.9);
    }

    static Sculpt Playground() => new Sculpt()
        .Pair((s, x) => s.Pair((_, z) => s.Tube([(-2.8 + x * 1.3, 0.2, 3 + z * 1.3), (-2.8 + x * 1.3, 6, 3 + z * 1.3)], 0.24, Red, open: true)))
        .Box((-2.8, 3.6, 3), (3.2, 0.4, 3.2), Wood, round: 0.08).Roof((-2.8, 6, 3), (4, 4), 2, 0, Blue)
        .Tube([(-1, 3.9, 3), (1.4, 2.8, 3), (3.6, 1.1, 3), (5.4, 0.9, 3)], 0.82, Yellow)
        .Repeat(5, (s, i) => s.Tube([(-3.6, 0.7 + i * 0.65, 1.2 - i * 0.02), (-2, 0.7 + i * 0.65, 1.2 - i * 0.02)], 0.12, White))
        .Pair((s, x) => s.Tube([(2 + x * 3.2, 0.2, -5.4), (2 + x * 2.9, 4.6, -3.8), (2 + x * 3.2, 0.2, -2.2)], 0.2, Green))
        .Tube([(-0.9, 4.6, -3.8), (4.9, 4.6, -3.8)], 0.2, Green)
        .Pair((s, x) => s.Box((2 + x * 1.3, 1.3, -3.8), (1.3, 0.2, 0.8), Red, round: 0.05).Pair((_, e) => s.Tube([(2 + x * 1.3 + e * 0.55, 1.4, -3.8), (2 + x * 1.3 + e * 0.4, 4.5, -3.8)], 0.05, White, open: true)))
        .Lathe((-4.6, 0.2, -4), [(1.6, 0), (1.6, 0.5), (1.2, 0.6), (0, 0.6)], [Purple, Purple, Sand.Lighter()]).Ball((-4.9, 1.1, -4.1), 0.5, Red);

    /// <summary>A watchtower with a searchlight.</summary>
    static Sculpt Security() => new Sculpt()
        .Add(House.Walls((6.4, 3.8, 5.6), Wall, Iron.Lighter(0.2f), White), (-2.8, 0.2, 3.2))
        .Box((-2.8, 4.2, 3.2), (7.4, 0.5, 6.6), Iron, round: 0.15)
        .Add(House.Door(1.9, 3, Iron, White), (-2.8, 0.2, 0.35))
        .Lathe((3.4, 0.2, 2), [(1.5, 0), (1.3, 6.4), (2.3, 7), (2.3, 7.9), (2.1, 7.9), (2.1, 9.4), (2.7, 9.4), (0, 11.2)], [White, White, Iron, Iron, Glass, Iron, Iron])
        .Lathe((3.4, 2.4, 2), [(1.5, 0), (1.44, 1.2)], Yellow).Lathe((3.4, 5, 2), [(1.42, 0), (1.36, 1.2)], Yellow)
        .Ball((3.4, 11.4, 2), 0.45, Red)
        .Add(Barrier(), (-1, 0.2, -4.8));

    static Sculpt Barrier() => new Sculpt()
        .Box((-3.6, 0.9, 0), (0.9, 1.8, 0.9), Iron, round: 0.1)
        .Repeat(6, (s, i) => s.Box((-2.8 + i * 1.15, 1.6, 0), (1.16, 0.36, 0.3), i % 2 == 0 ? Red : White, round: 0.03))
        .Tube([(3.6, 0, 0), (3.6, 1.5, 0)], 0.14, Iron, open: true);
}
