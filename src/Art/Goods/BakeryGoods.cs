using static Art.GoodsParts;

namespace Art;

/// <summary>The goods of the bakery.</summary>
static class BakeryGoods
{
    public static Model[] CreateModels() =>
    [
        Item("Bread", Bread), Item("CornBread", CornBread), Item("Cookie", Cookies), Item("Pizza", Pizza),
        Item("Banana_Bread", BananaBread),
    ];

    /// <summary>A loaf with round ends and three cuts.</summary>
    static MeshBuilder Bread() => new MeshBuilder()
        .Cap((0, 0, 0), (1.4, 0.95, 0.8), Crust, (0, 1, 0), 90, smoothness: 2)
        .Repeat(3, (s, i) =>
            s.Cap(((i - 1) * 0.66, 0.47 - Math.Abs(i - 1) * 0.1, 0), (0.2, 0.53, 0.56), Dough, (0, 1, 0), 90, turn: (0, -28, 0)))
        .Rotated((8, 0, 0));

    /// <summary>A loaf from a baking tin. Its first slice leans against it.</summary>
    static MeshBuilder Loaf(Color crust, Color crumb) => new MeshBuilder()
        .Box((-0.2, 0.5, 0), (1.9, 1, 1.15), crust, bevel: 0.16).Cap((-0.2, 0.8, 0), (0.98, 0.55, 0.62), crust.Darker(0.07f), (0, 1, 0), 90)
        .Add(new MeshBuilder().Box((0, 0.5, 0), (0.2, 1, 1.15), crust, bevel: 0.06)
            .Cap((0, 0.85, 0), (0.1, 0.45, 0.6), crust, (0, 1, 0), 90)
            .Box((0.05, 0.5, 0), (0.14, 0.84, 0.98), crumb, bevel: 0.03).Cap((0.06, 0.82, 0), (0.07, 0.38, 0.5), crumb, (0, 1, 0), 90),
            (1, 0, 0), turn: (0, 0, 14));

    static MeshBuilder CornBread() => new MeshBuilder()
        .Add(Loaf("F0B030", "FFE680").Dots((-0.2, 0.8, 0), (0.96, 0.53, 0.6), 26, 0.09, "FFE05A", 0.25, 1), (0, 0, -0.2), turn: -38)
        .Add(Harvest.Corn(), (-0.55, 0.02, 1.05), turn: (0, 0, -52), scale: 0.6);

    static MeshBuilder BananaBread() => new MeshBuilder()
        .Add(Loaf("9A5F38", "E9C48A"), (0, 0, -0.2), turn: -38)
        .Repeat(3, (s, i) => s.Add(new MeshBuilder().Cylinder((0, 0, 0), 0.3, 0.13, "FFE9A8")
            .Disc((0, 0.135, 0), 0.11, "D9B56A"), (0.34 - i * 0.46, 1.26 - i % 2 * 0.02, -0.5 + i * 0.36), turn: (14, 0, 0)))
        .Add(Harvest.Banana(), (-0.5, 0.1, 1.05), turn: (0, 0, 62), scale: 0.62);

    static MeshBuilder Cookie(int chips) => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0.8, 0), (0.98, 0.1), (0.9, 0.26), (0.5, 0.34), (0, 0.36)), "DDA058")
        .Repeat(chips, (s, i) =>
            s.Cap(PointOnCircle(i * 2.4, 0.2 + i * 0.065, 0.31 - i * 0.012), (0.14, 0.11, 0.14), Chocolate, (0, 1, 0), 90));

    static MeshBuilder Cookies() => new MeshBuilder()
        .Add(Cookie(0), (0.35, 0, -0.45), turn: 20).Add(Cookie(9), (0.3, 0.32, -0.5), turn: 120)
        .Add(Cookie(9), (-0.3, 0.86, 0.42), turn: (62, 0, 8));

    /// <summary>One slice of pizza.</summary>
    static MeshBuilder Pizza()
    {
        var slice = new MeshBuilder()
            .Extrude((0, 0, 0), [(1, 1.05), (0, 1.2), (-1, 1.05), (0, -1.35)], 0.2, "F0BC68", bevel: 0.05)
            .Extrude((0, 0.16, 0), [(0.92, 0.98), (0, 1.12), (-0.92, 0.98), (0, -1.22)], 0.1, "FFD452", bevel: 0.05)
            .Tube([(1.05, 0.16, 1.02), (0, 0.18, 1.22), (-1.05, 0.16, 1.02)], 0.24, Crust, open: true)
            .ForBothSides((s, side) => s.Ball((side * 1.05, 0.16, 1.02), 0.24, Crust));
        foreach (var (x, z) in (ReadOnlySpan<(double, double)>)[(0.42, 0.58), (-0.38, 0.42), (0.06, -0.28)])
            slice.Cap((x, 0.24, z), (0.27, 0.09, 0.27), "DB3F34", (0, 1, 0), 90, smoothness: 2);
        return new MeshBuilder().Add(slice
            .Blade((0, 0.28, 0.75), 0.4, 0.2, DeepLeaf, (80, 60, 0)).Blade((0.12, 0.28, 0.1), 0.36, 0.18, DeepLeaf, (80, 100, 0))
            .Cap((-0.12, 0.24, 0.12),
                (0.1, 0.08, 0.1), "5B4A5E", (0, 1, 0), 90),
                Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateRotationX(1) * Matrix4x4.CreateRotationZ(0.15f));
    }
}
