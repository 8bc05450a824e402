namespace Art;

/// <summary>Land that is not yet bought: five forests, the same while they are cleared, and the tablet that sells them.</summary>
static class Forests
{
    const double Side = 25;

    static readonly Color rock = Grey.Lighter(0.15f);

    /// <summary>What stands in a forest besides its trees, and the colours of their needles and leaves.</summary>
    static readonly (Color Needles, Color Leaves, Func<Sculpt> Heart)[] forests =
    [
        (DeepLeaf, DeepLeaf.Lighter(0.1f), () => Pine(DeepLeaf.Lighter(0.06f)).Scaled(1.2)),
        (DeepLeaf, Leaf, Rocks),
        ("4F9384", "EDBE45", Stump),
        (DeepLeaf, Leaf.Lighter(0.1f), Pool),
        ("3C8C72", "F0893A", Mushrooms),
    ];

    public static Model[] Rows =>
    [
        .. forests.SelectMany((forest, i) => (Model[])
        [
            new($"Expansion_Pines{i + 1:00}", Budget.Plot, () => Forest(i, cleared: false)),
            new($"Expansion_Pines{i + 1:00}_Construction", Budget.Plot, () => Forest(i, cleared: true)),
        ]),
        new("Selling_Tablet", Budget.Decoration, Tablet),
    ];

    /// <summary>Trees in the spiral of a sunflower. Where they are cleared, every second one is a stump, and its wood lies in the middle.</summary>
    static Sculpt Forest(int number, bool cleared)
    {
        var (needles, leaves, heart) = forests[number];
        var land = new Sculpt()
            .Shaded(from i in Enumerable.Range(0, 16) let a = i * Math.Tau / 16 select (Xy)(17 * Squared(Math.Cos(a)), 17 * Squared(Math.Sin(a))), 0.45, cleared ? Soil.Fade(0.9f) : DeepLeaf.Darker(0.25f).Fade(0.75f))
            .Add(cleared ? Camp() : heart(), (0, 0, 0), scale: cleared ? 1 : 1.5);
        for (var i = 4; i < 16; i++)
        {
            double angle = i * 2.4 + number, far = Math.Sqrt((i + 0.5) / 16) * Side * 0.46, size = 1.15 + (i * 7 + number * 3) % 5 * 0.12;
            Xyz at = (Squared(Math.Sin(angle)) * far, 0, Squared(Math.Cos(angle)) * far);
            var tree = cleared && i % 2 == 0 ? Felled() : (i + number) % 4 == 0 ? Round(leaves) : Pine(needles.Lighter(i % 3 * 0.05f));
            land.Add(tree, at, turn: i * 50, scale: size);
        }
        return land;

        // A circle that reaches into the corners of its plot.
        static double Squared(double way) => Math.Sign(way) * Math.Pow(Math.Abs(way), 0.6);
    }

    /// <summary>Two skirts of needles: cheap, because hundreds stand in view.</summary>
    static Sculpt Pine(Color needles) => new Sculpt()
        .Cone((0, 0, 0), 0.5, 2.2, Bark)
        .Lathe((0, 0.9, 0), [(1.9, 0), (0, 3)], needles)
        .Lathe((0, 2.6, 0), [(1.4, 0), (0, 2.8)], needles.Lighter(0.1f));

    static Sculpt Round(Color leaves) => new Sculpt()
        .Cone((0, 0, 0), 0.5, 2.8, Bark)
        .Cap((0, 2.6, 0), (1.8, 2, 1.8), leaves, (0, 1, 0), 115);

    static Sculpt Felled() => new Sculpt().Lathe((0, 0, 0), [(0.75, 0), (0.55, 0.7), (0, 0.7)], [Bark, Cream.Darker(0.08f)]);

    /// <summary>Logs in a pile, a yellow digger and a striped barrier.</summary>
    static Sculpt Camp() => new Sculpt()
        .Repeat(3, (s, i) => s.Tube([(-4.4, i == 2 ? 1.5 : 0.55, i == 2 ? 0.8 : i * 1.3 + 0.1), (-0.4, i == 2 ? 1.5 : 0.55, i == 2 ? 0.8 : i * 1.3 + 0.1)], 0.55, Wood))
        .Box((2.5, 0.45, -0.6), (3.4, 0.9, 2.4), Iron, round: 0.1)
        .Box((2.3, 1.4, -0.6), (2.8, 1.1, 2), Yellow, round: 0.1)
        .Box((1.8, 2.5, -0.6), (1.5, 1.3, 1.7), Glass, round: 0.1)
        .Box((1.8, 3.2, -0.6), (1.7, 0.2, 1.9), Yellow, round: 0.05)
        .Tube([(3.3, 1.7, -0.6), (4.6, 3.4, -0.6), (5.7, 1.2, -0.6)], 0.24, Orange, open: true)
        .Box((5.7, 0.75, -0.6), (0.9, 1, 1.4), Iron, round: 0.1);

    static Sculpt Rocks() => new Sculpt()
        .Cap((0.4, 0, 0), (2.4, 2.6, 2), rock, (0, 1, 0))
        .Cap((-1.8, 0, 0.8), (1.5, 1.3, 1.5), rock.Darker(0.12f), (0, 1, 0));

    /// <summary>What is left of a giant, with a young shoot.</summary>
    static Sculpt Stump() => new Sculpt()
        .Lathe((0, 0, 0), [(2.4, 0), (1.6, 1.5), (1.6, 1.8), (0, 1.8)], [Bark, Bark, Cream.Darker(0.1f)])
        .Leaf([(1.4, 1.5, -0.6), (1.9, 2.6, -0.9), (2.7, 2.5, -1.3)], 0.8, Leaf);

    static Sculpt Pool() => new Sculpt()
        .Add(Ground.Patch(6.6, 6, Sand, 14), (0, 0.15, 0))
        .Add(Ground.Patch(5.7, 5.1, Ground.Shore, 14), (0, 0.16, 0))
        .Add(Ground.Patch(5.1, 4.5, Water, 14), (0, 0.17, 0))
        .Cap((-2.6, 0, 0.9), (0.9, 0.8, 0.9), Stone, (0, 1, 0));

    static Sculpt Mushrooms() => new Sculpt().Repeat(2, (s, i) => s
        .Cone((i * 1.7 - 1.7, 0, i % 2 * 1.5), 0.5, 2.2 + i * 0.5, Cream)
        .Cap((i * 1.7 - 1.7, 0.9 + i * 0.35, i % 2 * 1.5), (1.3, 0.95, 1.3), Red, (0, 1, 0), 74));

    /// <summary>A board with a tree and a coin under a small roof, turned to the camera.</summary>
    static Sculpt Tablet() => new Sculpt().Add(new Sculpt()
        .Pair((s, side) => s.Tube([(side * 1.75, 0, 0), (side * 1.75, 3.9, 0)], 0.22, DarkWood, open: true))
        .Box((0, 2.4, 0), (4, 2.2, 0.3), Cream, round: 0.1)
        .Box((0, 1.25, 0), (4.3, 0.3, 0.5), Wood)
        .Roof((0, 3.75, -0.1), (4.9, 0.9), 0.7, 4.3, Red)
        .Lathe((0.95, 2.45, 0.12), [(0.85, 0), (0.85, 0.2), (0.58, 0.14), (0, 0.14)], [Gold, Gold, Yellow], turn: (90, 0, 0))
        .Panel([(-1.15, 1.5, 0.17), (-0.75, 1.5, 0.17), (-0.75, 2.1, 0.17), (-1.15, 2.1, 0.17)], Bark)
        .Panel([(-1.8, 1.95, 0.18), (-0.1, 1.95, 0.18), (-0.95, 3.35, 0.18)], DeepLeaf), (0, 0, 0), turn: 135);
}
