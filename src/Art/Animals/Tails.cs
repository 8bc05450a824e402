namespace Art;

/// <summary>Tails, each growing from its own origin to the back.</summary>
static class Tails
{
    /// <summary>A thin tail with a tuft, as lions and cows have.</summary>
    public static Sculpt Tufted(double length, Color coat, Color tuft) => new Sculpt()
        .Tube([(0, -0.12, 0.1), (0, length * 0.15, -length * 0.22), (0, length * 0.5, -length * 0.42), (0, length * 0.9, -length * 0.42)], [0.12, 0.09, 0.07, 0.06], coat, open: true)
        .Ball((0, length * 0.95, -length * 0.42), (0.13, 0.2, 0.13), tuft, turn: (15, 0, 0));

    /// <summary>A full, soft tail that ends in another colour.</summary>
    public static Sculpt Bushy(double length, double width, Color coat, Color tip) => new Sculpt()
        .Loft([(0, 0, 0.05), (0, length * 0.05, -length * 0.35), (0, length * 0.2, -length * 0.7), (0, length * 0.4, -length)],
            [(width * 0.3, width * 0.3), (width * 0.9, width * 0.9), (width, width), (0, 0)], [coat, coat, tip], open: true);
}
