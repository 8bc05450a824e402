namespace Art;

// The plants, from small to large.
static partial class Crops
{
    /// <summary>Tall stalks with bent leaves; the cobs show yellow when they are ripe.</summary>
    static Sculpt Maize(int stage)
    {
        if (stage == 1) return Sprout();
        var height = 0.4 + stage * 0.55;
        var stalk = new Sculpt()
            .Cone((0, 0, 0), 0.17, height + 0.25, Leaf)
            .Repeat(3, (s, i) =>
            {
                var away = Around(i * 2.1);
                s.Leaf([(0, height * (0.2 + i * 0.2), 0), away * 0.55 + (0, height * (0.55 + i * 0.2), 0), away * 1.05 + (0, height * (0.35 + i * 0.2), 0)], 0.42, Leaf.Lighter(i * 0.07f));
            });
        return stage < 4 ? stalk : stalk.Lathe((0.2, height * 0.42, -0.2), [(0.14, 0), (0.32, 0.4), (0, 1.15)], Corn);
    }

    /// <summary>Leaves over a root that pushes out of the earth.</summary>
    static Func<int, Sculpt> Roots(Color root, double plump) => stage =>
    {
        var size = 0.4 + stage * 0.22;
        var leaves = new Sculpt().Repeat(stage == 1 ? 2 : 3, (s, i) =>
        {
            var away = Around(i * 2.1 + 0.4);
            s.Leaf([(0, 0, 0), away * 0.3 * size + (0, size * 0.9, 0), away * 0.9 * size + (0, size * 0.85, 0)], 0.5 * size, Leaf.Lighter(i * 0.08f));
        });
        var up = stage == 4 ? plump * 1.1 : 0;
        return stage < 3 ? leaves : new Sculpt().Add(leaves, (0, up, 0)).Cap((0, up * 0.4, 0), (plump, plump, plump), root, (0, 1, 0), 90);
    };

    /// <summary>Round bushes with something bright on them.</summary>
    static Func<int, Sculpt> Dots(Color fruit, double size) => stage =>
    {
        if (stage == 1) return Sprout();
        var r = 0.28 + stage * 0.13;
        var bush = new Sculpt().Cap((0, r * 0.6, 0), (r, r * 1.1, r), DeepLeaf.Lighter(0.1f), (0, 1, 0), 125);
        return stage switch
        {
            2 => bush,
            3 => bush.Cap((0, r * 1.6, 0), (0.2, 0.16, 0.2), Cream, (0, 1, 0), 74),
            _ => bush.Repeat(3, (s, i) => s.Cap(Around(i * 2.1 + 1.1) * (r * 0.62) + (0, r * 1.4, 0), (size * 0.85, size * 0.85, size * 0.85), fruit, Around(i * 2.1 + 1.1) * 0.5 + (0, 1, 0), 74)),
        };
    };

    /// <summary>Vines on poles, heavy with round fruits.</summary>
    static Func<int, Sculpt> Staked(Color fruit) => stage =>
    {
        if (stage == 1) return Sprout();
        var height = 0.3 + stage * 0.38;
        var vine = new Sculpt()
            .Cone((0, 0, 0), 0.1, height + 0.6, Wood)
            .Lathe((0, 0, 0), [(0.3, 0.05), (0.48, height * 0.55), (0, height + 0.1)], Leaf.Darker(0.08f));
        return stage < 3 ? vine : vine.Repeat(3, (s, i) =>
            s.Cap(Around(i * 2.1) * 0.42 + (0, height * (0.35 + i * 0.2), 0), (0.27, 0.27, 0.27), stage == 4 ? fruit : Young.Lighter(0.2f), Around(i * 2.1) + (0, 0.5, 0), 74));
    };

    /// <summary>Low leaves with hanging fruits.</summary>
    static Func<int, Sculpt> Creeping(Color fruit) => stage =>
    {
        if (stage == 1) return Sprout();
        var r = 0.3 + stage * 0.12;
        var leaves = new Sculpt().Ruffle((0, 0, 0), (r, 0.5, r), 5, 0.3, Leaf, (0, 1, 0), 88);
        return stage < 3 ? leaves : leaves.Repeat(2, (s, i) =>
            s.Cap(Around(i * 3.1 + 0.8) * (r * 0.8) + (0, 0.3, 0), (0.26, 0.32, 0.26), stage == 4 ? fruit : White, Around(i * 3.1 + 0.8) + (0, 0.8, 0), 74));
    };

    /// <summary>One tree for the whole field: a twig, a young crown, blossoms, fruits.</summary>
    static Func<int, Sculpt> Tree(Color leaves, Color fruit) => stage =>
    {
        if (stage == 1) return Sprout(1.9);
        double size = 0.35 + stage * 0.15, r = 1.75 * size, y = 2.7 * size;
        var tree = new Sculpt()
            .Tube([(0, 0, 0), (0, y, 0)], [0.34 * size, 0.24 * size], Bark, open: true)
            .Ruffle((0, y + r * 0.5, 0), (r, r * 0.9, r), 5, 0.12, leaves, (0, 1, 0), 135);
        return stage == 2 ? tree : tree.Repeat(8, (s, i) =>
        {
            var at = Around(i * 2.4) * (0.92 - i * 0.06) + (0, i * 0.12 - 0.1, 0);
            s.Cap(at * (r, r * 0.9, r) + (0, y + r * 0.5, 0), stage == 4 ? (0.34, 0.34, 0.34) : (0.2, 0.14, 0.2), stage == 4 ? fruit : White, at, 74);
        });
    };

    /// <summary>Pods grow right out of the trunk.</summary>
    static Sculpt CocoaTree(int stage)
    {
        if (stage == 1) return Sprout(1.9);
        var size = 0.4 + stage * 0.15;
        var tree = new Sculpt()
            .Tube([(0, 0, 0), (0, 3 * size, 0)], [0.36 * size, 0.26 * size], Bark.Lighter(0.1f), open: true)
            .Repeat(8, (s, i) => s.Leaf([(0, 2.6 * size, 0), Around(i * 2.4) * size + (0, (3.6 - i % 2 * 0.5) * size, 0), Around(i * 2.4) * 1.9 * size + (0, 2.5 * size, 0)], 1.05 * size, DeepLeaf.Lighter(i % 3 * 0.08f)));
        return stage < 3 ? tree : tree.Repeat(4, (s, i) =>
            s.Lathe(Around(i * 1.57 + 0.8) * 0.42 + (0, 0.35 + i % 2 * 0.8, 0), [(0, 0), (0.3, 0.45), (0, 1)], stage == 4 ? Cocoa.Lighter(i % 2 * 0.15f) : Young));
    }

    static Sculpt BananaPlant(int stage)
    {
        if (stage == 1) return Sprout(1.9);
        var size = 0.35 + stage * 0.15;
        var plant = new Sculpt()
            .Tube([(0, 0, 0), (0, 2.4 * size, 0)], [0.42 * size, 0.26 * size], Young, open: true)
            .Repeat(7, (s, i) => s.Leaf([(0, 2.2 * size, 0), Around(i * 2.4) * size + (0, (3.9 - i % 2 * 0.5) * size, 0), Around(i * 2.4) * 2.3 * size + (0, (3 - i % 2 * 0.5) * size, 0)], 0.95 * size, Leaf.Lighter(i % 3 * 0.08f)));
        return stage < 3 ? plant : plant.Repeat(2, (s, i) =>
            s.Ruffle((0.62 - i * 1.1, 1.55, -0.6 + i), (0.45, 0.62, 0.45), 5, 0.3, stage == 4 ? Yellow : Young.Darker(0.1f), (0, 1, 0)));
    }

    /// <summary>One step away from the middle, in a direction.</summary>
    static Xyz Around(double angle) => (Math.Sin(angle), 0, Math.Cos(angle));
}
