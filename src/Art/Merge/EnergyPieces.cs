using static Art.PieceParts;
using static Art.GoodsParts;

namespace Art;

/// <summary>Energy for the merge board: a lightning bolt, a jar and a thundercloud.</summary>
static class EnergyPieces
{
    static readonly Color bolt = "FFD03A";
    static readonly Color cloud = "8FB4EE";

    /// <summary>The models of all levels, from the lowest.</summary>
    public static Model[] CreateModels() => CreateFamily("Energy", SmilingBolt, EnergyJar, ThunderCloud);

    /// <summary>A smiling lightning bolt with sparks around it.</summary>
    static MeshBuilder SmilingBolt() => LightningBolt(1.5, bolt).RoundFace(0.02, 0.56, 0.14).ForBothSides((s, side) =>
        s.Ball((side * 1.35, side * 0.75, 0.2), (0.16, 0.16, 0.1), bolt).Ball((side * 1.2, side * 1.3, 0.2), (0.1, 0.1, 0.08), White))
        .Rotated((0, 0, 8));

    static MeshBuilder EnergyJar() => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0.8, 0), (1.1, 0.2), (1.12, 1.3), (0.9, 1.75), (0.7, 1.9)), Blue.Lighter(0.5f))
        .Lathe((0, 0.1, 0), [(1.08, 0), (1.15, 0.1), (1.15, 0.24), (1.08, 0.3)], Blue)
        .Lathe((0, 1.86, 0), [(0.8, 0), (0.86, 0.06), (0.86, 0.4), (0.78, 0.46), (0, 0.46)], Blue)
        .Add(LightningBolt(0.72, bolt), (0, 1.05, 1.02));

    static MeshBuilder ThunderCloud() => new MeshBuilder()
        .Add(LightningBolt(0.95, bolt), (0, 0.7, 0.15), turn: (0, 0, 6))
        .ForBothSides((s, side) => s.Add(LightningBolt(0.55, bolt), (side * 1.05, 0.85, 0), turn: (0, 0, side * 16)))
        .Ball((0, 2.15, 0), (1.05, 0.95, 0.8), cloud).ForBothSides((s, side) => s.Ball((side * 1.05, 1.9, -0.05), (0.8, 0.68, 0.66), cloud)
            .Ball((side * 0.55, 2.6, -0.2), (0.7, 0.62, 0.6), cloud.Lighter(0.3f)))
        .RoundFace(2.1, 0.74, 0.13);
}
