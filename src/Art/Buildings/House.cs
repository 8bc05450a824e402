namespace Art;

/// <summary>What houses are put together from. Things on a wall are made looking along −Z; <see cref="East"/> turns them to the +X side.</summary>
static class House
{
    public const double South = 0, East = -90;

    /// <summary>Walls with a skirting of another colour and posts at the corners.</summary>
    public static Sculpt Walls(Xyz size, Color wall, Color skirting, Color posts) => new Sculpt()
        .Box((0, size.Y / 2, 0), size, wall, round: 0.1)
        .Box((0, size.Y * 0.11, 0), (size.X + 0.2, size.Y * 0.22, size.Z + 0.2), skirting, round: 0.08)
        .Pair((s, x) => s.Pair((_, z) => s.Box((x * size.X / 2, size.Y / 2, z * size.Z / 2), (0.5, size.Y, 0.5), posts, round: 0.12)));

    /// <summary>A shingled hip roof with a light border and rounded ridges, standing over the walls.</summary>
    public static Sculpt Roof(Xy size, double height, double ridge, Color color, Color trim)
    {
        double x = size.X / 2, z = size.Y / 2, rx = x >= z ? ridge / 2 : 0, rz = x >= z ? 0 : ridge / 2;
        return new Sculpt()
            .Box((0, 0.06, 0), (size.X + 0.3, 0.42, size.Y + 0.3), trim, round: 0.14)
            .Roof((0, 0.3, 0), size, height, ridge, color, courses: 6)
            .Pair((s, i) => s.Pair((_, j) => s.Tube([(i * x, 0.35, j * z), (i * rx, height + 0.3, j * rz)], 0.2, color.Darker(0.08f), open: true)))
            .Tube([(-rx, height + 0.3, -rz), (rx, height + 0.3, rz)], 0.24, color.Darker(0.08f));
    }

    /// <summary>A hall along Z under a round vault, its foot in the origin.</summary>
    public static Sculpt Vault(double width, double wall, double length, Color color)
    {
        Xy[] arch = [(-width / 2, 0), .. Enumerable.Range(0, 13).Select(i => (Xy)(-Math.Cos(i * Math.PI / 12) * width / 2, wall + Math.Sin(i * Math.PI / 12) * width / 2)), (width / 2, 0)];
        return new Sculpt().Extrude((0, 0, length / 2), arch, length, color, turn: (-90, 0, 0));
    }

    /// <summary>A striped awning that hangs from a wall, its back edge in the origin.</summary>
    public static Sculpt Awning(double width, double depth, double drop, int stripes, Color color, Color other)
    {
        var awning = new Sculpt();
        var w = width / stripes;
        return awning.Repeat(stripes, (s, i) =>
        {
            double left = -width / 2 + i * w, right = left + w, mid = left + w / 2;
            var stripe = i % 2 == 0 ? color : other;
            s.Panel([(left, 0, 0), (right, 0, 0), (right, -drop, -depth), (left, -drop, -depth)], stripe)
             .Panel([(left, -drop, -depth), (right, -drop, -depth), (right, -drop - w * 0.3, -depth - 0.06), (mid + w * 0.3, -drop - w * 0.52, -depth - 0.08),
                 (mid - w * 0.3, -drop - w * 0.52, -depth - 0.08), (left, -drop - w * 0.3, -depth - 0.06)], stripe.Darker(0.05f));
        })
        .Pair((s, side) => s.Panel(side > 0
            ? [(width / 2, 0, 0), (width / 2, -drop, 0), (width / 2, -drop, -depth)]
            : [(-width / 2, 0, 0), (-width / 2, -drop, -depth), (-width / 2, -drop, 0)], color));
    }

    /// <summary>A window with a frame, a sill and a streak of light, its lower edge in the origin.</summary>
    public static Sculpt Window(double width, double height, Color frame) => new Sculpt()
        .Box((0, height / 2, 0), (width + 0.4, height + 0.4, 0.3), frame, round: 0.1)
        .Panel([(-width / 2, height, -0.16), (width / 2, height, -0.16), (width / 2, 0, -0.16), (-width / 2, 0, -0.16)], Glass)
        .Panel([(-width * 0.1, height, -0.17), (width * 0.12, height, -0.17), (-width * 0.22, 0, -0.17), (-width * 0.44, 0, -0.17)], Glass.Lighter(0.45f))
        .Box((0, -0.15, -0.2), (width + 0.7, 0.22, 0.6), frame, round: 0.08);

    /// <summary>A door with a pane and a knob.</summary>
    public static Sculpt Door(double width, double height, Color wood, Color frame) => new Sculpt()
        .Box((0, height / 2 + 0.1, 0), (width + 0.5, height + 0.2, 0.3), frame, round: 0.1)
        .Box((0, height / 2, -0.08), (width, height, 0.3), wood, round: 0.06)
        .Box((0, height * 0.68, -0.18), (width * 0.62, height * 0.36, 0.16), wood.Lighter(0.25f), round: 0.05)
        .Panel([(-width * 0.25, height * 0.82, -0.27), (width * 0.25, height * 0.82, -0.27), (width * 0.25, height * 0.54, -0.27), (-width * 0.25, height * 0.54, -0.27)], Glass)
        .Cap((width * 0.36, height * 0.42, -0.24), (0.12, 0.12, 0.12), Yellow, (0, 0, -1));

    public static Sculpt Chimney(double height, Color brick, Color cap) => new Sculpt()
        .Box((0, height / 2, 0), (1.1, height, 1.1), brick, round: 0.1)
        .Box((0, height, 0), (1.5, 0.35, 1.5), cap, round: 0.12)
        .Drum((0, height + 0.1, 0), 0.34, 0.35, Dark.Lighter(0.2f));
}
