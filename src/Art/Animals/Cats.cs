namespace Art;

/// <summary>Lions, and whoever walks like them.</summary>
static class Cats
{
    public static readonly Model[] Rows =
    [
        new("Lion_Big_Male", Budget.Animal, () => (Lioness with { Marks = Ruff }).Build()) { Moves = FourLegsMoves.Graph(reach: 42) },
    ];

    static FourLegs Lioness => new()
    {
        Coat = Lion, Nose = Mane.Darker(0.3f),
        Ear = Ears.Round(0.17, Lion, Pink.Lighter()),
        Tail = Tails.Tufted(0.9, Lion, Mane),
    };

    /// <summary>A thick collar of tufts in two rings around the face.</summary>
    static void Ruff(Sculpt lion, FourLegs body)
    {
        var head = body.HeadAt;
        lion.Ball(head + (0, -0.04, -0.3), (0.72, 0.7, 0.42), Mane.Darker(0.12f), "Head");
        lion.Repeat(11, (s, i) =>
        {
            var (sin, cos) = Math.SinCos((i + 0.5) * Math.Tau / 11);
            s.Cap(head + (sin * 0.56, cos * 0.54 - 0.03, -0.05), (0.2, 0.2, 0.2), i % 2 == 0 ? Mane : Mane.Lighter(0.08f), (sin, cos, 0.5), 110, "Head");
        });
    }
}
