namespace Art;

static class Trees
{
    public static readonly Model[] Rows =
    [
        new("Decorations_env_tree1", Budget.Decoration, () => Leafy(Leaf)),
        new("Decorations_env_tree2", Budget.Decoration, () => Pine(DeepLeaf)),
    ];

    /// <summary>A round crown over a bent trunk; the upper leaves catch the light.</summary>
    static Sculpt Leafy(Color leaves) => new Sculpt()
        .Tube([(0, 0, 0), (0, 0.6, 0), (0.1, 2.3, 0)], [0.54, 0.32, 0.24], Bark, open: true)
        .Cap((-0.85, 2.95, 0.3), (1.14, 1.05, 1.14), leaves.Darker(0.16f), (-1, 0, 0.3), 145)
        .Cap((0.85, 2.9, 0.5), (1.1, 1.02, 1.1), leaves.Darker(0.12f), (1, 0, 0.5), 145)
        .Cap((0.15, 2.9, -0.85), (1.14, 1.05, 1.14), leaves.Darker(0.08f), (0, 0, -1), 145)
        .Ball((0.06, 4.1, 0), (1.44, 1.3, 1.44), leaves);

    /// <summary>Four skirts of needles, lighter toward the tip.</summary>
    static Sculpt Pine(Color needles) => new Sculpt()
        .Tube([(0, 0, 0), (0, 1.5, 0)], [0.44, 0.28], Bark, open: true)
        .Repeat(4, (s, i) =>
        {
            double r = 1.8 - i * 0.38, y = 1.15 + i * 1.05;
            s.Lathe((0, y, 0), [(0, 0.12), (r * 0.92, -0.06), (r, 0.05), (r * 0.52, 0.72), (i < 3 ? r * 0.2 : 0, 1.5)], needles.Lighter(i * 0.07f));
        });
}
