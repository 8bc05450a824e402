namespace Art;

/// <summary>Lions, and whoever walks like them.</summary>
static class Cats
{
    public static readonly Model[] Rows =
    [
        FourLegs.Row("Lion_Big_Male", Lioness with { Extras = Ruff, EarAt = (0.74, 0.98, 0.3) }),
        FourLegs.Row("Lion_Big_Female", Lioness),
        FourLegs.Row("Lion_Small", Lioness.Young()),
    ];

    static FourLegs Lioness => new()
    {
        Coat = Gold, Nose = Mane.Darker(0.3f),
        Ear = Ears.Round(0.2, Gold, Pink.Lighter()),
        Tail = Tails.Tufted(0.9, Gold, Mane),
    };

    /// <summary>A thick collar around the face, and a darker one behind it that falls over the shoulders.</summary>
    static void Ruff(Sculpt lion, FourLegs body) => lion
        .Ruffle(body.HeadAt + (0, -0.03, -0.1), (0.86, 0.82, 0.4), 10, 0.2, Mane, (0, 0, -1), 150, "Head")
        .Ruffle(body.HeadAt + (0, -0.03, -0.32), (0.8, 0.8, 0.6), 8, 0.18, Mane.Darker(0.15f), (0, 0.1, -1), 135, "Neck");
}
