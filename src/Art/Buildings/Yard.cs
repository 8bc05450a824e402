namespace Art;

/// <summary>What stands around houses.</summary>
static class Yard
{
    /// <summary>A parasol over a round table with two stools.</summary>
    public static Sculpt Parasol(Color color, Color other) => new Sculpt()
        .Tube([(0, 0, 0), (0, 3.3, 0)], 0.1, White, open: true)
        .Lathe((0, 2.75, 0), [(2.05, -0.3), (2, 0), (1.2, 0.5), (0, 0.8)], [color.Darker(0.08f), color, other])
        .Lathe((0, 1.05, 0), [(0.95, 0), (0.95, 0.14), (0, 0.14)], Wood)
        .Pair((s, side) => s.Lathe((side * 1.35, 0, -side * 0.6), [(0.3, 0), (0.36, 0.65), (0, 0.65)], DarkWood));

    /// <summary>A box with leaves and two kinds of flowers.</summary>
    public static Sculpt Planter(Color one, Color other) => new Sculpt()
        .Box((0, 0.35, 0), (1.8, 0.7, 0.8), DarkWood, round: 0.07)
        .Cap((0, 0.6, 0), (0.9, 0.5, 0.42), Leaf, (0, 1, 0))
        .Repeat(4, (s, i) => s.Cap((i * 0.42 - 0.63, 0.98 + i % 2 * 0.12, i % 2 * 0.3 - 0.2), (0.2, 0.2, 0.2), i % 2 == 0 ? one : other, (0, 1, 0), 100));

    /// <summary>A full sack, tied at the top.</summary>
    public static Sculpt Sack(Color linen) => new Sculpt()
        .Lathe((0, 0, 0), [(0.6, 0), (0.66, 0.5), (0.2, 1.15), (0.36, 1.42), (0, 1.3)], linen);
}
