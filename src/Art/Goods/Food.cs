namespace Art;

/// <summary>Things to eat and drink. They are seen as icons, from <see cref="Studio.FromAbove"/>, about 2 units large.</summary>
static class Food
{
    public static readonly Model[] Rows =
    [
        Row("Bread", Bread), Row("Milk", Milk), Row("Egg", Eggs), Row("Carrot", Carrots),
    ];

    static readonly Color crust = "DB8C3C", dough = "FFE0A3";

    static Model Row(string name, Func<Sculpt> make) => new(name, Budget.Item, make);

    /// <summary>A round-ended loaf with three cuts.</summary>
    static Sculpt Bread() => new Sculpt()
        .Cap((0, 0, 0), (0.75, 0.85, 1.35), crust, (0, 1, 0), 90, turn: (0, 60, 0), fine: 2)
        .Repeat(3, (s, i) => s.Add(new Sculpt().Cap((0, 0.42 - Math.Abs(i - 1) * 0.08, (i - 1) * 0.66), (0.52, 0.5, 0.2), dough, (0, 1, 0), 90, turn: (0, 25, 0)), (0, 0, 0), turn: 60));

    /// <summary>A glass bottle, full, with a blue cap and a label.</summary>
    static Sculpt Milk() => new Sculpt()
        .Lathe((0, 0, 0), [(0.5, 0), (0.62, 0.1), (0.62, 0.35), (0.62, 0.95), (0.62, 1.2), (0.5, 1.5), (0.3, 1.75), (0.28, 2)], [White, White, Blue.Lighter(0.35f), White, White, White, White])
        .Lathe((0, 1.95, 0), [(0.36, 0), (0.36, 0.22), (0.3, 0.28), (0, 0.28)], Blue);

    /// <summary>Two eggs in a nest of straw.</summary>
    static Sculpt Eggs() => new Sculpt()
        .Ruffle((0, 0, 0), (1.2, 0.55, 1.2), 9, 0.12, "E2B45C", (0, 1, 0), 90)
        .Ball((-0.32, 0.72, 0.1), (0.42, 0.55, 0.42), Cream, turn: (0, 0, 14))
        .Ball((0.38, 0.68, -0.12), (0.42, 0.55, 0.42), "F3C9A0", turn: (10, 0, -16));

    /// <summary>A bunch of three with their leaves.</summary>
    static Sculpt Carrots() => new Sculpt()
        .Repeat(3, (s, i) => s.Add(new Sculpt()
            .Lathe((0, 0, 0), [(0, 0), (0.16, 0.3), (0.3, 1.1), (0.24, 1.35), (0, 1.42)], Orange)
            .Leaf([(0, 1.3, 0), (0.15, 1.75, 0.05), (0.5, 2.05, 0.1)], 0.42, Leaf)
            .Leaf([(0, 1.3, 0), (0, 1.9, -0.1), (0.1, 2.35, -0.3)], 0.42, Leaf.Lighter(0.1f))
            .Leaf([(0, 1.3, 0), (-0.15, 1.8, 0), (-0.45, 2.1, 0.05)], 0.42, Leaf.Darker(0.12f)),
            Matrix4x4.CreateRotationZ((i - 1) * -0.4f) * Matrix4x4.CreateTranslation((i - 1) * 0.22f, 0, i % 2 * -0.2f)));
}
