namespace Art;

/// <summary>Where milk and grain become something else.</summary>
static partial class Shops
{
    static readonly Color patch = "5A4A52", cheese = "FFCB4F", grain = "EBC06A";

    /// <summary>A white hall with a vaulted roof in a cow's coat, and a milk bottle as tall as the house.</summary>
    static Sculpt Dairy() => new Sculpt()
        .Box((0, 0.12, 0), (14.4, 0.24, 19.4), Paving.Darker(0.06f), round: 0.1)
        .Add(House.Vault(11.2, 3.4, 12, White), (-1, 0.2, 3.6))
        .Add(House.Vault(11.9, 3.4, 0.7, Blue), (-1, 0.2, -2.3)).Add(House.Vault(11.9, 3.4, 0.7, Blue), (-1, 0.2, 9.5))
        .Add(House.Vault(10.4, 3, 0.2, White), (-1, 0.2, -2.7))
        .Repeat(5, (s, i) => CowPatch(s, i))
        .Add(House.Door(2.4, 3.4, Blue, White), (1.9, 0.2, -2.8))
        .Add(House.Window(3, 1.8, Blue), (-3.2, 1.9, -2.8))
        .Add(House.Window(3, 1.8, Blue), (4.6, 2, 2), House.East)
        .Add(House.Window(3, 1.8, Blue), (4.6, 2, 6.6), House.East)
        .Add(Bottle(), (5.2, 0.24, -5.2))
        .Add(CheeseCounter(), (-2.6, 0.2, -5.4))
        .Mark("Keeper", (-2.6, 0.24, -4.2), (0, 180, 0))
        .Add(Churn(), (-6.1, 0.24, -1.6)).Add(Churn(), (-6, 0.24, -3.2));

    static void CowPatch(Sculpt roof, int i)
    {
        var (turn, z, size) = i switch { 0 => (38, -0.5, 1.9), 1 => (12, 3.2, 2.4), 2 => (58, 5.2, 1.7), 3 => (26, 8, 1.8), _ => (-18, 0.6, 1.7) };
        var (x, y) = (Math.Sin(turn * Math.PI / 180), Math.Cos(turn * Math.PI / 180));
        roof.Cap((-1 + x * 5.5, 3.6 + y * 5.5, z), (size, 0.42, size * 0.8), patch, (0, 1, 0), turn: (0, 0, -turn));
    }

    static Sculpt Bottle() => new Sculpt()
        .Lathe((0, 0, 0), [(1.5, 0), (1.7, 0.4), (1.7, 4.4), (0.85, 6.4), (0.85, 7.5)], [White, White, White, White])
        .Lathe((0, 7.3, 0), [(1.05, 0), (1.05, 0.75), (0.8, 0.95), (0, 0.95)], Blue)
        .Lathe((0, 1.5, 0), [(1.74, 0), (1.74, 1.8)], Blue.Lighter(0.2f));

    static Sculpt Churn() => new Sculpt()
        .Lathe((0, 0, 0), [(0.62, 0), (0.66, 1.1), (0.4, 1.5), (0.46, 1.85), (0, 1.9)], Metal.Lighter(0.2f));

    static Sculpt CheeseCounter() => new Sculpt()
        .Box((0, 0.6, 0), (5, 1.2, 0.9), Blue.Lighter(0.25f), round: 0.08)
        .Box((0, 1.24, 0), (5.4, 0.2, 1.3), White, round: 0.08)
        .Drum((-1.5, 1.34, 0), 0.56, 0.46, cheese).Drum((-0.3, 1.34, 0.1), 0.46, 0.4, Red)
        .Repeat(3, (s, i) => s.Lathe((0.8 + i * 0.6, 1.34, 0), [(0.2, 0), (0.2, 0.5), (0.1, 0.72), (0, 0.74)], White));

    /// <summary>A windmill whose sails turn, with sacks of grain at its foot.</summary>
    static Sculpt FeedMill() => new Sculpt()
        .Joint("Sails", (-1.2, 8.1, -0.9))
        .Box((0, 0.12, 0), (14.4, 0.24, 19.4), Paving.Darker(0.06f), round: 0.1)
        .Lathe((-1.2, 0.2, 3.6), [(5, 0), (4.9, 1.2), (4.6, 1.2), (3.3, 8)], [Stone, Stone, Wall])
        .Lathe((-1.2, 8.1, 3.6), [(4, 0), (3.9, 0.5), (2.5, 2.2), (0, 3.3)], [DarkWood, Orange, Orange.Darker(0.06f)])
        .Tube([(-1.2, 8.1, 1), (-1.2, 8.1, -0.9)], 0.4, DarkWood)
        .Ball((-1.2, 8.1, -1.1), 0.6, Yellow, "Sails")
        .Repeat(4, (s, i) => s.Add(Sail(), Matrix4x4.CreateRotationZ(i * MathF.PI / 2 + 0.5f) * Matrix4x4.CreateTranslation(-1.2f, 8.1f, -1f), "Sails"))
        .Add(House.Door(2.2, 3.2, DarkWood, White), (-1.2, 0.2, -1.15))
        .Add(House.Window(1.6, 1.6, White), (3.1, 3.6, 3.6), House.East)
        .Add(Trough(), (2.8, 0.2, -5.8))
        .Mark("Keeper", (2.8, 0.24, -4.6), (0, 180, 0))
        .Add(Yard.Sack(grain), (5.5, 0.2, 0)).Add(Yard.Sack(grain.Lighter()), (6, 0.2, 1.5)).Add(Yard.Sack(grain), (4.6, 0.2, 1.2))
        .Add(HayBale(), (-5, 0.2, -5.6));

    static Sculpt Sail() => new Sculpt()
        .Box((0, 2.7, 0), (0.24, 5.2, 0.2), DarkWood, round: 0)
        .Box((0.65, 3.3, 0), (1.15, 3.6, 0.1), Cream, round: 0)
        .Box((0.65, 3.3, -0.04), (1.15, 0.16, 0.1), Red, round: 0);

    static Sculpt Trough() => new Sculpt()
        .Box((0, 0.65, 0), (5, 1.1, 1.3), Wood, round: 0.08)
        .Repeat(3, (s, i) => s.Cap((i * 1.55 - 1.55, 1.1, 0), (0.75, 0.55, 0.55), i == 0 ? grain : i == 1 ? Orange : Leaf, (0, 1, 0)));

    public static Sculpt HayBale() => new Sculpt()
        .Tube([(-1, 0.95, 0), (1, 0.95, 0)], 0.95, grain)
        .Pair((s, side) => s.Tube([(side * 0.45 - 0.09, 0.95, 0), (side * 0.45 + 0.09, 0.95, 0)], 0.99, DarkWood, open: true));
}
