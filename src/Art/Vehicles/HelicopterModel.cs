namespace Art;

/// <summary>A round helicopter that faces +X. The origin is the middle of its cabin. Its joints are Body, Rotor and TailRotor.</summary>
sealed record HelicopterModel
{
    public required Color Paint { get; init; }
    public Color Trim { get; init; } = White;

    /// <summary>Adds the skids, or the winch that carries loads.</summary>
    public required Action<MeshBuilder> AddUnderside { get; init; }

    /// <summary>Builds the helicopter around the origin. Its underside reaches below the ground until it is raised.</summary>
    public MeshBuilder Build()
    {
        Xyz cabin = (0.1, 0, 0), size = (1.55, 1.02, 0.98);
        var helicopter = new MeshBuilder()
            .Joint("Body", (0, 0, 0)).Joint("Rotor", (0, 1.3, 0), "Body").Joint("TailRotor", (-3.85, 0.72, 0.2), "Body")
            .Ball(cabin, size, Paint, "Body")
            .Cap(cabin, size + (0.03, 0.03, 0.03), Glass, (0.9, 0.32, 0), 56, "Body", smoothness: 2)
            .Tube([(1.68, 0.05, 0), (1.5, 0.66, 0), (0.95, 0.92, 0)], 0.05, Trim, "Body", open: true)
            .Loft([(-0.9, 0.25, 0), (-2.2, 0.42, 0), (-3.7, 0.6, 0)], [(0.62, 0.56), (0.27, 0.27), (0.16, 0.18)], [Paint, Trim], "Body")
            .Box((-3.95, 1.1, 0), (0.55, 1.5, 0.14), Paint, "Body", bevel: 0.06, turn: (0, 0, 22))
            .Box((-3.3, 0.55, 0), (0.45, 0.08, 1.7), Trim, "Body", bevel: 0.03)
            .Cap((-0.2, 0.72, 0), (0.85, 0.48, 0.5), Trim, (0, 1, 0), 90, "Body")
            .ForBothSides((s, side) => s
                .Add(Paw(), (-0.5, 0.02, side * 0.93), turn: side > 0 ? 0 : 180, joint: "Body")
                .Ball((0.42, -0.52, side * 0.78), (0.1, 0.1, 0.1), Yellow, "Body"))
            .Cylinder((0, 1, 0), 0.1, 0.4, Iron, "Body")
            .Cap((0, 1.4, 0), (0.26, 0.14, 0.26), Iron, (0, 1, 0), 90, "Rotor")
            .Box((0, 1.42, 0), (7, 0.06, 0.3), "6B7690", "Rotor", bevel: 0)
            .Box((0, 1.42, 0), (0.3, 0.061, 7), "6B7690", "Rotor", bevel: 0)
            .ForBothSides((s, side) => s.Box((side * 3.25, 1.42, 0), (0.5, 0.08, 0.31), Yellow, "Rotor", bevel: 0)
                .Box((0, 1.42, side * 3.25), (0.31, 0.08, 0.5), Yellow, "Rotor", bevel: 0))
            .Box((-3.85, 0.72, 0.2), (0.14, 1.5, 0.05), "6B7690", "TailRotor", bevel: 0)
            .Box((-3.85, 0.72, 0.2), (1.5, 0.14, 0.05), "6B7690", "TailRotor", bevel: 0);
        AddUnderside(helicopter);
        return helicopter;
    }

    /// <summary>The paw print that marks all helicopters, as they carry animals.</summary>
    static MeshBuilder Paw() => new MeshBuilder()
        .Cap((0, -0.12, 0), (0.22, 0.18, 0.08), White, (0, 0, 1), 90)
        .Repeat(4, (s, i) => s.Cap((0.27 - i * 0.18, 0.1 + (i % 3 == 0 ? 0 : 0.11), 0), (0.09, 0.12, 0.08), White, (0, 0, 1), 80));
}
