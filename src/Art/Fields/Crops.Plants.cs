namespace Art;

// The plants, from small to large.
static partial class Crops
{
    /// <summary>Tall stalks with arching leaves; ripe cobs swell out of their husks.</summary>
    static Sculpt Maize(int stage)
    {
        if (stage == 1) return Sprout(Leaf);
        var height = 0.3 + stage * 0.6;
        var stalk = new Sculpt()
            .Lathe((0, -0.02, 0), [(0.2, 0), (0, height + 0.3)], Leaf)
            .Repeat(stage == 2 ? 3 : 4, (s, i) =>
            {
                var (away, low) = (Around(i * 2.4), height * (0.1 + i * 0.17));
                s.Leaf([(0, low, 0), away * 0.6 + (0, low + 0.6, 0), away * 1.25 + (0, low + 0.15, 0)], 0.62, Leaf.Lighter(i * 0.07f));
            });
        return stage < 4 ? stalk : stalk.Repeat(2, (s, i) => s.Lathe(Around(i * Math.PI + 0.8) * 0.12 + (0, height * (0.3 + i * 0.12), 0), [(0.12, 0), (0.33, 0.5), (0.3, 1.15), (0, 1.5)], [young, corn, corn], turn: (27, i * 180 + 45.8, 0)));
    }

    /// <summary>A tuft of leaves; when it is ripe, the root lifts its shoulders out of the earth.</summary>
    static Func<int, Sculpt> Roots(Color root) => stage =>
    {
        var (size, up) = stage < 4 ? (0.45 + stage * 0.27, 0) : (1.05, 0.75);
        var plant = new Sculpt().Repeat(stage < 4 ? 3 + stage : 4, (s, i) =>
            s.Leaf([(0, up - 0.02, 0), Around(i * 2.4 + 0.4) * 0.5 * size + (0, up + size * (1.1 - i % 2 * 0.2), 0)], 0.9 * size, Leaf.Lighter(i % 3 * 0.08f)));
        return stage < 4 ? plant : plant.Cap((0, 0, 0), (0.48, 0.95, 0.48), root, (0, 1, 0));
    };

    /// <summary>Round bushes with something bright on them.</summary>
    static Func<int, Sculpt> Bushes(Color fruit, double size) => stage =>
        stage == 1 ? Sprout(DeepLeaf.Lighter(0.1f), 1.1, leaves: 4) : Bush(stage, (0.42 + stage * 0.14, 0.65 + stage * 0.22, 0.42 + stage * 0.14), DeepLeaf.Lighter(0.1f), 4, fruit, size);

    /// <summary>A vine on its stake, with tiers of leaves and round fruits between them.</summary>
    static Func<int, Sculpt> Staked(Color fruit) => stage =>
    {
        if (stage == 1) return Sprout(Leaf.Darker(0.04f), 1.2, leaves: 3);
        var height = 0.5 + stage * 0.42;
        var vine = new Sculpt()
            .Ruffle((0, 0, 0), (0.46, height * 0.95, 0.46), 5, 0.25, Leaf.Darker(0.14f), (0, 1, 0), 88)
            .Box((0, height / 2 + 0.2, 0), (0.15, height + 0.4, 0.15), DarkWood.Lighter(0.15f), round: 0)
            .Repeat(5, (s, i) =>
            {
                var (away, low) = (Around(i * 2.5), height * (0.1 + i * 0.16));
                var wide = 1.1 - i * 0.1;
                s.Leaf([(0, low, 0), away * (0.6 * wide) + (0, low + 0.3, 0), away * wide + (0, low, 0)], 0.6, Leaf.Darker(0.1f).Lighter(i % 3 * 0.08f));
            });
        return stage == 2 ? vine : vine.Repeat(4, (s, i) =>
        {
            var (away, size) = (Around(i * 1.65 + 0.5), stage == 3 ? 0.2 : 0.37);
            s.Cap(away * 0.6 + (0, height * (0.3 + i % 2 * 0.32), 0), (size, size, size), stage == 3 ? young : fruit, away + (0, 0.5, 0), 125);
        });
    };

    /// <summary>Tall canes that bow under pink berries.</summary>
    static Sculpt Canes(int stage)
    {
        if (stage == 1) return Sprout(Leaf, 1.1, leaves: 4);
        var height = 0.5 + stage * 0.36;
        var canes = new Sculpt().Ruffle((0, 0, 0), (0.5, height * 0.85, 0.5), 5, 0.25, Leaf.Darker(0.06f), (0, 1, 0), 88).Repeat(7, (s, i) =>
        {
            var away = Around(i * 0.9);
            s.Leaf([away * 0.1, away * 0.45 + (0, height * (1 - i % 2 * 0.25), 0), away * 0.95 + (0, height * (0.75 - i % 2 * 0.3), 0)], 0.62, Leaf.Lighter(i % 3 * 0.07f));
        });
        return stage == 2 ? canes : canes.Repeat(6, (s, i) =>
        {
            var (away, size) = (Around(i * 1.05 + 0.4), stage == 3 ? 0.15 : 0.25);
            s.Cap(away * 0.78 + (0, height * (0.62 - i % 2 * 0.27), 0), (size, size * 1.25, size), stage == 3 ? White : "F2559A", away + (0, 0.6, 0), 115);
        });
    }

    /// <summary>A low dark thicket with clusters of black berries, some of them still red.</summary>
    static Sculpt Brambles(int stage)
    {
        if (stage == 1) return Sprout(DeepLeaf, 1.1, leaves: 4);
        var r = 0.5 + stage * 0.13;
        var thicket = new Sculpt().Ruffle((0, 0, 0), (r, 0.35 + stage * 0.17, r), 6, 0.22, DeepLeaf.Darker(0.05f), (0, 1, 0), 90);
        return stage == 2 ? thicket : thicket.Repeat(3, (s, i) =>
        {
            var away = Around(i * 2.1 + 0.6) * (r * 0.62);
            s.Repeat(3, (_, j) =>
            {
                var size = stage == 3 ? 0.16 : 0.25;
                s.Cap(away + Around(j * 2.1 + i) * (size * 0.85) + (0, 0.72 + j % 2 * 0.12, 0), (size, size, size), stage == 3 ? Pink : i == 2 && j == 1 ? "C2304F" : "4B2C78", (0, 1, 0) + away, 100);
            });
        });
    }

    /// <summary>Low rosettes; red cones hang out of them to all sides.</summary>
    static Sculpt Strawberries(int stage)
    {
        if (stage == 1) return Sprout(Leaf, 0.8, leaves: 3);
        var r = 0.36 + stage * 0.08;
        var leaves = new Sculpt().Ruffle((0, 0, 0), (r, 0.5, r), 5, 0.3, Leaf, (0, 1, 0), 88);
        return stage switch
        {
            2 => leaves,
            3 => leaves.Repeat(3, (s, i) => s.Cap(Around(i * 2.1 + 0.8) * (r * 0.5) + (0, 0.4, 0), (0.2, 0.12, 0.2), White, (0, 1, 0), 74)),
            _ => leaves.Repeat(4, (s, i) =>
            {
                var away = Around(i * 1.57 + 0.5);
                s.Lathe(away * (r * 0.92) + (0, 0.36, 0), [(0, -0.46), (0.25, -0.08), (0, 0.14)], Red.Darker(0.04f), turn: (-58, i * 90 + 28.6, 0));
            }),
        };
    }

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
            _ => leaves.Repeat(3, (s, i) => s.Cap(Around(i * 2.1 + 0.8) * (r * (1 - high * 1.5)) + (0, high, 0), (0.38, 0.4, 0.38), fruit, Around(i * 2.1 + 0.8) * 0.4 + (0, 1, 0), 74)),
        };
    };

    /// <summary>One tree for the whole field: a twig, a young crown, blossoms, fruits.</summary>
    /// <param name="wide">The crown beside that of an apple tree.</param>
    static Func<int, Sculpt> Tree(Color leaves, Color fruit, double wide = 1, double high = 1) => stage =>
    {
        if (stage == 1) return Sapling(leaves);
        var size = 0.35 + stage * 0.15;
        Xyz crown = (1.2 * size * wide, 1.2 * size * high, 1.2 * size * wide), top = (0, 2.9 * size + crown.Y * 0.95, 0);
        var tree = new Sculpt()
            .Tube([(0, 0, 0), (0, 2.9 * size, 0)], [0.36 * size, 0.22 * size], Bark, open: true)
            .Repeat(3, (s, i) => s.Cap(Lobe(i), crown, leaves.Lighter(i * 0.03f), Around(i * 2.1) + (0, -0.2, 0), 118))
            .Cap(top, crown, leaves.Lighter(0.08f), (0, 1, 0), 100);
        return stage == 2 ? tree : tree.Repeat(6, (s, i) =>
        {
            var away = Around(i * 2.1 + i / 3 * 1.05) + (0, 0.25 + i / 3 * 0.35, 0);
            var dot = stage == 4 ? 0.42 : 0.22;
            s.Cap((i < 3 ? Lobe(i) : top) + away * 0.82 * crown, (dot, dot, dot), stage == 4 ? fruit : White, away, 95);
        });

        Xyz Lobe(int i) => Around(i * 2.1) * (0.62 * crown.X) + (0, 3 * size, 0);
    };

    /// <summary>Pods grow right out of the trunk.</summary>
    static Sculpt CocoaTree(int stage) => Broad(stage, Bark.Lighter(0.1f), DeepLeaf, (tree, i) =>
        tree.Lathe(Around(i * 1.26 + 0.3) * 0.42 + (0, 0.3 + i % 2 * 0.7, 0), [(0.1, 0), (0.32, 0.5), (0, 1.1)], stage == 4 ? cocoa.Lighter(0.1f + i % 2 * 0.12f) : young));

    /// <summary>Fingers that bend upward all around the stem.</summary>
    static Sculpt BananaPlant(int stage) => Broad(stage, young, Leaf, (tree, i) =>
    {
        var (away, low) = (Around(i * 1.26 + 0.3), 0.65 + i % 2 * 0.4);
        tree.Tube([(0, low, 0), away * 0.8 + (0, low + 0.1, 0), away * 1.15 + (0, low + 1.2, 0)], [0.14, 0.28, 0], stage == 4 ? Yellow.Lighter(0.15f) : young.Darker(0.1f), open: true);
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
