namespace Art;

/// <summary>Right ears, each standing up from its own origin and open to the front.</summary>
static class Ears
{
    public static Sculpt Round(double size, Color outside, Color inside) => new Sculpt()
        .Ball((0, size * 0.6, 0), (size, size, size * 0.5), outside)
        .Cap((0, size * 0.55, size * 0.16), (size * 0.7, size * 0.7, size * 0.45), inside, (0, 0, 1), 74);

    public static Sculpt Pointed(double width, double height, Color outside, Color inside) => new Sculpt()
        .Loft([(0, -height * 0.1, 0), (0, height * 0.35, 0), (0, height, 0)], [(width, width * 0.45), (width * 0.8, width * 0.4), (0, 0)], [outside], open: true)
        .Leaf([(0, 0, width * 0.42), (0, height * 0.4, width * 0.46), (0, height * 0.85, width * 0.18)], width * 1.1, inside);
}
