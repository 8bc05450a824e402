namespace Art;

/// <summary>The tailor's house.</summary>
static partial class Shops
{
    /// <summary>A purple house under a ball of wool as large as its roof, with the washing out.</summary>
    static Sculpt Cloth() => new Sculpt()
        .Box((0, 0.12, 0), (14.4, 0.24, 14.4), Paving.Darker(0.06f), round: 0.1)
        .Add(House.Walls((10, 5, 7.4), Cream, Purple.Lighter(0.25f), White), (-1, 0.2, 2.4))
        .Box((-1, 5.35, 2.4), (11, 0.6, 8.4), Purple, round: 0.2)
        .Ball((-1, 8.5, 2.4), 3.4, Pink)
        .Repeat(4, (s, i) => s.Lathe((-1, 8.5, 2.4), [(3.44, -0.28), (3.54, 0), (3.44, 0.28)], i % 2 == 0 ? Pink.Lighter(0.25f) : Pink.Darker(0.1f), turn: (i * 42 + 15, i * 50, 20)))
        .Tube([(-5, 11.6, 4.6), (2.4, 5.9, 0.6)], 0.2, Wood.Lighter()).Ball((-5, 11.6, 4.6), 0.5, Yellow)
        .Tube([(2.6, 11.8, 4), (-4, 6, 1)], 0.2, Wood.Lighter()).Ball((2.6, 11.8, 4), 0.5, Yellow)
        .Add(House.Awning(5.4, 1.8, 1, 6, Purple, White), (-2.6, 4.8, -1.35))
        .Add(House.Window(3.8, 2, White), (-2.6, 1.8, -1.35))
        .Add(House.Door(2, 3.5, Purple, White), (2.3, 0.2, -1.35))
        .Add(House.Window(2.8, 2, White), (4.1, 1.9, 2.4), House.East)
        .Add(Folded(), (-2.6, 0.2, -4.2))
        .Mark("Keeper", (-2.6, 0.24, -3), (0, 180, 0))
        .Add(WashingLine(), (5.9, 0.2, -0.4), House.East);

    static Sculpt Folded() => new Sculpt()
        .Box((0, 0.65, 0), (4.4, 1.3, 1), Wood, round: 0.08)
        .Repeat(3, (s, i) => s.Box((i * 1.3 - 1.3, 1.45, 0), (1, 0.3, 0.8), i == 0 ? Red : i == 1 ? Blue : Yellow, round: 0.1)
            .Box((i * 1.3 - 1.3, 1.75, 0), (0.95, 0.3, 0.75), i == 0 ? White : i == 1 ? Teal : Orange, round: 0.1));

    static Sculpt WashingLine() => new Sculpt()
        .Pair((s, side) => s.Tube([(side * 4, 0, 0), (side * 4, 3.4, 0)], 0.14, DarkWood, open: true))
        .Tube([(-4, 3.2, 0), (0, 2.9, 0), (4, 3.2, 0)], 0.05, White, open: true)
        .Repeat(3, (s, i) => s.Add(Shirt(i == 0 ? Red : i == 1 ? Yellow : Teal), (i * 2.4 - 2.4, 2.95, 0)));

    /// <summary>A shirt that hangs by its shoulders from the origin.</summary>
    static Sculpt Shirt(Color color) => new Sculpt()
        .Extrude((0, 0, 0.08), [(-0.35, 0), (0.35, 0), (1, -0.35), (0.75, -0.85), (0.55, -0.7), (0.6, -1.9), (-0.6, -1.9), (-0.55, -0.7), (-0.75, -0.85), (-1, -0.35)], 0.16, color, turn: (-90, 0, 0));
}
