namespace Art;

static class Flowers
{
    public static readonly Model[] Rows =
    [
        new("Decorations_env_flower1", Budget.Decoration, () => Bed(Pink, White, Purple, Yellow)),
    ];

    /// <summary>A cushion of leaves with blossoms in a sunflower's spiral, ringed with stones.</summary>
    static Sculpt Bed(params Color[] blossoms) => new Sculpt()
        .Cap((0, 0, 0), (1.7, 0.75, 1.7), Leaf.Darker(0.12f), (0, 1, 0))
        .Repeat(11, (s, i) =>
        {
            var far = 1.45 * Math.Sqrt((i + 0.4) / 11);
            var (sin, cos) = Math.SinCos(i * 2.4);
            s.Cap((sin * far, 0.72 * Math.Sqrt(1 - far * far / 2.9), cos * far), (0.26, 0.2, 0.26), blossoms[i % blossoms.Length], (sin * far * 0.4, 1, cos * far * 0.4), 100);
        });
}
