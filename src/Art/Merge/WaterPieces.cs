using static Art.GoodsParts;

namespace Art;

/// <summary>Water, from a drop to a fountain.</summary>
static class WaterPieces
{
    static readonly Color water = "4FBCF0";
    static readonly Color lightWater = "A9E4FB";
    static readonly Color darkWater = "2F8FD8";
    static readonly Color red = "F0604F";

    /// <summary>The models of all levels, from the lowest.</summary>
    public static Model[] CreateModels() =>
        PieceParts.CreateFamily("Water", Drop, Glass, Bottle, Bucket, WateringCan, WaterCooler, Cask, Fountain);

    static MeshBuilder Drop() => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0, 0), (0.62, 0.12), (1.02, 0.82), (0.72, 1.6), (0.26, 2.3), (0, 2.72)), water).RoundFace(1.1, 0.95, 0.15)
        .Cap((-0.5, 1.5, 0.46), (0.12, 0.26, 0.1), White, (-0.5, 0, 1));

    static MeshBuilder Glass() => new MeshBuilder()
        .Lathe((0, 0, 0), [(0.78, 0), (0.84, 0.2), (1.06, 1.75), (1.14, 2.2), (1.04, 2.2), (1, 1.8)],
            [lightWater, water, lightWater, White, lightWater])
        .Disc((0, 1.78, 0), 1.02, lightWater.Lighter(0.4f))
        .Repeat(2, (s, i) => s.Box((0.35 - i * 0.7, 1.85 + i * 0.08, 0.2 - i * 0.3), (0.56, 0.56, 0.56), White, bevel: 0.12,
            turn: (20, 30 + i * 30, 20 - i * 30))).Straw((0.1, 1.7, -0.3), red).Cap((0.5, 1, 0.8), (0.1, 0.5, 0.08), White, (0.5, 0, 1));

    static MeshBuilder Bottle() => new MeshBuilder().Add(new MeshBuilder()
        .Lathe((0, 0, 0),
            Smooth((0.62, 0), (0.8, 0.14), (0.74, 0.5), (0.8, 0.9), (0.74, 1.25), (0.8, 1.7), (0.36, 2.25), (0.34, 2.5)), lightWater)
        .Lathe((0, 0.72, 0), [(0.8, 0), (0.84, 0.04), (0.84, 0.72), (0.8, 0.76)], darkWater)
        .Add(DropMark(), (0, 1.02, 0.82), scale: 0.24)
        .Lathe((0, 2.42, 0), [(0.42, 0), (0.44, 0.34), (0, 0.34)], red), (0, 0, 0), turn: (0, 0, -14));

    static MeshBuilder Bucket() => new MeshBuilder()
        .Lathe((0, 0, 0), [(0.9, 0), (0.95, 0.06), (1.3, 1.7), (1.42, 1.74), (1.4, 1.86), (1.22, 1.86), (1.2, 1.6)],
            [red, red, red.Lighter(0.2f), White, White, red.Darker(0.2f)])
        .Cap((0, 1.62, 0), (1.22, 0.28, 1.22), water, (0, 1, 0)).Cap((0.3, 1.78, 0.3), (0.4, 0.14, 0.2), White, (0, 1, 0))
        .Ball((0.8, 0.9, 0.85), (0.2, 0.36, 0.16), water).Ball((0.86, 1.6, 0.98), (0.3, 0.22, 0.2), water)
        .Tube([(-1.36, 1.72, 0), (-1.3, 2.6, 0.1), (0, 3.15, 0.15), (1.3, 2.6, 0.1), (1.36, 1.72, 0)], 0.07, Metal, open: true)
        .Tube([(-0.36, 3.1, 0.15), (0.36, 3.1, 0.15)], 0.14, White);

    static MeshBuilder WateringCan() => new MeshBuilder().Add(new MeshBuilder()
        .Lathe((0, 0, 0), [(1, 0), (1.06, 0.1), (0.98, 1.5), (0.9, 1.6), (0.6, 1.6)],
            [darkWater, darkWater, darkWater, darkWater.Lighter(0.3f)])
        .Disc((0, 1.56, 0), 0.85, water)
        .Tube([(-0.85, 0.4, 0), (-1.5, 0.9, 0), (-2, 2, 0)], [0.26, 0.18, 0.15], darkWater)
        .Lathe((-2.02, 1.98, 0), [(0.14, 0), (0.46, 0.3), (0, 0.38)], red, turn: (0, 0, 30))
        .Tube([(-0.4, 1.55, 0), (-0.1, 2.3, 0), (0.9, 2.2, 0), (1.45, 1.3, 0), (1, 0.5, 0)], 0.13, red)
        .Repeat(3, (s, i) => s.Ball((-2.5 - i * 0.1, 1.85 - i * 0.55, 0.1), (0.13, 0.22, 0.13), water))
        .Add(DropMark(), (0, 0.72, 1), scale: 0.3), (0, 0, 0), turn: (0, -14, 0));

    /// <summary>A water dispenser: a large bottle upside down on a stand with two taps.</summary>
    static MeshBuilder WaterCooler() => new MeshBuilder().Add(new MeshBuilder()
        .Box((0, 0.85, 0), (1.6, 1.7, 1.4), White, bevel: 0.16).Box((0, 1.05, 0.66), (1.2, 0.66, 0.12), Grey.Lighter(0.3f), bevel: 0.06)
        .ForBothSides((s, side) => s.Box((side * 0.3, 1.18, 0.82), (0.24, 0.22, 0.3), side > 0 ? red : darkWater, bevel: 0.05))
        .Box((0, 0.68, 0.86), (1, 0.12, 0.5), Grey, bevel: 0.04)
        .Lathe((0, 1.66, 0), Smooth((0.36, 0), (0.5, 0.12), (0.82, 0.4), (0.78, 0.7), (0.84, 1), (0.78, 1.3), (0.8, 1.62), (0.6, 1.76),
            (0, 1.78)), water).Repeat(3, (s, i) => s.Cap((0.3 - i * 0.25, 2.2 + i * 0.34, 0.74), (0.1, 0.1, 0.08), White, (0, 0, 1))),
        (0, 0, 0), turn: (0, -16, 0));

    static MeshBuilder Cask() => new MeshBuilder().Add(new MeshBuilder()
        .Add(new MeshBuilder()
            .Lathe((0, -1.5, 0), [(0, 0), (0.95, 0), (1.12, 0.5), (1.22, 1.1), (1.22, 1.9), (1.12, 2.5), (0.95, 3), (0.86, 3),
            (0.84, 2.9), (0, 2.9)],
                [darkWater, darkWater, Gold, darkWater.Lighter(0.14f), darkWater, Gold, darkWater, darkWater, lightWater]),
                (0, 1.6, 0), turn: (90, 0, 0))
        .Tube([(0, 0.95, 1.35), (0, 0.95, 1.85), (0, 0.7, 1.95)], 0.14, Gold).Box((0, 1.24, 1.7), (0.5, 0.12, 0.14), Gold)
        .Ball((0, 0.32, 1.98), (0.13, 0.2, 0.13), water)
        .ForBothSides((s, side) => s.Box((0, 0.25, side * 0.85), (2.2, 0.5, 0.3), Wood, bevel: 0.08)), (0, 0, 0), turn: (0, -34, 0));

    /// <summary>Two basins with a golden drop on top.</summary>
    static MeshBuilder Fountain() => new MeshBuilder()
        .Lathe((0, 0, 0), [(1.7, 0), (1.8, 0.1), (1.8, 0.6), (1.9, 0.66), (1.86, 0.8), (1.6, 0.8), (1.58, 0.6)],
            [White, White, Stone, White, White]).Disc((0, 0.66, 0), 1.62, water)
        .Lathe((0, 0.6, 0), [(0.4, 0), (0.26, 0.3), (0.26, 1), (0.9, 1.3), (1, 1.5), (0.86, 1.5), (0.8, 1.4)],
            [White, White, Stone, White, White]).Disc((0, 2.02, 0), 0.86, water)
        .Repeat(9, (s, i) =>
            s.Tube([PointOnCircle(i * 0.7, 0.8, 2.04), PointOnCircle(i * 0.7, 1.16, 1.9), PointOnCircle(i * 0.7, 1.3, 0.7)],
            [0.12, 0.14, 0.1],
            i % 2 == 0 ? lightWater : water))
        .Lathe((0, 2, 0), Smooth((0, 0), (0.36, 0.1), (0.56, 0.46), (0.4, 0.9), (0.15, 1.28), (0, 1.5)), Gold);
}
