namespace Art;

static class Flowers
{
    public static readonly Model[] Rows =
    [
        new("Decorations_env_flower1", Budget.Decoration, () => Bed(Pink, White, Purple, Red)),
    ];

    /// <summary>Blossoms with yellow hearts on a cushion of leaves, placed in the spiral of a sunflower.</summary>
    static Sculpt Bed(params Color[] blossoms) => new Sculpt()
        .Ruffle((0, 0, 0), (2, 0.8, 2), 8, 0.14, Leaf.Darker(0.1f), (0, 1, 0), 90)
        .Repeat(8, (s, i) =>
        {
            var far = 1.5 * Math.Sqrt((i + 0.3) / 8);
            var (sin, cos) = Math.SinCos(i * 2.4);
            Xyz at = (sin * far, 0.82 * Math.Sqrt(1 - far * far / 4), cos * far), up = (sin * far * 0.3, 1, cos * far * 0.3);
            s.Ruffle(at, (0.46, 0.2, 0.46), 5, 0.35, blossoms[i % blossoms.Length], up, 74)
             .Cap(at + (0, 0.1, 0), (0.14, 0.14, 0.14), Yellow, up, 74);
        });
}
