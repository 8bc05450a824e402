namespace Art;

/// <summary>Barn and fertilizer factory: each level is visibly grander than the one before.</summary>
static class Farmyard
{
    public static readonly Model[] Rows =
    [
        new("Building_Barn_UP1", Budget.Building, () => Barn(1)),
        new("Building_Barn_UP2", Budget.Building, () => Barn(2)),
        new("Building_Barn_UP3", Budget.Building, () => Barn(3)),
        new("Building_Fertilizer_Factory_UP1", Budget.Building, () => Factory(1)),
        new("Building_Fertilizer_Factory_UP2", Budget.Building, () => Factory(2)),
        new("Building_Fertilizer_Factory_UP3", Budget.Building, () => Factory(3)),
    ];

    static readonly Color barnRed = "D9503F", humus = "7A5236";

    static Sculpt Barn(int level)
    {
        double wide = 8.5 + level, wall = 2.6 + level * 0.6, z = 3;
        var barn = new Sculpt()
            .Box((0, 0.12, 0), (14.4, 0.24, 19.4), Paving.Darker(0.06f), round: 0.1)
            .Add(Gambrel(wide, wall, 12, barnRed), (-1, 0.2, z))
            .Add(Gambrel(wide + 0.9, wall + 0.35, 12.8, DarkWood, roof: true), (-1, 0.2, z))
            .Add(BigDoor(), (-1, 0.2, z - 6.05))
            .Add(House.Window(1.6, 1.4, White), (-1, wall + 1.6, z - 6.05))
            .Add(House.Window(1.8, 1.5, White), (wide / 2 - 1 + 0.05, 1.4, z - 2.4), House.East)
            .Add(House.Window(1.8, 1.5, White), (wide / 2 - 1 + 0.05, 1.4, z + 2.4), House.East)
            .Add(Shops.HayBale(), (4.6, 0.2, -6.6)).Add(Shops.HayBale(), (5, 0.2, -4.2), 20);
        if (level >= 2) barn.Add(Silo(7.4, barnRed), (5.6, 0.2, 7.2));
        if (level >= 3)
            barn.Add(Silo(9, Yellow), (5.4, 0.2, 3))
                .Box((-1, wall + wide * 0.42 + 1.1, z), (2.2, 1.9, 2.2), White, round: 0.08)
                .Roof((-1, wall + wide * 0.42 + 2, z), (2.9, 2.9), 1.4, 0, DarkWood)
                .Add(Yard.Planter(Yellow, Red), (-5.6, 0.2, -4.4));
        return barn;
    }

    /// <summary>A house or only its roof with two slopes on each side, ridge along Z.</summary>
    static Sculpt Gambrel(double width, double wall, double length, Color color, bool roof = false)
    {
        double w = width / 2, knee = wall + width * 0.26, top = wall + width * 0.42;
        Xy[] outside = [(-w, wall), (-w * 0.62, knee), (0, top), (w * 0.62, knee), (w, wall)];
        Xy[] outline = roof
            ? [.. outside, (w * 0.93, wall - 0.25), (w * 0.55, knee - 0.45), (0, top - 0.5), (-w * 0.55, knee - 0.45), (-w * 0.93, wall - 0.25)]
            : [(-w, 0), .. outside, (w, 0)];
        return new Sculpt().Extrude((0, 0, length / 2), outline, length, color, turn: (-90, 0, 0), round: 0.02);
    }

    static Sculpt BigDoor() => new Sculpt()
        .Box((0, 1.7, 0), (4.4, 3.4, 0.3), White, round: 0.06)
        .Pair((s, side) => s.Box((side * 1, 1.6, -0.12), (1.8, 3, 0.2), DarkWood, round: 0.05)
            .Box((side * 1, 1.6, -0.26), (0.24, 3.3, 0.1), White, round: 0, turn: (0, 0, side * 29)));

    static Sculpt Silo(double height, Color cap) => new Sculpt()
        .Lathe((0, 0, 0), [(1.6, 0), (1.6, height), (1.72, height), (1.5, height + 0.9), (0, height + 1.5)], [Metal.Lighter(0.35f), cap, cap, cap])
        .Repeat(2, (s, i) => s.Lathe((0, height * (0.33 + i * 0.33), 0), [(1.66, 0), (1.66, 0.2)], Metal));

    /// <summary>A glasshouse where things rot for the good of others: bins of soil, pipes and a sprouting vat.</summary>
    static Sculpt Factory(int level)
    {
        var factory = new Sculpt()
            .Box((0, 0.12, 0), (14.4, 0.24, 19.4), Paving.Darker(0.06f), round: 0.1)
            .Add(House.Vault(8 + level * 0.6, 1.4 + level * 0.4, 7.6, Glass), (-2, 0.2, 4.6))
            .Repeat(3, (s, i) => s.Add(House.Vault(8.4 + level * 0.6, 1.4 + level * 0.4, 0.4, White), (-2, 0.2, 0.8 + i * 3.8)))
            .Add(House.Door(2, 3, Green, White), (-2, 0.2, 0.5))
            .Add(Bin(), (-4.6, 0.2, -5.4)).Add(Bin(), (-0.4, 0.2, -5.4))
            .Add(Vat(3.4 + level), (4.8, 0.2, -1.6));
        if (level >= 2) factory.Add(Vat(5.6), (4.8, 0.2, 3.2)).Tube([(4.8, 3.5, -1.6), (4.8, 3.5, 3.2)], 0.3, Orange, open: true);
        if (level >= 3) factory.Add(Vat(7.4), (4.8, 0.2, 8)).Tube([(4.8, 4.5, 3.2), (4.8, 4.5, 8)], 0.3, Orange, open: true).Add(Bin(), (4.2, 0.2, -6.6));
        return factory;
    }

    static Sculpt Bin() => new Sculpt()
        .Box((0, 0.6, 0), (3.2, 1.2, 2.4), Wood, round: 0.07)
        .Cap((0, 1.05, 0), (1.45, 0.8, 1.05), humus, (0, 1, 0))
        .Leaf([(0, 1.6, 0), (0.1, 2.3, 0), (0.6, 2.6, -0.1)], 0.45, Leaf).Leaf([(0, 1.6, 0), (-0.1, 2.2, 0), (-0.6, 2.5, 0.1)], 0.45, Leaf);

    static Sculpt Vat(double height) => new Sculpt()
        .Lathe((0, 0, 0), [(1.5, 0), (1.8, 0.6), (1.8, height - 0.8), (1.5, height), (0, height + 0.3)], [Green.Darker(), Green, Green.Darker(), White])
        .Disc((1.82, height * 0.55, 0), 0.6, Yellow, turn: (0, 0, -90));
}
