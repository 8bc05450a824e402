namespace Art;

/// <summary>The barn: a shed with a hayloft that grows into a farm's pride.</summary>
static class Barns
{
    public static readonly Model[] Rows = [.. Enumerable.Range(1, 3).Select(level => new Model($"Building_Barn_UP{level}", Budget.Building, () => Barn(level)) { Moves = HouseMoves.Graph })];

    static readonly Color hay = "F3C653", red = "D9503F";

    static Sculpt Barn(int level)
    {
        var size = new[] { 0.86, 1, 1.12 }[level - 1];
        var barn = new Sculpt()
            .Add(House.Ground(15, 20, Soil.Lighter(0.45f)), (0, 0, 0))
            .Add(Hall(level), (level == 1 ? 0.5 : 1.6, 0, 3.2), scale: size)
            .Add(Bale(), (-3.4, 0, -6.4), turn: 20)
            .Add(Bale(), (-1, 0, -7.2), turn: -15);
        if (level > 1) barn
            .Add(Silo(8.6, 2), (-5.1, 0, 4.4))
            .Add(Bale(), (-2.2, 1.5, -6.8), turn: 5)
            .Add(Yard.Crate(Red), (5.6, 0, -5.6));
        if (level > 2) barn
            .Add(Silo(7, 1.8), (-5.2, 0, -0.2))
            .Add(Yard.Flag(1, 4.4, Yellow), (6.4, 0, -8.6))
            .Add(Yard.Flag(2, 4.4, Yellow), (-6.2, 0, -8.6))
            .Add(Yard.Crate(Orange), (4, 0, -6.4), turn: 20);
        else barn.Add(Yard.Barrel(Wood, DarkWood), (5.4, 0, -3.6));
        return barn;
    }

    static Sculpt Hall(int level)
    {
        var hall = new Sculpt()
            .Add(House.Hall([(4.2, 3.4), (3.2, 6), (0, 7.8)], 9.6, red, level == 3 ? Iron.Lighter(0.3f) : "A9745A", White, seams: 5), (0, 0, 0))
            .Add(House.Gate(3.6, 3.2, red.Lighter(0.12f), White), (0, 0, -4.85))
            .Box((0, 5.1, -4.8), (1.9, 1.7, 0.3), White, round: 0.06)
            .Box((0, 5.05, -4.86), (1.4, 1.25, 0.3), Dark.Lighter(0.12f), round: 0)
            .Cap((0, 4.5, -4.9), (0.72, 0.72, 0.42), hay, (0, 1, 0));
        if (level > 1) hall
            .Add(House.Window(1.2, 1.2, White), (4.25, 1.6, -2), House.East)
            .Add(House.Window(1.2, 1.2, White), (4.25, 1.6, 1.6), House.East);
        if (level > 2) hall
            .Box((0, 8, 0), (1.7, 1.4, 1.7), White, round: 0.08)
            .Roof((0, 8.7, 0), (2.3, 2.3), 1, 0, red)
            .Joint("Vane", (0, 9.6, 0))
            .Box((0, 9.8, 0), (1.5, 0.12, 0.12), Gold, "Vane", round: 0)
            .Cap((0.4, 9.9, 0), (0.4, 0.34, 0.12), Gold, (0, 1, 0), 100, "Vane");
        return hall;
    }

    static Sculpt Silo(double height, double radius) => new Sculpt()
        .Lathe((0, 0, 0), [(radius, 0), (radius, height * 0.3), (radius + 0.08, height * 0.3), (radius + 0.08, height * 0.34), (radius, height * 0.34), (radius, height * 0.66), (radius + 0.08, height * 0.66), (radius + 0.08, height * 0.7), (radius, height * 0.7), (radius, height)],
            [White, Metal, Metal, Metal, White, Metal, Metal, Metal, White])
        .Cap((0, height - 0.05, 0), (radius + 0.15, radius * 0.75, radius + 0.15), red, (0, 1, 0));

    /// <summary>A rolled bale of hay.</summary>
    static Sculpt Bale() => new Sculpt()
        .Lathe((0, 0.8, 0.7), [(0, 0), (0.8, 0), (0.8, 1.4), (0.5, 1.4), (0.25, 1.41), (0, 1.41)], [hay, hay, hay.Lighter(0.2f), hay.Darker(0.1f), hay.Lighter(0.2f)], turn: (-90, 0, 0));
}
