namespace Art;

/// <summary>Lions, and whoever walks like them.</summary>
static class Cats
{
    public static readonly Model[] Rows =
    [
        new("Lion_Big_Male", Budget.Animal, () => (Lioness with { Marks = Ruff, EarAt = (0.74, 0.98, 0.3) }).Build()) { Moves = FourLegsMoves.Graph(reach: 42) },
    ];

    static FourLegs Lioness => new()
    {
        Coat = Lion, Nose = Mane.Darker(0.3f),
        Ear = Ears.Round(0.2, Lion, Pink.Lighter()),
        Tail = Tails.Tufted(0.9, Lion, Mane),
    };

    /// <summary>A thick collar around the face, and a darker one behind it that falls over the shoulders.</summary>
    static void Ruff(Sculpt lion, FourLegs body) => lion
        .Ruffle(body.HeadAt + (0, -0.03, -0.1), (0.86, 0.82, 0.4), 11, 0.2, Mane, (0, 0, -1), 150, "Head")
        .Ruffle(body.HeadAt + (0, -0.03, -0.32), (0.8, 0.8, 0.6), 9, 0.18, Mane.Darker(0.15f), (0, 0.1, -1), 135, "Neck");
}
