namespace Art;

/// <summary>What lies and grows in enclosures.</summary>
static class Ground
{
    /// <summary>A pool with a soft outline between stones.</summary>
    public static Sculpt Pond(double width, double depth) => new Sculpt()
        .Extrude((0, 0, 0), Blob(width / 2, depth / 2, 16), 0.16, Water, round: 0)
        .Extrude((0.1, 0.16, 0.1), Blob(width * 0.32, depth * 0.3, 10), 0.01, Water.Lighter(0.25f), round: 0)
        .Repeat(7, (s, i) =>
        {
            var (sin, cos) = Math.SinCos(i * Math.Tau / 7 + 0.2);
            var size = 0.85 + i * 5 % 4 * 0.15;
            s.Cap((cos * width * 0.53, 0, sin * depth * 0.53), (size, size * 0.6, size * 0.75), i % 2 == 0 ? Stone : Stone.Darker(0.1f), (0, 1, 0), 90, turn: (0, i * 50, 0));
        });

    /// <summary>A spot of ground in another colour.</summary>
    public static Sculpt Patch(double width, double depth, Color color) => new Sculpt()
        .Panel([.. Blob(width / 2, depth / 2, 10).Reverse().Select(p => (Xyz)(p.X, 0, p.Y))], color);

    /// <summary>A heap of round rocks with a dark way in, looking along +Z.</summary>
    public static Sculpt Cave(Color rock) => new Sculpt()
        .Cap((0, 0, 0), (3.4, 3.6, 2.8), rock, (0, 1, 0))
        .Cap((-2.6, 0, -0.2), (2, 2.2, 2), rock.Darker(0.08f), (0, 1, 0))
        .Cap((2.7, 0, 0.3), (1.7, 1.6, 1.7), rock.Lighter(0.1f), (0, 1, 0))
        .Cap((0, 0, 2.05), (1.5, 2.1, 1), Dark, (0, 1, 0), fine: 2);

    /// <summary>A few blades of grass.</summary>
    public static Sculpt Tuft(Color color) => new Sculpt()
        .Repeat(3, (s, i) =>
        {
            var (sin, cos) = Math.SinCos(i * 2.1);
            s.Leaf([(0, 0, 0), (sin * 0.15, 0.5, cos * 0.15), (sin * 0.5, 0.9, cos * 0.5)], 0.32, color.Lighter(i * 0.06f));
        });

    static Xy[] Blob(double x, double z, int corners) =>
        [.. from i in Enumerable.Range(0, corners) let a = i * Math.Tau / corners let r = 1 + 0.07 * Math.Sin(3 * a + 1) select (Xy)(x * r * Math.Cos(a), z * r * Math.Sin(a))];
}
