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
        .Tube([(0, 0, 0), (0.03, 0.5, 0), (0.1, 1.9, 0.02)], [0.42, 0.25, 0.2], Bark, open: true)
        .Ball((-0.72, 2.35, 0.2), 0.85, leaves.Darker(0.12f))
        .Ball((0.75, 2.3, 0.3), 0.82, leaves.Darker(0.08f))
        .Ball((0.1, 2.25, -0.7), 0.85, leaves.Darker(0.04f))
        .Ball((0.05, 3.15, 0), (1.05, 0.98, 1.05), leaves);

    /// <summary>Four skirts of needles, lighter toward the tip.</summary>
    static Sculpt Pine(Color needles) => new Sculpt()
        .Tube([(0, 0, 0), (0, 1, 0)], [0.34, 0.22], Bark, open: true)
        .Repeat(4, (s, i) =>
        {
            double r = 1.5 - i * 0.32, y = 0.75 + i * 0.88;
            s.Lathe((0, y, 0), [(0, 0.12), (r * 0.92, -0.06), (r, 0.04), (r * 0.52, 0.6), (i < 3 ? r * 0.2 : 0, 1.25)], needles.Lighter(i * 0.07f));
        });
}
