using static Art.GoodsParts;

namespace Art;

/// <summary>The goods of the snack bar.</summary>
static class FastFood
{
    static readonly Color bun = "E09A45";
    static readonly Color patty = "6E412D";
    static readonly Color cheese = "FFC93D";
    static readonly Color tomato = "E8432F";

    public static Model[] CreateModels() =>
    [
        Item("Cheeseburger", () => Burger(bun, "FFF0CF", Lettuce)), Item("Blackburger", () => Burger("4B3D47", "FFF0CF", Red)),
        Item("Sandwich", Sandwich), Item("Egg_Bacon", Breakfast), Item("French_Fries", Fries), Item("Baguette", Baguette),
        Item("Salad", Salad), Item("Sushi", Sushi),
    ];

    static MeshBuilder Burger(Color bun, Color seeds, Color leaf) => new MeshBuilder()
        .Lathe((0, 0, 0), Smooth((0.85, 0), (1.08, 0.14), (1.06, 0.36), (0, 0.36)), bun)
        .Ruffle((0, 0.42, 0), (1.3, 0.14, 1.3), 11, 0.12, leaf, (0, 1, 0))
        .Lathe((0, 0.46, 0), Smooth((1, 0), (1.14, 0.12), (1.1, 0.3), (0, 0.3)), patty)
        .Add(CheeseSlice(), (0, 0.755, 0), turn: 50)
        .Lathe((0, 0.82, 0), [(0.94, 0), (1.04, 0.05), (1.04, 0.13), (0.94, 0.18)], tomato)
        .Cap((0, 0.96, 0), (1.16, 0.86, 1.16), bun, (0, 1, 0), 90, smoothness: 2)
        .Dots((0, 0.96, 0), (1.15, 0.85, 1.15), 20, 0.065, seeds, 0.5, 1);

    /// <summary>A square slice whose corners hang down over the edge of a patty.</summary>
    static MeshBuilder CheeseSlice() => new MeshBuilder()
        .Extrude((0, 0, 0), [(0.36, 1.17), (1.17, 0.36), (1.17, -0.36), (0.36, -1.17), (-0.36, -1.17), (-1.17, -0.36), (-1.17, 0.36),
            (-0.36, 1.17)], 0.07, cheese, bevel: 0.02)
        .Repeat(4, (s, i) => s.Add(new MeshBuilder()
            .Polygon([(0.36, 0.06, 1.18), (-0.36, 0.06, 1.18), (0, -0.28, 1.24)], cheese.Darker(0.04f)), (0, 0, 0), turn: i * 90));

    /// <summary>Two halves, cut from corner to corner.</summary>
    static MeshBuilder Sandwich()
    {
        static MeshBuilder Layer(double y, double height, double grow, Color color) =>
            new MeshBuilder().Extrude((0, y, 0),
                [(1.2 + grow, 0.3 + grow * 0.4), (-1.2 - grow, 0.3 + grow * 0.4), (0, -0.95 - grow)], height,
                color, bevel: 0.05);
        var half = new MeshBuilder();
        foreach (var (y, height, grow, color) in (ReadOnlySpan<(double, double, double, Color)>)
            [(0, 0.26, 0, Dough), (0.26, 0.1, 0.1, Lettuce), (0.36, 0.12, 0.02, "F59AA0"), (0.48, 0.09, 0.08, cheese),
                (0.57, 0.12, -0.04, tomato), (0.69, 0.26, 0, Dough)])
            half.Add(Layer(y, height, grow, color), (0, 0, 0));
        half.Extrude((0, 0.945, 0), [(1.2, 0.3), (-1.2, 0.3), (0, -0.95)], 0.04, Crust, bevel: 0.02);
        return new MeshBuilder().Add(half, (0, 0, 0), turn: 12).Add(half, (0.03, 0.98, -0.12), turn: 9);
    }

    /// <summary>A fried egg and two slices of bacon in a pan.</summary>
    static MeshBuilder Breakfast() => new MeshBuilder()
        .Lathe((0, 0, 0), [(1.05, 0), (1.3, 0.3), (1.22, 0.3), (1.02, 0.1), (0, 0.1)],
            [Iron, Iron.Lighter(0.3f), Iron.Lighter(0.1f), Iron.Lighter(0.1f)])
        .Box((-1.75, 0.27, 0.35), (1.1, 0.16, 0.26), DarkWood, bevel: 0.07, turn: (0, 12, 8))
        .Ruffle((0.32, 0.12, -0.12), (0.86, 0.14, 0.8), 5, 0.2, White, (0, 1, 0), 90)
        .Cap((0.34, 0.22, -0.12), (0.36, 0.26, 0.36), "FFB52E", (0, 1, 0), 90, smoothness: 2)
        .Repeat(2, (s, i) =>
            s.Add(FarmGoods.Rasher(), (-0.28 - i * 0.42, 0.22 + i * 0.02, 0.95 - i * 0.14), turn: (-90, 14, 0), scale: 0.66))
        .Rotated((24, 0, 0));

    static MeshBuilder Fries() => new MeshBuilder()
        .Repeat(13, (s, i) => s.Box((0.58 - i % 5 * 0.29 + i / 5 * 0.07, 1.25 + i * 7 % 5 * 0.09, -0.2 + i / 5 * 0.17), (0.17, 1.35, 0.17),
            i % 2 == 0 ? Yellow : "FFDD7A", bevel: 0.03, turn: (0, 0, (i % 5 - 2) * 6)))
        .Extrude((0, 0, -0.36), [(0.6, 0), (0.86, 1.15), (0.5, 1), (0, 0.92), (-0.5, 1), (-0.86, 1.15), (-0.6, 0)], 0.1,
            Red.Darker(0.1f), bevel: 0.02, turn: (-90, 180, 0))
        .Box((0, 0.45, 0), (1.32, 0.9, 0.62), Red, bevel: 0.05)
        .Extrude((0, 0, 0.28), [(0.62, 0), (0.84, 1.05), (0.45, 0.86), (0, 0.8), (-0.45, 0.86), (-0.84, 1.05), (-0.62, 0)], 0.1,
            Red, bevel: 0.03, turn: (-90, 180, 0))
        .Cap((0, 0.42, 0.37), (0.27, 0.27, 0.05), Yellow, (0, 0, 1), 90, smoothness: 2)
        .Rotated((0, 10, 0));

    /// <summary>Half a baguette with a filling.</summary>
    static MeshBuilder Baguette() => new MeshBuilder()
        .Ball((0, 0.3, 0), (1.6, 0.32, 0.55), Crust)
        .Ruffle((0, 0.5, 0), (1.58, 0.12, 0.68), 15, 0.14, Lettuce, (0, 1, 0))
        .Repeat(5, (s, i) =>
            s.Cap(((i - 2) * 0.55, 0.56, 0.3), (0.32, 0.1, 0.34), i % 2 == 0 ? tomato : cheese, (0, 1, 0), 90, turn: (16, 0, 0)))
        .Cap((0, 0.62, -0.08), (1.6, 0.52, 0.56), Crust, (0, 1, 0), 90, turn: (-8, 0, 0), smoothness: 2)
        .Repeat(4, (s, i) =>
            s.Cap(((i - 1.5) * 0.62, 0.62, -0.06), (0.13, 0.6 - Math.Abs(i - 1.5) * 0.09, 0.42), Dough, (0, 1, 0), 90, turn: (-8, -28, 0)))
        .Rotated((6, 0, 18));

    static MeshBuilder Salad() => new MeshBuilder()
        .Add(Bowl(Wood, DarkWood), (0, 0, 0))
        .Repeat(6,
            (s, i) =>
                s.Ruffle(PointOnCircle(i * 1.05, 0.62, 0.92), (0.52, 0.42, 0.52), 7, 0.2, i % 2 == 0 ? Lettuce : Leaf, (0, 1, 0), 100))
        .Ruffle((0, 1.1, 0), (0.6, 0.4, 0.6), 7, 0.2, Lettuce.Lighter(0.2f), (0, 1, 0), 100)
        .Ball((0.45, 1.32, 0.5), 0.24, tomato).Ball((-0.55, 1.3, 0.35), 0.24, tomato).Ball((0.1, 1.55, -0.15), 0.24, tomato)
        .Box((-0.08, 1.36, 0.62), (0.26, 0.26, 0.26), White, bevel: 0.05, turn: (20, 30, 10))
        .Box((0.6, 1.4, -0.05), (0.26, 0.26, 0.26), White, bevel: 0.05, turn: (0, 50, 20))
        .Box((-0.45, 1.5, -0.2), (0.26, 0.26, 0.26), White, bevel: 0.05, turn: (10, 10, 20))
        .Ball((0.2, 1.3, 0.78), (0.14, 0.16, 0.14), "5F4A78").Ball((-0.8, 1.26, 0), (0.14, 0.16, 0.14), "5F4A78");

    /// <summary>Two rolls and a piece with salmon on a wooden board.</summary>
    static MeshBuilder Sushi()
    {
        var roll = new MeshBuilder().Cylinder((0, 0, 0), 0.52, 0.62, "2F4F4A").Disc((0, 0.63, 0), 0.45, White)
            .Cap((0, 0.62, 0), (0.2, 0.08, 0.2), "FF8A5C", (0, 1, 0), 90, smoothness: 2);
        return new MeshBuilder()
            .Box((0, 0.3, 0), (3, 0.16, 1.8), Wood, bevel: 0.05)
            .ForBothSides((s, side) => s.Box((side * 0.95, 0.11, 0), (0.2, 0.24, 1.5), DarkWood, bevel: 0))
            .Add(roll, (-0.6, 0.88, 0.2), turn: (62, -8, 0))
            .Box((0.68, 0.62, 0), (0.9, 0.5, 1.3), White, bevel: 0.2, turn: (0, 24, 0))
            .Ball((0.68, 0.92, 0), (0.55, 0.2, 0.82), "FF8A5C", turn: (0, 24, 0))
            .Repeat(4, (s, i) => s.Add(new MeshBuilder()
                .Cap((0, 0, 0), (0.5, 0.21, 0.05), "FFD9C4", (0, 1, 0), 78),
                (0.68 + (i - 1.5) * 0.12, 0.93 - Math.Abs(i - 1.5) * 0.025, (i - 1.5) * 0.28), turn: 36));
    }
}
