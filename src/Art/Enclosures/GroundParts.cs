namespace Art;

/// <summary>Water, rocks and small plants for enclosures.</summary>
static class GroundParts
{
    public static readonly Color ShallowWaterColor = Water.Lighter(0.6f);

    /// <summary>A pond with a soft outline, between stones.</summary>
    public static MeshBuilder Pond(double width, double depth) => new MeshBuilder()
        .Extrude((0, 0, 0), GetBlobOutline(width / 2, depth / 2, 20), 0.15, ShallowWaterColor, bevel: 0)
        .Add(WaterSurface(width * 0.9, depth * 0.88), (0, 0.16, 0))
        .Repeat(7, (s, i) =>
        {
            var (sin, cos) = Math.SinCos(i * Math.Tau / 7 + 0.2);
            var size = 0.85 + i * 5 % 4 * 0.15;
            s.Cap((cos * width * 0.53, -0.16, sin * depth * 0.53), (size, size * 0.75, size * 0.75),
                i % 2 == 0 ? Stone : Stone.Darker(0.1f), (0, 1, 0), 74, turn: (0, i * 50, 0));
        });

    /// <summary>The surface of a pond. It is darker in the middle, and glints appear on it from time to time.</summary>
    public static MeshBuilder WaterSurface(double width, double depth) => new MeshBuilder()
        .Add(Patch(width, depth, Water, 18), (0, 0, 0))
        .GradientDisc((0.02 * width, 0.01, 0.02 * depth), (width * 0.9, depth * 0.88), Water.Darker(0.14f), Water)
        .Repeat(4, (s, i) =>
            s.Add(Glint(i, width * 0.11), (width * 0.3 * Math.Sin(i * 2.4 + 0.6), 0.02, depth * 0.3 * Math.Cos(i * 2.4 + 0.6)), turn: -45));

    /// <summary>A glint on opaque water. Its low alpha does not make it transparent: it tells the shader when to light it up.</summary>
    /// <param name="index">Each index lights up at another time.</param>
    static MeshBuilder Glint(int index, double halfLength) => new MeshBuilder().Repeat(2, (s, i) => s
        .Add(new MeshBuilder()
            .Polygon([(-halfLength, 0, 0), (0, 0, 0.1), (halfLength, 0, 0), (0, 0, -0.1)], Water.Lighter(0.12f).Fade(0.1f + 0.1f * index)),
            (0, 0, 0), turn: 90 * i));

    /// <summary>A pond with leaves and pink water lilies.</summary>
    public static MeshBuilder LilyPond() => Pond(6.8, 5.4).Repeat(4, (s, i) =>
    {
        var (sin, cos) = Math.SinCos(i * 1.57 + 0.5);
        s.Disc((cos * 1.9, 0.2, sin * 1.4), 0.75, Leaf.Darker(0.1f));
        if (i % 2 == 0) s.Ruffle((cos * 1.9, 0.2, sin * 1.4), (0.5, 0.55, 0.5), 6, 0.35, Pink, (0, 1, 0), 85);
    });

    /// <summary>Wet clay around a small pool, with a few stones.</summary>
    public static MeshBuilder MudWallow(double width, double depth) => new MeshBuilder()
        .Extrude((0, 0, 0), GetBlobOutline(width / 2, depth / 2, 14), 0.22, "DDB184", bevel: 0.1)
        .Add(Patch(width * 0.82, depth * 0.8, "B98558"), (0, 0.23, 0))
        .Add(Patch(width * 0.54, depth * 0.5, ShallowWaterColor, 14), (0.3, 0.24, 0.1))
        .Add(Patch(width * 0.47, depth * 0.42, Water, 14), (0.3, 0.25, 0.1))
        .Repeat(4, (s, i) => s.Cap((width * 0.46 * Math.Cos(i * 1.3 + 2.4), 0, depth * 0.46 * Math.Sin(i * 1.3 + 2.4)), (0.7, 0.6, 0.6),
            i % 2 == 0 ? Stone : Stone.Lighter(0.2f), (0, 1, 0)));

    /// <summary>A flat patch of ground in another colour.</summary>
    public static MeshBuilder Patch(double width, double depth, Color color, int corners = 10) => new MeshBuilder()
        .Polygon([.. GetBlobOutline(width / 2, depth / 2, corners).Reverse().Select(p => (Xyz)(p.X, 0, p.Y))], color);

    /// <summary>A heap of round rocks with a dark entrance that faces +Z.</summary>
    public static MeshBuilder Cave(Color rock) => new MeshBuilder()
        .Cap((0, 0, -0.3), (2.9, 3.6, 2.6), rock, (0, 1, 0))
        .Cap((-2.1, 0, -0.4), (1.5, 2.2, 1.9), rock.Darker(0.08f), (0, 1, 0))
        .Cap((2.2, 0, 0), (1.4, 1.6, 1.6), rock.Lighter(0.1f), (0, 1, 0))
        .Cap((0, 0, 1.6), (1.4, 2.1, 0.95), Dark, (0, 1, 0), smoothness: 2);

    /// <summary>Flat rocks piled up, with the broadest at the bottom.</summary>
    public static MeshBuilder Mesa(Color rock) => new MeshBuilder()
        .Extrude((0, 0, 0), GetBlobOutline(3.3, 2.6, 9), 1.3, rock, bevel: 0.2)
        .Extrude((-0.6, 1.3, -0.4), GetBlobOutline(2.3, 1.8, 8), 1.3, rock.Lighter(0.12f), bevel: 0.2)
        .Extrude((-1, 2.6, -0.5), GetBlobOutline(1.3, 1.1, 7), 1.5, rock, bevel: 0.2);

    /// <summary>Steep mountains with snow on top, and a ledge to stand on.</summary>
    public static MeshBuilder Peaks(Color rock) => new MeshBuilder()
        .Lathe((-0.7, 0, -0.6), [(2.7, 0), (1.7, 2.6), (1, 4), (0, 5.6)], [rock, rock.Lighter(0.1f), White])
        .Lathe((1.7, 0, 0.2), [(1.8, 0), (0.7, 2.4), (0, 3.6)], [rock.Darker(0.08f), White])
        .Extrude((-1.8, 0, 1.4), GetBlobOutline(1.5, 1.2, 8), 1.1, rock.Lighter(0.2f), bevel: 0.15);

    public static MeshBuilder TermiteMounds() => new MeshBuilder()
        .Lathe((-0.6, 0, -0.3), [(1.5, 0), (1.1, 1.6), (0.8, 3.4), (0, 4.4)], "C9774F")
        .Lathe((1.2, 0, 0.3), [(1.1, 0), (0.8, 1.4), (0, 2.9)], "D98A60")
        .Lathe((-1.9, 0, 1), [(0.8, 0), (0.6, 0.9), (0, 1.8)], "D98A60");

    /// <summary>Canes with pointed leaves.</summary>
    public static MeshBuilder Bamboo() => new MeshBuilder().Repeat(7, (s, i) =>
    {
        double x = i * 0.78 - 2.9, z = i * 5 % 3 - 1, height = 4.6 + i * 3 % 4 * 0.6;
        s.Tube([(x, 0, z), (x + 0.2, height, z)], 0.2, i % 2 == 0 ? "A9CF5A" : "8FBF4C", open: true)
         .Leaf([(x + 0.2, height, z), (x + 1, height + 0.3, z + 0.5), (x + 1.6, height - 0.7, z + 0.9)], 0.6, Leaf)
         .Leaf([(x + 0.2, height, z), (x - 0.6, height + 0.3, z + 0.2), (x - 1.2, height - 0.8, z + 0.4)], 0.6, DeepLeaf.Lighter(0.1f));
    });

    /// <summary>A heap of fruit or corn.</summary>
    public static MeshBuilder Heap(Color color) => new MeshBuilder()
        .Cap((0, 0, 0), (2, 1.1, 1.7), color.Darker(0.12f), (0, 1, 0))
        .Repeat(7, (s, i) => s.Cap((Math.Sin(i * 2.4) * i * 0.24, 1.05 - i * 0.1, Math.Cos(i * 2.4) * i * 0.2), (0.5, 0.36, 0.4),
            color.Lighter(i % 3 * 0.12f), (0, 1, 0), 90, turn: (0, i * 50, 0)));

    public static MeshBuilder GrassTuft(Color color) => new MeshBuilder().Repeat(2, (s, i) =>
    {
        var (sin, cos) = Math.SinCos(i * 2.1);
        s.Leaf([(0, 0, 0), (sin * 0.15, 0.5, cos * 0.15), (sin * 0.5, 0.9, cos * 0.5)], 0.32, color.Lighter(i * 0.06f));
    });

    /// <summary>A few fallen leaves. They are pale, so that the animals stand out from them.</summary>
    public static MeshBuilder FallenLeaves() => new MeshBuilder().Repeat(4, (s, i) => s
        .Add(Patch(0.55, 0.32, i % 2 == 0 ? "A9BD5C" : "B5A85A", 4),
            (Math.Sin(i * 2.4) * (0.7 + i * 0.6), 0, Math.Cos(i * 2.4) * (0.6 + i * 0.4)), turn: i * 50));

    /// <summary>
    /// Two tufts of grass. Each blade is a single triangle that faces the camera, which is enough because enclosures are never rotated.
    /// The marker "Grass" is between them.
    /// </summary>
    public static MeshBuilder GrassBlades(Color color, double size) => new MeshBuilder().Repeat(6, (s, i) =>
    {
        double side = i % 3 - 1, shift = i / 3 * 1.1;
        s.Polygon([GetPoint(0.2 * side - 0.2, 0), GetPoint(0.62 * side, side == 0 ? 1.2 : 0.8), GetPoint(0.2 * side + 0.2, 0)],
            color.Lighter(0.12f * (i / 3)));
        // The outer blades stand farther back, so that the tuft has a round foot.
        Xyz GetPoint(double right, double up)
        {
            var back = 1.5 * right * right;
            return ((-0.7 * right - 0.7 * back) * size + shift, up * size, (0.7 * right - 0.7 * back) * size + 0.4 * shift);
        }
    }).AddMarker("Grass", (0.55, 0, 0.22));

    public static MeshBuilder FlowerPatch(Color color) => new MeshBuilder().Repeat(4, (s, i) => s
        .Add(Patch(0.5 - 0.05 * i, 0.5 - 0.05 * i, color.Lighter(0.1f * i), 5), (0.75 * Math.Sin(i * 2.4), 0, 0.75 * Math.Cos(i * 2.4))));

    /// <summary>A few flat stones.</summary>
    public static MeshBuilder Pebbles(Color stone) => new MeshBuilder().Repeat(3, (s, i) => s
        .Add(Patch(0.62 - 0.12 * i, 0.44 - 0.08 * i, stone.Lighter(0.1f * i), 6), (0.6 * i, 0, 0.45 * (i % 2)), turn: 40 * i));

    /// <summary>A trail of footprints in the snow.</summary>
    public static MeshBuilder SnowTracks(Color color) => new MeshBuilder().Repeat(5, (s, i) => s
        .Add(Patch(0.3, 0.4, color, 5), (0.25 * (i % 2 * 2 - 1) + 0.25 * i, 0, 0.6 * i), turn: 20));

    public static MeshBuilder Daisy(Color color) => GrassTuft(Leaf).Cap((0, 0.65, 0), (0.3, 0.14, 0.3), color, (0, 1, 0), 74);

    public static MeshBuilder IceCrystals(Color ice) => new MeshBuilder()
        .Cone((0, 0, 0), 0.4, 1.3, ice)
        .Cone((0.4, 0, 0.3), 0.3, 0.8, ice.Lighter(0.3f));

    /// <summary>The outline of an irregular oval around the origin.</summary>
    static Xy[] GetBlobOutline(double halfWidth, double halfDepth, int corners) =>
        [.. from i in Enumerable.Range(0, corners) let a = i * Math.Tau / corners let r = 1 + 0.07 * Math.Sin(3 * a + 1)
            select (Xy)(halfWidth * r * Math.Cos(a), halfDepth * r * Math.Sin(a))];
}
