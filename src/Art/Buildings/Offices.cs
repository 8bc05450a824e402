namespace Art;

/// <summary>Where the zoo deals with the world: orders, rescue flights, the market stall.</summary>
static class Offices
{
    public static readonly Model[] Rows =
    [
        new("Building_Orders", Budget.Building, Orders),
        new("Building_Marketplace", Budget.Building, Marketplace),
        new("Building_Rescue_Center_UP0", Budget.Building, () => Rescue(0)),
        new("Building_Rescue_Center_UP1", Budget.Building, () => Rescue(1)) { Moves = BuildingMoves.Dish },
        new("Building_Rescue_Center_UP2", Budget.Building, () => Rescue(2)) { Moves = BuildingMoves.Dish },
        new("Building_Rescue_Center_UP3", Budget.Building, () => Rescue(3)) { Moves = BuildingMoves.Dish },
    ];

    static readonly Color parcel = "D9A566";

    /// <summary>A post office with parcels up to its roof. The spot in front of its door is left to the notice board.</summary>
    static Sculpt Orders() => new Sculpt()
        .Box((0, 0.12, 0), (14.4, 0.24, 14.4), Paving.Darker(0.06f), round: 0.1)
        .Add(House.Walls((9.4, 4.8, 7), Wall, Blue.Lighter(0.2f), White), (-1.4, 0.2, 2.8))
        .Add(House.Roof((10.6, 8.2), 2.6, 4.4, Blue, White), (-1.4, 4.9, 2.8))
        .Add(Parcel(2.6, Red), (-1.6, 7.6, 2.8), 25)
        .Add(House.Window(3, 2, White), (-3.6, 1.9, -0.75))
        .Add(House.Door(2, 3.4, Blue, White), (0.6, 0.2, -0.75))
        .Add(House.Awning(3.8, 1.5, 0.8, 5, Blue, White), (-3.6, 4.6, -0.75))
        .Add(Parcel(1.8, Red), (-4.8, 0.2, -4.4), 12).Add(Parcel(1.5, Teal), (-2.8, 0.2, -4.8), -18).Add(Parcel(1.3, Yellow), (-4.7, 2, -4.4), 40)
        .Add(Parcel(2.2, Teal), (5.2, 0.2, 4.6), 8).Add(Parcel(1.6, Yellow), (5.2, 2.4, 4.6), 35).Add(Parcel(1.6, Red), (5.6, 0.2, 2.2), -10);

    static Sculpt Parcel(double size, Color ribbon) => new Sculpt()
        .Box((0, size / 2, 0), (size, size, size), parcel, round: 0.08)
        .Box((0, size / 2, 0), (size * 0.2, size * 1.03, size * 1.03), ribbon, round: 0)
        .Box((0, size / 2, 0), (size * 1.03, size * 1.03, size * 0.2), ribbon, round: 0);

    /// <summary>A stall under a great striped cloth, with crates of everything.</summary>
    static Sculpt Marketplace() => new Sculpt()
        .Box((0, 0.12, 0), (14.4, 0.24, 14.4), Paving.Darker(0.06f), round: 0.1)
        .Pair((s, x) => s.Pair((_, z) => s.Tube([(x * 5, 0.2, 1.6 + z * 3.6), (x * 5, z > 0 ? 6.8 : 5, 1.6 + z * 3.6)], 0.22, White, open: true)))
        .Add(House.Awning(11.4, 8.6, 1.9, 9, Orange, White), (0, 7, 5.7))
        .Box((0, 1, -1.2), (10, 1.6, 1.9), Wood, round: 0.08)
        .Repeat(4, (s, i) => s.Add(Crate(i switch { 0 => Red, 1 => Yellow, 2 => Leaf, _ => Orange }), (i * 2.4 - 3.6, 1.8, -1.2)))
        .Repeat(3, (s, i) => s.Add(Crate(i switch { 0 => Purple, 1 => Orange, _ => Red }), (i * 2.7 - 3.6, 0.2, -4.8)))
        .Repeat(3, (s, i) => s.Box((i * 3 - 3, 1.6, 4.4), (2.6, 2.8, 1.6), i == 1 ? Wood : DarkWood, round: 0.08))
        .Add(Yard.Sack(Cream), (6, 0.2, -4.4));

    static Sculpt Crate(Color fruit) => new Sculpt()
        .Box((0, 0.45, 0), (2, 0.9, 1.5), Wood.Lighter(), round: 0.05)
        .Repeat(4, (s, i) => s.Cap((i % 2 * 0.9 - 0.45, 0.8, i / 2 * 0.66 - 0.33), (0.44, 0.46, 0.4), fruit, (0, 1, 0)));

    /// <summary>A rescue station with a tower, and a landing pad for each line.</summary>
    static Sculpt Rescue(int pads)
    {
        var station = new Sculpt();
        if (pads > 0) station.Joint("Dish", (-4.6, 9.7, 9.6));
        station.Box((0, 0.12, 0), (14.4, 0.24, 24.4), Paving.Darker(0.06f), round: 0.1)
            .Add(House.Walls((8.4, 4.2, 7.6), White, Red, White), (-2.4, 0.2, 7))
            .Box((-2.4, 4.6, 7), (9.2, 0.5, 8.4), Red, round: 0.15)
            .Add(Paw(1.5), (-2.4, 4.9, 5.6), 0)
            .Add(House.Door(2.4, 3.2, Red, White), (-2.4, 0.2, 3.15))
            .Add(House.Window(1.8, 1.8, Red), (-5, 1.6, 3.15)).Add(House.Window(4, 2, Red), (1.85, 1.6, 7), House.East);
        if (pads == 0) return station.Repeat(3, (s, i) => s.Add(Cone(), (i * 3 - 3, 0.2, -3)));
        station.Add(Tower(), (-4.6, 0.2, 9.6))
            .Cap((-4.6, 10.5, 9.6), (1.1, 0.5, 1.1), White, (0, -1, 0), joint: "Dish", turn: (35, 0, 0))
            .Ball((-4.6, 11, 9.3), 0.22, Red, "Dish");
        for (var i = 0; i < pads; i++)
        {
            var at = i switch { 0 => (-3.5, 0.24, -8.4), 1 => (3.5, 0.24, -8.4), _ => (3.6, 0.24, -1.6) };
            station.Add(Pad(), at).Mark($"Helicopter0{i + 1}_Position", at, (0, i * 25 - 90, 0));
        }
        return station;
    }

    static Sculpt Tower() => new Sculpt()
        .Lathe((0, 0, 0), [(1.2, 0), (1, 6.2), (1.9, 7), (1.9, 8.7), (2.2, 8.7), (1.6, 9.3), (0, 9.4)], [White, White, Glass, Red, Red, Red]);

    static Sculpt Pad() => new Sculpt()
        .Drum((0, 0, 0), 3.2, 0.14, Grey.Darker(0.1f))
        .Disc((0, 0.16, 0), 2.8, Yellow).Disc((0, 0.18, 0), 2.5, Grey)
        .Add(Paw(1.1), (0, 0.16, 0), 90);

    /// <summary>A white paw print that lies flat.</summary>
    static Sculpt Paw(double size) => new Sculpt()
        .Cap((0, 0, -0.3 * size), (0.9 * size, 0.1, 0.7 * size), White, (0, 1, 0))
        .Repeat(4, (s, i) => s.Cap(((i - 1.5) * 0.62 * size, 0, (i is 0 or 3 ? 0.5 : 0.95) * size), (0.27 * size, 0.1, 0.36 * size), White, (0, 1, 0)));

    static Sculpt Cone() => new Sculpt().Lathe((0, 0, 0), [(0.7, 0), (0.7, 0.15), (0.45, 0.15), (0.3, 0.8), (0.1, 1.5), (0, 1.5)], [Orange, Orange, Orange, White, Orange]);
}
