using static Art.GoodsParts;

namespace Art;

/// <summary>Icons for money, energy, experience, time and locked things.</summary>
static class CounterIconModels
{
    static readonly Color gold = "FFC12F";
    static readonly Color banknote = "7CCB6B";
    static readonly Color token = "A47FEE";
    static readonly Color bolt = "FFD03A";
    static readonly Color sky = "3FA9F2";

    public static Model[] CreateModels() =>
    [
        Item("Coin", () => Coin(gold)), Item("Cash", Cash), Item("Token", () => Coin(token)), Item("Energy", Energy),
        Item("Experience", Experience), Item("Clock", Clock), Item("Lock", Lock),
    ];

    /// <summary>A thick coin with a paw on it.</summary>
    public static MeshBuilder Coin(Color color) => new MeshBuilder().Add(new MeshBuilder()
        .Lathe((0, 0, 0), [(0, 0), (0.94, 0), (1, 0.06), (1, 0.28), (0.93, 0.35), (0.81, 0.35), (0.77, 0.27), (0, 0.27)],
            [color.Darker(0.2f), color.Darker(0.2f), color.Darker(0.1f), color, color.Lighter(0.45f), color.Lighter(0.3f), color, color])
        .Add(Paw(color.Darker(0.26f)), (0, 0.28, 0.05), turn: (-90, 0, 0)), (0, 1.1, 0), turn: (62, 14, 0));

    /// <summary>A bundle of banknotes in a paper band.</summary>
    static MeshBuilder Cash() => new MeshBuilder().Add(new MeshBuilder()
        .Repeat(3, (s, i) => s.Box((i % 2 * 0.06, 0.13 + i * 0.24, 0), (2.5, 0.22, 1.4), i % 2 == 0 ? banknote : banknote.Lighter(0.2f),
            bevel: 0.05, turn: (0, i * 4 - 4, 0)))
        .Box((0.06, 0.74, 0), (2.2, 0.02, 1.12), banknote.Lighter(0.35f), bevel: 0, turn: (0, 4, 0))
        .Box((0, 0.4, 0), (0.5, 0.86, 1.52), Cream, bevel: 0.04), (0, 0.5, 0), turn: (24, -22, 8));

    /// <summary>A lightning bolt.</summary>
    static MeshBuilder Energy() => PieceParts.LightningBolt(1, bolt);

    /// <summary>A plain star: the player's level is written on it.</summary>
    static MeshBuilder Experience() => new MeshBuilder()
        .Add(Star(1.1, sky.Lighter(0.5f)).Add(Star(0.88, sky), (0, 0.18, 0.12)), (0, 0, 0), turn: (-24, 15, 0));

    /// <summary>An alarm clock. It stands for the time that something takes.</summary>
    static MeshBuilder Clock() => new MeshBuilder().Add(new MeshBuilder()
        .Lathe((0, 1.1, -0.3), [(0, 0), (0.9, 0), (1, 0.1), (1, 0.5), (0.92, 0.6), (0.8, 0.56), (0, 0.54)],
            [Red, Red, Red, Red, Red.Lighter(0.2f), White], turn: (90, 0, 0))
        .Tube([(0, 1.1, 0.32), (0, 1.66, 0.32)], 0.075, Dark).Tube([(0, 1.1, 0.32), (0.38, 0.92, 0.32)], 0.075, Dark)
        .Cap((0, 1.1, 0.32), (0.13, 0.13, 0.1), Red, (0, 0, 1), 90)
        .ForBothSides((s, side) => s.Cap((side * 0.62, 1.96, 0), (0.4, 0.32, 0.36), Gold, (side * 0.5, 1, 0), 92)
            .Tube([(side * 0.5, 0.3, 0), (side * 0.76, 0, 0)], 0.12, Red.Darker(0.2f))),
        (0, 0, 0), turn: (0, -12, 0));

    static MeshBuilder Lock() => new MeshBuilder().Add(new MeshBuilder()
        .Tube([(-0.5, 0.9, 0), (-0.5, 1.4, 0), (-0.3, 1.78, 0), (0, 1.9, 0), (0.3, 1.78, 0), (0.5, 1.4, 0), (0.5, 0.9, 0)], 0.14, Metal)
        .Box((0, 0.6, 0), (1.6, 1.2, 0.7), gold, bevel: 0.2)
        .Cap((0, 0.68, 0.34), (0.17, 0.17, 0.06), Bark, (0, 0, 1)).Box((0, 0.42, 0.36), (0.13, 0.36, 0.06), Bark, bevel: 0), (0, 0, 0),
        turn: (0, 16, 0));
}
