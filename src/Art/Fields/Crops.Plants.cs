namespace Art;

// The plants, from small to large.
static partial class Crops
{
    /// <summary>Tall stalks with bent leaves; ripe cobs show yellow above their husks.</summary>
    static Sculpt Maize(int stage)
    {
        if (stage == 1) return Sprout(Leaf);
        var height = 0.4 + stage * 0.62;
        var stalk = new Sculpt()
            .Lathe((0, -0.02, 0), [(0.26, 0), (0, height + 0.3)], Leaf)
            .Repeat(2, (s, i) =>
            {
                var away = Around(i * 2.8);
                s.Leaf([(0, height * (0.2 + i * 0.2), 0), away * 0.65 + (0, height * (0.6 + i * 0.2), 0), away * 1.3 + (0, height * (0.35 + i * 0.2), 0)], 0.62, Leaf.Lighter(i * 0.1f));
            });
        return stage < 4 ? stalk : stalk.Lathe((0.16, height * 0.3, -0.16), [(0.12, 0), (0.36, 0.55), (0, 1.6)], [Young, Corn]);
    }

    /// <summary>Leaves over a root that pushes out of the earth.</summary>
    static Func<int, Sculpt> Roots(Color root) => stage =>
    {
        var (size, up) = (0.6 + stage * 0.2, stage < 3 ? 0 : stage == 3 ? 0.2 : 0.5);
        var plant = new Sculpt().Repeat(4, (s, i) =>
            s.Leaf([(0, up * 0.7 - 0.02, 0), Around(i * 1.57 + 0.4) * 0.5 * size + (0, up + size * (1 - i % 2 * 0.2), 0)], 0.5 * size, Leaf.Lighter(i * 0.06f)));
        return stage < 3 ? plant : plant.Cap((0, -0.27 * (up + 0.12), 0), (0.24 + up * 0.3, up + 0.12, 0.24 + up * 0.3), root, (0, 1, 0), 74);
    };

    /// <summary>Round bushes with something bright on them.</summary>
    static Func<int, Sculpt> Bushes(Color fruit, double size) => stage =>
        stage == 1 ? Sprout(DeepLeaf.Lighter(0.1f), 1.1, leaves: 4) : Bush(stage, (0.42 + stage * 0.14, 0.65 + stage * 0.22, 0.42 + stage * 0.14), DeepLeaf.Lighter(0.1f), 4, fruit, size);

    /// <summary>Vines that climb a pole, heavy with round fruits.</summary>
    static Func<int, Sculpt> Staked(Color fruit) => stage =>
    {
        if (stage == 1) return Sprout(Leaf.Darker(0.04f), 1.2, leaves: 3);
        var height = 0.5 + stage * 0.36;
        return Bush(stage, (0.66, height, 0.66), Leaf.Darker(0.04f), 3, fruit, 0.36).Box((0.1, height, 0.1), (0.16, 0.9, 0.16), DarkWood, round: 0);
    };

    /// <summary>Young leaves, then blossoms, then fruits on the upper half of a bush.</summary>
    static Sculpt Bush(int stage, Xyz radius, Color leaves, int fruits, Color fruit, double size) => new Sculpt()
        .Cap((0, 0, 0), radius, leaves, (0, 1, 0))
        .Repeat(fruits, (s, i) =>
        {
            var dot = stage switch { 2 => 0.34, 3 => size * 0.55, _ => size };
            var away = Around(i * Math.Tau / fruits + 0.6) * (0.82 - i % 2 * 0.2) + (0, 0.45 + i % 2 * 0.3, 0);
            s.Cap(away * radius + away * (-0.2 * dot), (dot, dot, dot), stage switch { 2 => leaves.Lighter(0.25f), 3 => Cream, _ => fruit }, away, 74);
        });

    /// <summary>Low leaves with something among them, or under them in the earth.</summary>
    static Func<int, Sculpt> Creeping(Color leaf, Color fruit, double high) => stage =>
    {
        if (stage == 1) return Sprout(leaf, 0.8, leaves: 3);
        var r = 0.35 + stage * 0.12;
        var leaves = new Sculpt().Ruffle((0, 0, 0), (r, 0.55, r), 5, 0.3, leaf, (0, 1, 0), 88);
        return stage switch
        {
            2 => leaves,
            3 => leaves.Repeat(2, (s, i) => s.Cap(Around(i * 3.1 + 0.8) * (r * 0.45) + (0, 0.42, 0), (0.24, 0.24, 0.24), White, (0, 1, 0), 74)),
            _ => leaves.Repeat(2, (s, i) => s.Cap(Around(i * 3.1 + 0.8) * (r * (1 - high * 1.5)) + (0, high, 0), (0.34, 0.36, 0.34), fruit, Around(i * 3.1 + 0.8) * 0.4 + (0, 1, 0), 74)),
        };
    };

    /// <summary>One tree for the whole field: a twig, a young crown, blossoms, fruits.</summary>
    static Func<int, Sculpt> Tree(Color leaves, Color fruit) => stage =>
    {
        if (stage == 1) return Sapling(leaves);
        double size = 0.35 + stage * 0.15, r = 1.75 * size, y = 2.7 * size;
        var tree = new Sculpt()
            .Tube([(0, 0, 0), (0, y, 0)], [0.34 * size, 0.24 * size], Bark, open: true)
            .Ruffle((0, y + r * 0.5, 0), (r, r * 0.9, r), 5, 0.12, leaves, (0, 1, 0), 135);
        return stage == 2 ? tree : tree.Repeat(9, (s, i) =>
        {
            var up = 0.85 - i * 0.13;
            var away = Around(i * 2.4) * Math.Sqrt(1 - up * up) + (0, up, 0);
            var dot = stage == 4 ? 0.36 : 0.22;
            s.Cap(away * (r * 0.9, r * 0.86, r * 0.9) + away * (-0.2 * dot) + (0, y + r * 0.5, 0), (dot, dot, dot), stage == 4 ? fruit : White, away, 74);
        });
    };

    /// <summary>Pods grow right out of the trunk.</summary>
    static Sculpt CocoaTree(int stage) => Broad(stage, Bark.Lighter(0.1f), DeepLeaf, (tree, i) =>
        tree.Lathe(Around(i * 1.26 + 0.3) * 0.42 + (0, 0.3 + i % 2 * 0.7, 0), [(0.1, 0), (0.32, 0.5), (0, 1.1)], stage == 4 ? Cocoa.Lighter(0.1f + i % 2 * 0.12f) : Young));

    /// <summary>Fingers that bend upward all around the stem.</summary>
    static Sculpt BananaPlant(int stage) => Broad(stage, Young, Leaf, (tree, i) =>
    {
        var (away, low) = (Around(i * 1.26 + 0.3), 0.65 + i % 2 * 0.4);
        tree.Tube([(0, low, 0), away * 0.8 + (0, low + 0.1, 0), away * 1.15 + (0, low + 1.2, 0)], [0.14, 0.28, 0], stage == 4 ? Yellow.Lighter(0.15f) : Young.Darker(0.1f), open: true);
    });

    /// <summary>A trunk under broad leaves; when it is grown, five fruits hang on it.</summary>
    static Sculpt Broad(int stage, Color trunk, Color leaves, Action<Sculpt, int> fruit)
    {
        if (stage == 1) return Sprout(leaves, 1.9, leaves: 5);
        var size = 0.4 + stage * 0.15;
        var tree = new Sculpt()
            .Tube([(0, 0, 0), (0, 2.7 * size, 0)], [0.36 * size, 0.22 * size], trunk, open: true)
            .Repeat(6, (s, i) =>
            {
                var (away, high) = (Around(i * Math.Tau / 6) * size, (3.6 - i % 2 * 0.4) * size);
                s.Leaf([(0, 2.5 * size, 0), away * 0.75 + (0, high, 0), away * 1.6 + (0, high - 0.1, 0), away * 2.1 + (0, high - 0.9 * size, 0)], 0.95 * size, leaves.Lighter(i % 3 * 0.08f));
            });
        return stage < 3 ? tree : tree.Repeat(5, fruit);
    }
}
