namespace Art;

/// <summary>
/// What a car park is laid out with, beside a street along Z: bays, one to a cell, and beds at their ends. The street lies toward +X.
/// </summary>
static class Parking
{
    /// <summary>From the street to the footpath.</summary>
    const double Depth = 7.8;

    static readonly Color asphalt = "B7BDC9", kerb = White.Darker(0.08f);

    public static Model[] Rows => [new("Parking_Bay", Budget.Decoration, Bay), new("Parking_Bed", Budget.Centrepiece, Bed)];

    /// <summary>Lines at both sides, and a sleeper that stops the wheels.</summary>
    static Sculpt Bay() => new Sculpt()
        .Sheet((0.1, 0, 0), (Depth + 0.2, 5), asphalt) // over the street's edge, or the white below shines through the seam
        .Pair((s, side) => s.Sheet((-0.3, 0.01, side * 2.43), (Depth - 1.4, 0.14), White))
        .Box((0.5 - Depth / 2, 0.13, 0), (0.34, 0.3, 2.5), kerb, round: 0.06);

    /// <summary>Bushes, flowers and a sign on a lawn with a kerb.</summary>
    static Sculpt Bed() => new Sculpt()
        .Box((0, 0.11, 0), (Depth, 0.26, 4.9), kerb, round: 0.1)
        .Box((0, 0.16, 0), (Depth - 0.6, 0.24, 4.3), Grass, round: 0.05)
        .Repeat(3, (s, i) => s.Ruffle((i * 2.1 - 2.4, 0.75, i % 2 * 0.9 - 0.5), (1.15 - i * 0.12, 1 + i % 2 * 0.25, 1.1), 7, 0.14,
            i % 2 == 0 ? Leaf : DeepLeaf, (0, 1, 0), 120))
        .Repeat(5, (s, i) => s.Cap((i * 1.2 - 2.7, 0.28, i % 2 * 0.4 - 1.5), (0.24, 0.3, 0.24), i % 2 == 0 ? Pink : Yellow, (0, 1, 0), 90))
        .Lathe((3, 0.2, 0.6), [(0.14, 0), (0.1, 3.6), (0, 3.6)], Iron)
        .Box((3.05, 3.5, 0.6), (0.14, 1.5, 1.5), Blue, round: 0.05)
        .Box((3.14, 3.5, 0.32), (0.06, 1.1, 0.2), White, round: 0)
        .Repeat(2, (s, i) => s.Box((3.14, 3.95 - i * 0.5, 0.6), (0.06, 0.2, 0.5), White, round: 0))
        .Box((3.14, 3.7, 0.85), (0.06, 0.7, 0.2), White, round: 0);
}
