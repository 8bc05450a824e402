namespace Art;

/// <summary>Small houses that look like what they sell.</summary>
static partial class Shops
{
    static readonly Color waffle = "E0A255", bun = "E9A34C", patty = "8A4F36";

    /// <summary>A waffle hut with three scoops for a roof.</summary>
    static Sculpt IceCream() => new Sculpt()
        .Box((0, 0.12, 0), (9.4, 0.24, 14.4), Paving.Darker(0.06f), round: 0.1)
        .Lathe((0, 0.2, 2.4), [(3, 0), (3.9, 4.2), (4.3, 4.2), (4.3, 4.8), (0, 5)], [waffle, waffle, waffle.Lighter(), waffle])
        .Repeat(10, (s, i) => WaffleRib(s, i))
        .Ruffle((-1.4, 5.9, 3.4), (3, 2.5, 3), 9, 0.08, Pink, (0, 1, 0), 130)
        .Ruffle((1.6, 5.8, 1.8), (2.8, 2.4, 2.8), 9, 0.08, Cream, (0, 1, 0), 130)
        .Ruffle((0, 8.1, 2.7), (2.5, 2.2, 2.5), 9, 0.08, "8FDCC4", (0, 1, 0), 130)
        .Ball((0, 10.5, 2.7), 0.75, Red)
        .Tube([(0, 11.1, 2.7), (0.3, 11.8, 2.5)], 0.09, DeepLeaf)
        .Box((2, 9.6, 3.7), (0.4, 3, 0.4), waffle.Darker(), round: 0.1)
        .Add(Hatch(3.4, Pink), (0, 1.5, -1.35))
        .Mark("Keeper", (0, 0.24, -2.2), (0, 180, 0))
        .Add(Yard.Parasol(Pink, White), (2, 0.2, -5))
        .Add(Yard.Planter(Pink, White), (-3.2, 0.2, -4.6));

    static void WaffleRib(Sculpt hut, int i)
    {
        double Angle(double t) => (i + t) * Math.PI / 5;
        Xyz At(double t, double y) => (Math.Sin(Angle(t)) * (3.02 + y * 0.205), 0.2 + y, 2.4 + Math.Cos(Angle(t)) * (3.02 + y * 0.205));
        hut.Tube([At(0, 0.2), At(0.55, 2.2), At(1.1, 4.2)], 0.11, waffle.Darker(0.12f), open: true);
    }

    /// <summary>An open hatch with a counter and a small awning, looking to −Z.</summary>
    static Sculpt Hatch(double width, Color color) => new Sculpt()
        .Box((0, 1.2, 0.2), (width, 2, 0.5), Dark.Lighter(0.25f), round: 0.05)
        .Box((0, 0.1, -0.5), (width + 0.7, 0.25, 1.3), White, round: 0.08)
        .Add(House.Awning(width + 0.6, 1.4, 0.7, 5, color, White), (0, 2.9, 0));

    /// <summary>A burger one can walk into.</summary>
    static Sculpt Burger() => new Sculpt()
        .Box((0, 0.12, 0), (9.4, 0.24, 14.4), Paving.Darker(0.06f), round: 0.1)
        .Lathe((0, 0.2, 2.4), [(3.9, 0), (4.3, 0.8), (4.3, 3.1), (4, 3.4)], bun)
        .Ruffle((0, 3.7, 2.4), (4.75, 0.6, 4.75), 13, 0.09, Leaf, (0, 1, 0), 120)
        .Lathe((0, 4, 2.4), [(4.2, 0), (4.45, 0.5), (4.2, 1.1)], patty)
        .Box((0, 5.1, 2.4), (6.5, 0.22, 6.5), cheese, round: 0, turn: (0, 45, 0))
        .Lathe((0, 5.2, 2.4), [(4.3, 0), (4.3, 0.4)], Red)
        .Cap((0, 5.5, 2.4), (4.5, 3.9, 4.5), bun, (0, 1, 0), fine: 2)
        .Repeat(12, (s, i) => Sesame(s, i))
        .Add(Hatch(4, Red), (0, 1, -1.7))
        .Mark("Keeper", (0, 0.24, -2.6), (0, 180, 0))
        .Add(Yard.Parasol(Red, Yellow), (2, 0.2, -5))
        .Add(Drink(), (-3.2, 0.2, -5));

    static void Sesame(Sculpt top, int i)
    {
        double up = i % 2 == 0 ? 0.62 : 0.95, around = i * Math.PI / 6;
        var (x, y, z) = (Math.Sin(around) * Math.Cos(up), Math.Sin(up), Math.Cos(around) * Math.Cos(up));
        top.Cap((x * 4.36, 5.4 + y * 3.8, 2.4 + z * 4.36), (0.34, 0.3, 0.24), Cream, (0, 1, 0), turn: (0, i * 47, 0));
    }

    static Sculpt Drink() => new Sculpt()
        .Lathe((0, 0, 0), [(0.6, 0), (0.85, 2), (0.92, 2.1), (0, 2.25)], [Red, White, White])
        .Tube([(0.1, 2.1, 0), (0.25, 3.1, -0.1), (0.8, 3.3, -0.2)], 0.09, White);

    /// <summary>An orange with a straw, beside a wall of fruit.</summary>
    static Sculpt Beverage() => new Sculpt()
        .Box((0, 0.12, 0), (14.4, 0.24, 9.4), Paving.Darker(0.06f), round: 0.1)
        .Ball((-2.4, 4, 1), (4.1, 4, 3.9), Orange)
        .Lathe((-2.4, 0.2, 1), [(3.4, 0), (3.4, 1)], White)
        .Lathe((-2.4, 7.8, 1), [(0.5, 0), (0.3, 0.4), (0, 0.4)], DeepLeaf)
        .Leaf([(-2.4, 8, 1), (-1.4, 9, 0.6), (0.4, 8.6, 0)], 1.4, Leaf)
        .Leaf([(-2.4, 8, 1), (-3.6, 8.9, 1.2), (-5, 8.3, 1.4)], 1.3, DeepLeaf)
        .Tube([(-0.9, 6.5, 1.6), (0.6, 10, 2.2), (2.4, 10.8, 2.2)], 0.42, Red)
        .Tube([(-0.2, 8.1, 1.88), (0.05, 8.7, 1.98)], 0.45, White)
        .Add(Hatch(3.6, Green), (-2.4, 1.7, -2.75))
        .Mark("Keeper", (-2.4, 0.24, -3.4), (0, 180, 0))
        .Box((4, 1.7, 2.2), (4.6, 3, 3.2), Wood, round: 0.1)
        .Repeat(3, (s, i) => s.Disc((2.6 + i * 1.4, 3.3, 2.2), 0.1, White))
        .Repeat(6, (s, i) => s.Ball((2.6 + i % 3 * 1.4, 3.4, 1.4 + i / 3 * 1.5), 0.68, i % 3 == 0 ? Red : i % 3 == 1 ? Yellow : Orange))
        .Add(Slice(Yellow), (4, 1.8, 0.5))
        .Add(Drink(), (5.6, 0.2, -2.8));

    /// <summary>A round slice of lemon on a wall, looking to −Z.</summary>
    static Sculpt Slice(Color fruit) => new Sculpt()
        .Drum((0, 0, 0.05), 1.2, 0.14, fruit, turn: (-90, 0, 0))
        .Drum((0, 0, 0), 1, 0.14, Cream, turn: (-90, 0, 0))
        .Repeat(6, (s, i) => s.Cap((Math.Sin(i * Math.PI / 3) * 0.55, Math.Cos(i * Math.PI / 3) * 0.55, -0.12), (0.34, 0.34, 0.08), fruit.Lighter(0.2f), (0, 0, -1)));
}
