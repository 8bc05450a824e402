using static Art.GoodsParts;

namespace Art;

/// <summary>Products of the farm animals, their feed, and the goods of the dairy.</summary>
static class FarmGoods
{
    static readonly Color pig = "F7A6B4";
    static readonly Color butter = "FFD95A";
    static readonly Color cheese = "FFC23D";
    static readonly Color straw = "E2B045";

    public static Model[] CreateModels() =>
    [
        Item("Milk", Milk), Item("Bucket", Pail), Item("Egg", Eggs), Item("Bacon", Bacon), Item("Wool", Wool),
        Item("Feed_Cow", () => Feed(Blue, CowFace())), Item("Feed_Chicken", () => Feed(Yellow, ChickenFace())),
        Item("Feed_Pig", () => Feed("9AD06A", PigFace())), Item("Feed_Sheep", () => Feed(Purple, SheepFace())),
        Item("Butter", Butter), Item("Cheese", Cheese), Item("Cream", Cream),
        Item("YogurtOrange", () => Yogurt(Orange, "FFD9A0").Add(Slice(Orange, "FFB95E", 0.42), (-0.3, 1.72, 0), turn: (-25, -10, 10))
            .Add(Slice(Orange, "FFB95E", 0.34), (0.4, 1.62, 0.15), turn: (-40, 14, 0))),
        Item("YogurtBerry", () => Yogurt("7E55AE", "D9B8EE").Add(Harvest.Blackberry(), (0, 1.28, 0.05), scale: 0.5)),
    ];

    /// <summary>A full glass bottle with a blue cap and a white drop on its label.</summary>
    static MeshBuilder Milk() => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0.5, 0), (0.66, 0.08), (0.68, 0.4), (0.68, 1), (0.6, 1.4), (0.36, 1.72), (0.3, 2)), White)
        .Lathe((0, 0.3, 0), [(0.69, 0), (0.7, 0.02), (0.7, 0.66), (0.69, 0.68)], Blue.Lighter(0.25f))
        .Lathe((0, 1.95, 0), [(0.36, 0), (0.38, 0.04), (0.38, 0.22), (0.32, 0.3), (0, 0.3)], Blue)
        .Add(DropMark(), (0, 0.56, 0.66), scale: 0.2);

    /// <summary>A bucket of fresh milk with foam.</summary>
    static MeshBuilder Pail() => new MeshBuilder()
        .Lathe((0, 0, 0), [(0.78, 0), (0.84, 0.06), (1.08, 1.4), (1.18, 1.44), (1.16, 1.56), (1, 1.56), (0.98, 1.36)],
            [Metal, Metal, Metal.Lighter(0.3f), Metal, Metal.Lighter(0.4f), Metal.Darker(0.2f)])
        .Lathe((0, 0.5, 0), [(0.91, 0), (0.96, 0.04), (1, 0.3), (0.96, 0.34)], Blue).Disc((0, 1.4, 0), 1, White)
        .Repeat(6, (s, i) =>
            s.Cap(PointOnCircle(i * 2.4, 0.28 + i * 0.08, 1.38), (0.3, 0.2, 0.3), i % 2 == 0 ? White : Palette.Cream, (0, 1, 0)))
        .Tube([(-1.13, 1.46, 0), (-1.1, 2.2, 0.1), (0, 2.7, 0.14), (1.1, 2.2, 0.1), (1.13, 1.46, 0)], 0.06, Iron, open: true)
        .Tube([(-0.3, 2.66, 0.14), (0.3, 2.66, 0.14)], 0.12, Wood);

    /// <summary>Three eggs in a nest.</summary>
    static MeshBuilder Eggs() => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0.7, 0), (1.12, 0.18), (1.2, 0.42), (1, 0.6), (0.75, 0.42), (0, 0.3)),
            [straw, straw.Lighter(0.2f), straw.Darker(0.1f)])
        .Repeat(9, (s, i) =>
            s.Tube([PointOnCircle(i * 0.7, 1.05, 0.3), PointOnCircle(i * 0.7 + 0.4, 1.2, 0.5 + i % 3 * 0.1)], 0.035,
                straw.Lighter(0.3f), open: true))
        .Add(Egg(White), (0.42, 0.45, 0.05), turn: (0, 0, -10)).Add(Egg("F2C49B"), (-0.42, 0.42, 0), turn: (0, 0, 14))
        .Add(Egg(Palette.Cream), (0, 0.32, 0.42), turn: (-12, 0, 0), scale: 0.92);

    static MeshBuilder Egg(Color shell) => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0, 0), (0.3, 0.07), (0.46, 0.4), (0.34, 0.85), (0.15, 1.03), (0, 1.06)), shell);

    /// <summary>Two wavy slices.</summary>
    public static MeshBuilder Bacon() => new MeshBuilder()
        .Add(Rasher(), (0.42, 0, 0), turn: (0, 0, -10)).Add(Rasher(), (-0.42, 0.05, 0.1), turn: (0, 0, -10));

    /// <summary>A single wavy slice of bacon.</summary>
    public static MeshBuilder Rasher()
    {
        Xyz[] GetWavyPath(double x) =>
            [.. Enumerable.Range(0, 9).Select(i => (Xyz)(x + 0.05 * Math.Sin(i * 1.4), i * 0.27, 0.1 * Math.Cos(i * 1.57)))];
        var rasher = new MeshBuilder();
        foreach (var (x, half, color) in (ReadOnlySpan<(double, double, Color)>)[(-0.27, 0.09, "D9503F"), (-0.12, 0.08, "FFD9C2"),
            (0.04, 0.1, "D9503F"), (0.18, 0.06, "FFD9C2"), (0.29, 0.07, "C94436")])
            rasher.Loft(GetWavyPath(x), [(half, 0.06)], [color]);
        return rasher;
    }

    /// <summary>A ball of yarn with two needles.</summary>
    static MeshBuilder Wool()
    {
        Color yarn = "F4E3CC";
        var ball = new MeshBuilder().Ball((0, 0.9, 0), 0.88, yarn.Darker(0.12f));
        foreach (var (turn, shade) in (ReadOnlySpan<(Xyz, float)>)[((60, 0, 25), 0), ((78, 70, -20), 0.3f)])
            ball.Repeat(5, (s, i) =>
            {
                var (h, r) = ((i - 2) * 0.17, Math.Sqrt(0.9 * 0.9 - Math.Pow((i - 2) * 0.17, 2)));
                s.Add(new MeshBuilder()
                    .Lathe((0, h, 0), [(r - 0.02, -0.08), (r + 0.045, 0), (r - 0.02, 0.08)], i % 2 == 0 ? yarn : yarn.Lighter(0.35f)),
                    (0, 0.9, 0), turn);
            });
        return ball
            .ForBothSides((s, side) =>
                s.Tube([(side * 0.2, 1.2, -0.3), (side * 1.05, 2.25, -0.5)], 0.05, Red).Ball((side * 1.05, 2.25, -0.5), 0.12, Red))
            .Tube([(-0.35, 0.2, 0.4), (-1, 0.06, 0.8), (-1.45, 0.06, 0.5)], 0.06, yarn);
    }

    /// <summary>A sack of feed with the face of the animal that eats it.</summary>
    static MeshBuilder Feed(Color cloth, MeshBuilder face) => new MeshBuilder()
        .Add(Sack(cloth, White).Add(face, (0, 0.76, 0.9), turn: (-6, 0, 0), scale: 1.15), (0, 0, 0), turn: 16);

    /// <param name="eyeOffset">Half the distance between the eyes.</param>
    static MeshBuilder AddEyes(MeshBuilder face, double eyeOffset, double y, double z) => face
        .ForBothSides((s, side) => s.Cap((side * eyeOffset, y, z), (0.075, 0.1, 0.06), Dark, (0, 0, 1), 80, smoothness: 2)
            .Cap((side * eyeOffset + 0.03, y + 0.04, z + 0.045), (0.03, 0.03, 0.03), White, (0, 0, 1), 74));

    static MeshBuilder CowFace() => AddEyes(new MeshBuilder()
        .Ball((0, 0.1, 0), (0.48, 0.48, 0.32), White).Cap((0.03, 0.12, 0), (0.475, 0.485, 0.33), Bark, (0.7, 0.45, 0.6), 48)
        .Ball((0, -0.22, 0.14), (0.4, 0.25, 0.27), pig).ForBothSides((s, side) => s
            .Cap((side * 0.15, -0.2, 0.38), (0.05, 0.07, 0.05), Bark, (0, 0, 1), 80)
            .Ball((side * 0.56, 0.22, -0.02), (0.2, 0.12, 0.08), side > 0 ? Bark : White, turn: (0, 0, side * -12))
            .Tube([(side * 0.22, 0.5, 0), (side * 0.34, 0.68, 0.02), (side * 0.28, 0.82, 0.04)], [0.09, 0.07, 0.03], Palette.Cream)),
            0.19, 0.16, 0.29);

    static MeshBuilder ChickenFace() => AddEyes(new MeshBuilder()
        .Ball((0, 0, 0), (0.5, 0.54, 0.34), White)
        .Repeat(3, (s, i) => s.Ball(((i - 1) * 0.17, 0.6 - Math.Abs(i - 1) * 0.07, 0.03), (0.12, 0.17, 0.1), Red))
        .Lathe((0, 0, 0.26), [(0.15, 0), (0, 0.32)], Orange, turn: (90, 0, 0))
        .Ball((0, -0.27, 0.34), (0.09, 0.15, 0.07), Red), 0.22, 0.12, 0.3);

    static MeshBuilder PigFace() => AddEyes(new MeshBuilder()
        .Ball((0, 0, 0), (0.56, 0.5, 0.34), pig)
        .Cylinder((0, -0.09, 0.28), 0.23, 0.14, pig.Darker(0.12f), turn: (90, 0, 0))
        .ForBothSides((s, side) => s.Cap((side * 0.085, -0.09, 0.42), (0.045, 0.075, 0.03), Bark, (0, 0, 1), 80)
            .Ball((side * 0.4, 0.46, 0), (0.19, 0.2, 0.09), pig.Darker(0.08f), turn: (0, 0, side * -35))), 0.27, 0.13, 0.29);

    static MeshBuilder SheepFace() => AddEyes(new MeshBuilder()
        .Ruffle((0, 0.08, -0.05), (0.66, 0.62, 0.3), 9, 0.16, White, (0, 0, 1))
        .Ball((0, -0.06, 0.12), (0.34, 0.42, 0.26), "6B5560").Ruffle((0, 0.36, 0.12), (0.32, 0.2, 0.25), 6, 0.15, White, (0, 0, 1))
        .ForBothSides((s, side) => s.Ball((side * 0.5, 0.02, 0.16), (0.2, 0.1, 0.08), "6B5560", turn: (0, 0, side * -18))
            .Cap((side * 0.14, -0.02, 0.34), (0.1, 0.12, 0.05), White, (0, 0, 1), 85, smoothness: 2)), 0.13, -0.03, 0.36);

    /// <summary>A piece on a dish, with two slices cut off.</summary>
    static MeshBuilder Butter() => new MeshBuilder()
        .Box((0, 0.1, 0), (2.7, 0.14, 1.6), Blue.Lighter(0.2f), bevel: 0.06).Box((0, 0.17, 0), (2.4, 0.06, 1.3), White, bevel: 0.02)
        .Box((0.32, 0.6, -0.05), (1.4, 0.82, 0.95), butter, bevel: 0.09)
        .Box((-0.62, 0.58, -0.02), (0.17, 0.8, 0.93), butter.Lighter(0.3f), bevel: 0.05, turn: (0, 0, 14))
        .Box((-0.92, 0.3, 0.02), (0.17, 0.8, 0.93), butter.Lighter(0.3f), bevel: 0.05, turn: (0, 0, 76));

    /// <summary>A wedge of cheese with holes.</summary>
    static MeshBuilder Cheese()
    {
        var wedge = new MeshBuilder()
            .Extrude((0, 0, 0), [(1.25, 0.6), (-1.25, 0.6), (-1.1, -0.2), (-0.3, -0.95), (0.35, -0.95)], 1.15, cheese, bevel: 0.06)
            .Extrude((0, 1.13, 0), [(1.24, 0.59), (-1.24, 0.59), (-1.09, -0.19), (-0.3, -0.94), (0.34, -0.94)], 0.06,
                cheese.Lighter(0.4f), bevel: 0.03);
        foreach (var (x, y, r) in (ReadOnlySpan<(double, double, double)>)[(0.8, 0.75, 0.2), (0.2, 0.36, 0.26), (-0.36, 0.82, 0.17),
            (-0.86, 0.42, 0.22), (0.86, 0.25, 0.11)])
            wedge.Cap((x, y, 0.59), (r, r, 0.02), cheese.Darker(0.25f), (0, 0, 1), 90, smoothness: 2)
                .Cap((x, y - r * 0.12, 0.6), (r * 0.8, r * 0.8, 0.02), cheese.Darker(0.12f), (0, 0, 1), 90, smoothness: 2);
        return new MeshBuilder().Add(wedge, (0, 0, 0), turn: 14);
    }

    /// <summary>Whipped cream in a bowl, with a whisk.</summary>
    static MeshBuilder Cream() => new MeshBuilder()
        .Add(Bowl(Blue, White), (0, 0, 0)).Disc((0, 0.86, 0), 0.98, Palette.Cream)
        .Add(Swirl(Palette.Cream, 0.92), (0, 0.76, 0))
        .Add(new MeshBuilder().Tube([(0, 1.1, 0), (0, 2, 0)], [0.08, 0.12], Red)
            .Repeat(3, (s, i) => s.Add(new MeshBuilder()
                .Tube([(0, 1.1, 0), (0.26, 0.6, 0), (0.2, 0.15, 0), (0, 0, 0), (-0.2, 0.15, 0), (-0.26, 0.6, 0), (0, 1.1, 0)], 0.035, Metal,
                    open: true), (0, 0, 0),
                    turn: i * 60)), (-0.5, 0.95, 0.1), turn: (0, 0, 36));

    static MeshBuilder Yogurt(Color band, Color inside) => new MeshBuilder()
        .Lathe((0, 0, 0), [(0.6, 0), (0.64, 0.25), (0.78, 1.05), (0.82, 1.3), (0.92, 1.3), (0.92, 1.4), (0.8, 1.4)],
            [White, band, White, White, White, White])
        .Cap((0, 1.3, 0), (0.82, 0.22, 0.82), inside, (0, 1, 0), 90)
        .Tube([(0.45, 1.3, -0.3), (0.95, 2.35, -0.5)], [0.06, 0.08], Metal);
}
