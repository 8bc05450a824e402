namespace Art;

/// <summary>The houses that make things to eat, drink and wear. The camera sees their +X and −Z sides.</summary>
static class Shops
{
    public static readonly Model[] Rows =
    [
        new("Farm_Bakery", Budget.Building, Bakery),
    ];

    static Sculpt Bakery()
    {
        Color crust = "D98B3F", dough = "FFDf9E";
        return new Sculpt()
            .Box((0, 0.12, 0), (14.4, 0.24, 19.4), Paving.Darker(0.08f), round: 0.1)
            .Add(House.Walls((9.4, 4.6, 13), Wall, Red.Lighter(0.25f), White), (-1.8, 0.2, 2))
            .Add(House.Roof((11.2, 14.8), 3.6, 5.4, Red, White), (-1.8, 4.8, 2))
            .Add(House.Chimney(3.6, "C97B5A", White), (-4.2, 6.2, 5.2))
            .Add(Loaf(crust, dough), (-1.8, 9, 2), scale: 1.2)

            .Add(House.Awning(8.4, 2.2, 1, 8, Red, White), (2.95, 4.5, 3.6), House.East)
            .Add(House.Window(5, 2, White), (2.95, 1.9, 4.6), House.East)
            .Add(House.Door(1.9, 3.3, DarkWood, White), (2.95, 0.2, -1.8), House.East)
            .Add(House.Window(3, 1.9, White), (-1.8, 1.8, -4.5))
            .Add(Counter(crust, dough), (4.9, 0.2, 4.6), House.East)
            .Mark("Keeper", (4, 0.2, 4.6), (0, 90, 0));
    }

    /// <summary>A long loaf with five cuts.</summary>
    static Sculpt Loaf(Color crust, Color dough) => new Sculpt()
        .Ball((0, 0, 0), (1.05, 0.95, 2.8), crust)
        .Repeat(5, (s, i) => s.Ball((0, 0.62 - Math.Abs(i - 2) * 0.09, (i - 2) * 0.95), (0.75 - Math.Abs(i - 2) * 0.1, 0.36, 0.2), dough, turn: (0, 28, 0)));

    /// <summary>A table with bread, buns and a cake, the goods of the day.</summary>
    static Sculpt Counter(Color crust, Color dough) => new Sculpt()
        .Box((0, 0.6, 0), (5, 1.2, 1), Wood, round: 0.08)
        .Box((0, 1.24, 0), (5.4, 0.2, 1.4), White, round: 0.08)
        .Repeat(3, (s, i) => s.Ball((-2 + i * 0.6, 1.5, 0.1), (0.24, 0.22, 0.5), crust))
        .Repeat(3, (s, i) => s.Ball((0.1 + i * 0.55, 1.46, i % 2 * 0.3 - 0.1), (0.3, 0.24, 0.3), dough.Darker(0.08f)))
        .Drum((2, 1.3, 0), 0.45, 0.45, Pink)
        .Ball((2, 1.82, 0), 0.12, Red);
}
