using static Art.GoodsParts;

namespace Art;

/// <summary>Ice creams. Each is served differently, as in a cone, in a glass or on a stick, so that players can tell them apart.</summary>
static class IceCreams
{
    static readonly Color vanilla = "FFE9A8";
    static readonly Color strawberry = "FF8FB0";
    static readonly Color chocolate = "8A5236";
    static readonly Color raspberry = "D93A86";
    static readonly Color wafer = "E3A455";

    public static Model[] CreateModels() =>
    [
        Item("Strawberry_Icecream", Cup), Item("Chocolate_Icecream", Scoops), Item("Banana_Icecream", Boat),
        Item("Vanilla_Icecream", SoftIce), Item("Raspberry_Icecream", Bar), Item("Cherry_Popsicle", Twin), Item("Fruit_Ice", Rocket),
    ];

    static MeshBuilder Cone()
    {
        var cone = new MeshBuilder().Lathe((0, 0, 0), [(0, 0), (0.12, 0.08), (0.56, 1.5), (0.64, 1.5), (0.64, 1.68), (0.5, 1.68)],
            [wafer, wafer, wafer.Lighter(0.2f), wafer.Lighter(0.2f), wafer]);
        for (var i = 0; i < 10; i++)
        {
            var (from, to) = (i * Math.Tau / 10, i * Math.Tau / 10 + (i % 2 == 0 ? 1.1 : -1.1));
            cone.Tube([PointOnCircle(from, 0.57, 1.46), PointOnCircle((from + to) / 2, 0.38, 0.86), PointOnCircle(to, 0.17, 0.25)], 0.025,
                wafer.Darker(0.25f), open: true);
        }
        return cone;
    }

    /// <summary>A tall swirl in a cone.</summary>
    static MeshBuilder SoftIce() => new MeshBuilder().Add(Cone().Add(Swirl(vanilla, 0.78), (0, 1.6, 0)), (0, 0, 0), turn: (0, 0, 8));

    /// <summary>Two scoops in a cone, with sprinkles.</summary>
    static MeshBuilder Scoops()
    {
        Color[] sprinkles = [Yellow, Pink, Blue.Lighter(0.2f), White];
        var ice = Cone()
            .Ruffle((0, 1.72, 0), (0.8, 0.2, 0.8), 8, 0.16, chocolate, (0, 1, 0))
            .Ball((0, 2, 0), 0.72, chocolate).Ruffle((0, 2.5, 0), (0.64, 0.16, 0.64), 8, 0.16, chocolate.Lighter(0.12f), (0, 1, 0))
            .Ball((0, 2.78, 0), 0.6, chocolate.Lighter(0.12f));
        for (var i = 0; i < 4; i++)
            ice.Add(new MeshBuilder().Dots((0, 0, 0), (0.59, 0.59, 0.59), 8, 0.085, sprinkles[i], -0.1, 0.95), (0, 2.78, 0), turn: i * 100);
        return new MeshBuilder().Add(ice, (0, 0, 0), turn: (0, 0, -8));
    }

    /// <summary>Three scoops in a glass, with a strawberry and a wafer.</summary>
    static MeshBuilder Cup() => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0.6, 0), (0.52, 0.08), (0.14, 0.22), (0.16, 0.4), (0.7, 0.66), (1.02, 1.12)),
            [Glass, Glass, Glass.Lighter(0.4f)])
        .Disc((0, 1.05, 0), 1, strawberry)
        .Ball((0.45, 1.3, 0.12), 0.54, strawberry).Ball((-0.46, 1.3, 0.12), 0.54, strawberry.Lighter(0.35f))
        .Ball((0, 1.72, -0.1), 0.54, strawberry)
        .Box((-0.72, 2.05, -0.3), (0.4, 1.1, 0.1), wafer, bevel: 0.03, turn: (0, 0, 24))
        .Add(Harvest.Strawberry(), (0.06, 2.02, 0.05), scale: 0.46);

    /// <summary>Three scoops between the halves of a banana.</summary>
    static MeshBuilder Boat() => new MeshBuilder()
        .Ball((0, 0.34, 0), (1.7, 0.34, 0.72), Teal.Lighter(0.3f)).Ball((0, 0.48, 0), (1.56, 0.26, 0.62), White)
        .ForBothSides((s, side) =>
            s.Tube([(1.62, 0.98, side * 0.14), (0.85, 0.62, side * 0.46), (-0.85, 0.62, side * 0.46), (-1.62, 0.98, side * 0.14)],
                [0.09, 0.22, 0.22, 0.09], side > 0 ? Yellow : "FFE9A0"))
        .Ball((0.78, 0.92, 0), 0.46, vanilla).Ball((0, 1, 0), 0.5, "FFDF6B").Ball((-0.78, 0.92, 0), 0.46, chocolate)
        .Ruffle((0, 1.34, 0), (0.42, 0.24, 0.42), 6, 0.26, chocolate, (0, 1, 0), 90)
        .Ball((0, 1.66, 0), 0.17, "D92743")
        .Rotated((10, 0, 6));

    /// <summary>The wooden stick below an ice cream.</summary>
    static MeshBuilder Stick(this MeshBuilder mesh, double x = 0) =>
        mesh.Box((x, 0.35, 0), (0.24, 0.9, 0.12), Wood.Lighter(0.25f), bevel: 0.05);

    /// <summary>Round and thick, half dipped in white, with pieces of fruit.</summary>
    static MeshBuilder Bar() => new MeshBuilder().Stick()
        .Loft([(0, 0.62, 0), (0, 0.74, 0), (0, 1.1, 0), (0, 2, 0)], [(0.48, 0.2), (0.6, 0.26), (0.65, 0.29), (0.63, 0.28)], [raspberry])
        .Loft([(0, 1.8, 0), (0, 2.25, 0), (0, 2.5, 0), (0, 2.64, 0), (0, 2.69, 0)],
            [(0.69, 0.33), (0.67, 0.32), (0.57, 0.27), (0.36, 0.18), (0.12, 0.08)], ["FFE3EE"])
        .Repeat(4, (s, i) => s.Cap((0.48 - i * 0.32, 1.84, 0.16), (0.17, 0.2 + i % 2 * 0.12, 0.18), "FFE3EE", (0, 0, 1), 90))
        .Repeat(7, (s, i) => s.Cap((0.42 - i * 5 % 7 * 0.14, 2.5 - i * 0.09, 0.29), (0.07, 0.07, 0.05), raspberry, (0, 0, 1), 80))
        .Rotated((0, 8, -10));

    /// <summary>Two joined popsicles with a stick each, and two cherries.</summary>
    static MeshBuilder Twin() => new MeshBuilder()
        .ForBothSides((s, side) => s.Stick(side * 0.36)
            .Tube([(side * 0.36, 0.75, 0), (side * 0.36, 1.5, 0), (side * 0.36, 2.28, 0)], [0.38, 0.38, 0.34], "E0263F")
            .Cap((side * 0.36 + 0.1, 1.6, 0.34), (0.07, 0.55, 0.06), "FF8F9C", (0, 0, 1), 80))
        .Add(Harvest.Cherry(), (-0.62, 0.25, 0.42), scale: 0.52)
        .Rotated((0, 8, 8));

    /// <summary>A popsicle in stripes of colour, pointed like a rocket.</summary>
    static MeshBuilder Rocket() => new MeshBuilder().Stick()
        .Lathe((0, 0, 0), Smooth((0.3, 0.66), (0.56, 0.78), (0.58, 1.3), (0.52, 1.85), (0.36, 2.4), (0, 2.72)),
            [.. from color in (Color[])["57C46A", "57C46A", Yellow, Orange, Red] from step in Enumerable.Range(0, 3) select color])
        .Cap((0.22, 1.55, 0.44), (0.07, 0.5, 0.06), White, (0.3, 0, 1), 80)
        .Add(Slice(Orange, "FFB95E", 0.52), (-0.55, 0.75, 0.55), turn: (-8, -10, 0))
        .Rotated((0, 0, -12));
}
