namespace Art;

/// <summary>The houses that make things to eat, drink and wear. The camera sees their +X and −Z sides.</summary>
static partial class Shops
{
    public static readonly Model[] Rows =
    [
        new("Farm_Bakery", Budget.Building, Bakery),
        new("Farm_Dairy", Budget.Building, Dairy),
        new("Farm_Grassland_Feed_Mill", Budget.Building, FeedMill) { Moves = BuildingMoves.Sails },
        new("Shop_IceCream", Budget.Building, IceCream),
        new("Shop_Burger", Budget.Building, Burger),
        new("Shop_Beverage", Budget.Building, Beverage),
        new("Shop_Cloth", Budget.Building, Cloth),
    ];

    static readonly Color crust = "DB8C3C", dough = "FFE0A3";

    static Sculpt Bakery() => new Sculpt()
        .Box((0, 0.12, 0), (14.4, 0.24, 19.4), Paving.Darker(0.06f), round: 0.1)
        .Add(House.Walls((12.2, 5.4, 10.2), Wall, Red.Lighter(0.3f), White), (-0.5, 0.2, 3.8))
        .Add(House.Roof((13.4, 11.6), 3.4, 5, Red, White), (-0.5, 5.5, 3.8))
        .Add(House.Chimney(3.4, "C97B5A", White), (-4.4, 6.8, 6))
        .Add(Loaf(), (-0.5, 9.4, 3.8), turn: 90)

        .Add(House.Awning(7, 2.2, 1.2, 7, Red, White), (-2.3, 5.1, -1.35))
        .Add(House.Window(4.8, 2.1, White), (-2.3, 1.9, -1.35))
        .Add(House.Door(2, 3.6, DarkWood, White), (3.3, 0.2, -1.35))
        .Add(House.Awning(4.6, 1.5, 1, 5, Red, White), (5.65, 5.1, 3.8), House.East)
        .Add(House.Window(3.2, 2.1, White), (5.65, 1.9, 3.8), House.East)
        .Add(Counter(), (-2.3, 0.2, -4.6))
        .Mark("Keeper", (-2.3, 0.24, -3.4), (0, 180, 0))

        .Add(Yard.Parasol(Red, White), (4.2, 0.2, -6.6))
        .Add(Yard.Planter(Pink, Yellow), (5.6, 0.2, -2.1))
        .Add(Yard.Sack(dough), (6.5, 0.2, 7.2));

    /// <summary>A giant loaf with five cuts, which tells from afar who lives here.</summary>
    static Sculpt Loaf() => new Sculpt()
        .Ball((0, 0, 0), (1.45, 1.2, 3.5), crust)
        .Repeat(5, (s, i) =>
        {
            var z = (i - 2) * 1.15;
            s.Cap((0, 0.72 - z * z * 0.07, z), (1.15 - Math.Abs(i - 2) * 0.12, 0.6, 0.36), dough, (0, 1, 0), 74, turn: (0, 28, 0));
        });

    /// <summary>A table with the goods of the day: loaves, buns and a cake.</summary>
    static Sculpt Counter() => new Sculpt()
        .Box((0, 0.6, 0), (5, 1.2, 0.9), Wood, round: 0.08)
        .Box((0, 1.24, 0), (5.4, 0.2, 1.3), White, round: 0.08)
        .Repeat(3, (s, i) => s.Cap((-2.1 + i * 0.65, 1.34, 0), (0.27, 0.36, 0.55), crust, (0, 1, 0)))
        .Repeat(3, (s, i) => s.Cap((0 + i * 0.6, 1.34, i % 2 * 0.34 - 0.17), (0.32, 0.36, 0.32), dough.Darker(0.1f), (0, 1, 0)))
        .Drum((2, 1.32, 0), 0.46, 0.42, Pink)
        .Cap((2, 1.74, 0), (0.16, 0.2, 0.16), Red, (0, 1, 0));
}
