namespace Art;

/// <summary>Small things that the game puts beside others: fodder, a sign and a shadow.</summary>
static class Props
{
    static readonly Color hay = "EBC45C";

    public static readonly Model[] Rows =
    [
        new("Hay_Food", Budget.Decoration, Hay),
        new("Check_Board", Budget.Decoration, CheckBoard) { Turn = 90 },
        new("AnimalShadowBlob_Plane", Budget.Decoration, () => new Sculpt().Shade((0, 0.03, 0), 1, Dark.Fade(0.34f))) { Material = new() { Queue = 2500 } },
    ];

    static Sculpt Hay() => new Sculpt()
        .Ruffle((0, 0, 0), (0.8, 0.62, 0.72), 8, 0.12, hay, (0, 1, 0), 90)
        .Repeat(12, (s, i) =>
        {
            var (sin, cos) = Math.SinCos(i * 2.4);
            var r = 0.2 + i * 0.045;
            s.Tube([(cos * r - sin * 0.2, 0.56 - r * 0.42, sin * r + cos * 0.2), (cos * (r + 0.18) + sin * 0.2, 0.62 - r * 0.3, sin * (r + 0.18) - cos * 0.2)], 0.03,
                i % 2 == 0 ? hay.Lighter(0.4f) : hay.Darker(0.15f), open: true);
        });

    /// <summary>An easel with a big green check mark: an order is ready.</summary>
    static Sculpt CheckBoard() => new Sculpt()
        .Pair((s, side) => s.Tube([(side * 0.95, 0, 0.25), (side * 0.7, 3.1, -0.1)], 0.1, DarkWood))
        .Tube([(0, 0, -0.9), (0, 2.7, -0.15)], 0.09, DarkWood)
        .Add(new Sculpt()
            .Box((0, 0, 0), (2.1, 1.9, 0.16), Wood, round: 0.07).Box((0, 0, 0.07), (1.8, 1.6, 0.08), White, round: 0.03)
            .Tube([(0.52, 0.02, 0.16), (0.16, -0.4, 0.16), (-0.52, 0.45, 0.16)], 0.14, Green.Darker(0.08f)), (0, 1.85, 0.12), turn: (-7, 0, 0))
        .Box((0, 0.86, 0.28), (2.1, 0.12, 0.3), DarkWood, round: 0.03)
        .Rest().Lay();
}
