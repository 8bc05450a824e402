namespace Art;

/// <summary>The rescue center: a station for animals in need, with one landing pad for each helicopter.</summary>
static class Rescue
{
    public static readonly Model[] Rows = [.. Enumerable.Range(0, 4).Select(pads => new Model($"Building_Rescue_Center_UP{pads}", Budget.Building, () => Center(pads)) { Moves = HouseMoves.Graph })];

    static readonly Xyz[] places = [(3.9, 0, -9), (3.9, 0, -2.4), (3.9, 0, 4.2)];
    static readonly Color asphalt = "8A94A8";

    static Sculpt Center(int pads)
    {
        var height = 3.4 + pads * 0.5;
        var center = new Sculpt()
            .Add(House.Ground(15, 25, "D5DBE2"), (0, 0, 0))
            .Add(House.Walls((5.6, height, 9), White, Orange, White), (-3.8, 0, 6.4))
            .Add(House.Roof((6.4, 9.8), 1.8, 4.6, Orange, White), (-3.8, height, 6.4))
            .Add(Yard.Belt(1.5, 0.42, Red, White), (-0.75, height + 0.1, 6.4), House.East)
            .Add(Yard.Paw(1.7, Orange), (-0.85, height + 0.1, 6.4), House.East)
            .Add(House.Gate(2.4, 2.6, Orange.Lighter(0.3f), Orange.Darker(0.05f)), (-4.2, 0, 1.8))
            .Add(Windsock(), (-6.4, 0, -11))
            .Add(Cage(), (-4, 0, -6.4));
        for (var i = 0; i < pads; i++)
            center.Add(Pad(), places[i]).Mark($"Helicopter0{i + 1}_Position", places[i] + (0, 0.2, 0), (0, 0, 0));
        if (pads == 0) center.Add(Yard.Planter(Yellow, Orange), (1.6, 0, 2), turn: 90).Add(Cage(), (3, 0, -6.4));
        if (pads > 1) center.Add(Tower(pads), (-4.6, 0, -1.8));
        if (pads > 2) center
            .Add(Yard.Flag(1, 3.6, Red), (6.6, 0, 10.8))
            .Add(Yard.Flag(2, 3.6, Orange), (4.6, 0, 10.8))
            .Add(Yard.Flag(3, 3.6, Yellow), (2.6, 0, 10.8));
        return center;
    }

    /// <summary>A round pad with a ring, a paw and lights.</summary>
    static Sculpt Pad() => new Sculpt()
        .Lathe((0, 0, 0), [(3.1, 0), (3, 0.16), (2.7, 0.16), (2.3, 0.16), (0, 0.16)], [White, asphalt, Yellow, asphalt])
        .Cap((0, 0.16, -0.4), (0.8, 0.03, 0.65), White, (0, 1, 0), 80)
        .Repeat(4, (s, i) => s.Cap(((i - 1.5) * 0.62, 0.16, i is 0 or 3 ? 0.45 : 0.9), (0.28, 0.03, 0.36), White, (0, 1, 0), 80))
        .Repeat(4, (s, i) => s.Cap((2.95 * Math.Cos(i * 1.571 + 0.785), 0.14, 2.95 * Math.Sin(i * 1.571 + 0.785)), (0.2, 0.2, 0.2), Red, (0, 1, 0)));

    /// <summary>A control tower with a lookout all around and a turning radar.</summary>
    static Sculpt Tower(int level)
    {
        var height = 2.6 + level * 1.2;
        return new Sculpt()
            .Lathe((0, 0, 0), [(1.5, 0), (1.2, height * 0.4), (1.15, height * 0.65), (1.2, height), (2, height + 0.5), (2.3, height + 2), (2.5, height + 2), (2.5, height + 2.3), (0, height + 3)],
                [White, Orange, White, White, Glass, White, White, Orange])
            .Tube([(0, height + 2.8, 0), (0, height + 3.6, 0)], 0.1, White)
            .Joint("Radar", (0, height + 3.6, 0))
            .Cap((0, height + 3.7, 0.2), (0.75, 0.5, 0.25), Red, (0, 0, 1), 90, "Radar");
    }

    static Sculpt Windsock() => new Sculpt()
        .Tube([(0, 0, 0), (0, 4.4, 0)], 0.1, White, open: true)
        .Joint("Flag5", (0, 4.2, 0))
        .Loft([(0.1, 4.2, 0), (0.8, 4.2, 0), (1.5, 4.15, 0), (2.2, 4.05, 0)], [(0.45, 0.45), (0.4, 0.4), (0.33, 0.33), (0.26, 0.26)], [Red, White, Red], "Flag5");

    /// <summary>A carrying box with air holes, for somebody on a journey.</summary>
    static Sculpt Cage() => new Sculpt()
        .Box((0, 1, 0), (2.8, 1.9, 2), Wood, round: 0.1)
        .Box((0, 2, 0), (3, 0.3, 2.2), White, round: 0.08)
        .Repeat(4, (s, i) => s.Box((i * 0.5 - 0.75, 1.05, -0.98), (0.24, 1.2, 0.1), Dark.Lighter(0.2f), round: 0))
        .Add(Yard.Paw(1.2, White), (1.4, 1, 0), House.East);
}
