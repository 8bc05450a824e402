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
        .Tube([(0, 0, 0), (0, 0.5, 0), (0.08, 1.9, 0)], [0.45, 0.27, 0.2], Bark, open: true)
        .Cap((-0.7, 2.45, 0.25), (0.95, 0.88, 0.95), leaves.Darker(0.16f), (-1, 0, 0.3), 145)
        .Cap((0.7, 2.4, 0.4), (0.92, 0.85, 0.92), leaves.Darker(0.12f), (1, 0, 0.5), 145)
        .Cap((0.12, 2.4, -0.7), (0.95, 0.88, 0.95), leaves.Darker(0.08f), (0, 0, -1), 145)
        .Ball((0.05, 3.4, 0), (1.2, 1.08, 1.2), leaves);

    /// <summary>Four skirts of needles, lighter toward the tip.</summary>
    static Sculpt Pine(Color needles) => new Sculpt()
        .Tube([(0, 0, 0), (0, 1.3, 0)], [0.38, 0.24], Bark, open: true)
        .Repeat(4, (s, i) =>
        {
            double r = 1.5 - i * 0.32, y = 1 + i * 0.88;
            s.Lathe((0, y, 0), [(0, 0.12), (r * 0.92, -0.06), (r, 0.04), (r * 0.52, 0.6), (i < 3 ? r * 0.2 : 0, 1.25)], needles.Lighter(i * 0.07f));
        });
}
