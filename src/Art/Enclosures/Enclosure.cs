namespace Art;

/// <summary>
/// Ground, border and inside of a place for animals, its middle in the origin. The camera sees the sides toward +X and +Z.
/// </summary>
/// <param name="Width">Cells along X.</param>
/// <param name="Depth">Cells along Z.</param>
sealed record Enclosure(int Width, int Depth)
{
    const double Cell = 5, Edge = 0.6;

    public Color Ground { get; init; } = Sand;
    public Color Kerb { get; init; } = Stone;
    public Color Posts { get; init; } = DarkWood;
    public Color Rails { get; init; } = Wood;

    /// <summary>Half the width and depth inside the fence.</summary>
    public double Right => Width * Cell / 2 - Edge;
    public double Front => Depth * Cell / 2 - Edge;

    /// <summary>Puts things inside, each at its place.</summary>
    public Action<Sculpt, Enclosure>? Inside { get; init; }

    public Sculpt Build()
    {
        var home = new Sculpt().Box((0, 0.06, 0), (Right * 2, 0.12, Front * 2), Ground, round: 0);
        foreach (var (length, other, turn, cells) in (ReadOnlySpan<(double, double, double, int)>)[(Right, Front, 0, Width), (Front, Right, 90, Depth)])
            home.Add(Side(length, other, cells), (0, 0, 0), turn).Add(Side(length, other, cells), (0, 0, 0), turn + 180);
        Inside?.Invoke(home, this);
        return home;
    }

    /// <summary>A kerb with posts and two rails along X; it brings the post of one corner.</summary>
    Sculpt Side(double length, double outward, int cells) => new Sculpt()
        .Box((0, 0.25, outward), (length * 2, 0.5, 0.7), Kerb, round: 0.12)
        .Tube([(-length, 1.05, outward), (length, 1.05, outward)], 0.13, Rails, open: true)
        .Tube([(-length, 1.6, outward), (length, 1.6, outward)], 0.13, Rails, open: true)
        .Repeat(cells, (s, i) => s
            .Tube([(length * (2.0 * i / cells - 1), 0, outward), (length * (2.0 * i / cells - 1), 1.95, outward)], [0.36, 0.3], Posts, open: true)
            .Cap((length * (2.0 * i / cells - 1), 1.84, outward), (0.44, 0.36, 0.44), Cream, (0, 1, 0), 74));

    /// <summary>The ground of one animal, in which it walks about: a rectangle from one corner to another.</summary>
    public static Action<Sculpt> Room(int number, Xy from, Xy to) => s => s.Mark($"NM{number:00}", (0, 0.14, 0), (-90, 0, 0),
        new Sculpt().Panel([(from.X, 0, to.Y), (to.X, 0, to.Y), (to.X, 0, from.Y), (from.X, 0, from.Y)], White).Lay());
}
