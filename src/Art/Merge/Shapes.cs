using static Art.Ware;

namespace Art;

/// <summary>What merge pieces are made of again and again.</summary>
static class Shapes
{
    /// <summary>Eyes, cheeks and a smile: a thing that is glad to be one.</summary>
    public static Sculpt Smiling(this Sculpt s, double y, double z, double size) => s.Add(Chickens.Face(size * 2.3, y, z, size), (0, 0, 0))
        .Tube([(size * 0.8, y - size, z + size * 0.3), (0, y - size * 1.6, z + size * 0.45), (size * -0.8, y - size, z + size * 0.3)], size * 0.22, Dark);

    /// <summary>An outline of (x, y), as thick as told, that looks along +Z.</summary>
    public static Sculpt Cut(IReadOnlyList<Xy> outline, double thick, Color color, double round = 0.05) =>
        new Sculpt().Extrude((0, 0, 0), [.. outline.Select(p => (Xy)(p.X, -p.Y))], thick, color, round: round, turn: (90, 0, 0));

    /// <summary>A plate with a rim of its own colour.</summary>
    public static Sculpt Plate(double radius, Color rim) => new Sculpt()
        .Lathe((0, 0, 0), [(radius * 0.5, 0), (radius * 0.8, 0.06), (radius * 0.94, 0.16), (radius, 0.21), (radius * 0.98, 0.27), (radius * 0.72, 0.14), (0, 0.12)], [White, White, rim, rim, White, White]);

    /// <summary>So many things, heaped on a round place.</summary>
    public static Sculpt Heap(int count, double radius, Func<int, Sculpt> thing) => new Sculpt().Repeat(count, (s, i) =>
    {
        var up = (i + 0.3) / count;
        s.Add(thing(i), Around(i * 2.4 + 1.2, Math.Sqrt(1 - up) * radius, up * radius * 0.7), turn: (0, i * 70, i % 3 * 14 - 14));
    });

    /// <summary>A wheel with spokes that looks along +Z, its hub at the origin.</summary>
    public static Sculpt Wheel(double radius, Color rim, Color hub) => new Sculpt()
        .Lathe((0, 0, 0), [(radius * 0.78, -0.08), (radius, -0.08), (radius, 0.08), (radius * 0.78, 0.08), (radius * 0.78, -0.08)], rim, turn: (90, 0, 0))
        .Repeat(3, (s, i) => s.Box((0, 0, 0), (radius * 1.7, radius * 0.15, 0.08), rim.Lighter(0.2f), round: 0, turn: (0, 0, i * 60 + 30)))
        .Cap((0, 0, 0.02), (radius * 0.26, radius * 0.26, 0.16), hub, (0, 0, 1));

    /// <summary>A flash of lightning that looks along +Z, around the origin.</summary>
    public static Sculpt Bolt(double size, Color color) =>
        Cut(Plump([.. ((Xy[])[(0.42, 1.2), (-0.78, -0.2), (-0.08, -0.2), (-0.42, -1.2), (0.8, 0.24), (0.1, 0.24)]).Select(p => (Xy)(p.X * size, p.Y * size))], 0.16), size * 0.4, color, round: size * 0.1);
}
