namespace Art;

/// <summary>The lower halves of faces, for <see cref="Quadruped.AddSnout"/>.</summary>
static class Snouts
{
    /// <summary>Two cheeks, a chin and a nose, as cats, dogs and bears have.</summary>
    public static void Soft(MeshBuilder mesh, Quadruped body)
    {
        var muzzleRadius = body.MuzzleRadius;
        var muzzleCenter = body.MuzzleCenter;
        mesh.ForBothSides((s, side) =>
            s.Cap(muzzleCenter + (side * muzzleRadius.X * 0.42, 0, 0), (muzzleRadius.X * 0.62, muzzleRadius.Y, muzzleRadius.Z),
                body.LightColor, (side * 0.2, 0, 1), 110, "Head"))
            .Cap(muzzleCenter + (0, -muzzleRadius.Y * 0.7, -muzzleRadius.Z * 0.1),
                (muzzleRadius.X * 0.55, muzzleRadius.Y * 0.7, muzzleRadius.Z * 0.85), body.LightColor.Darker(0.1f),
                (0, -0.5, 1), 100, "Head")
            .Cap(muzzleCenter + (0, muzzleRadius.Y * 0.75, muzzleRadius.Z * 0.65),
                (muzzleRadius.X * 0.38, muzzleRadius.Y * 0.42, muzzleRadius.Z * 0.45), body.NoseColor, (0, 0.3, 1), 110, "Head");
    }

    /// <summary>One simple part instead of <see cref="Soft"/>, for sculptures.</summary>
    public static void Blunt(MeshBuilder mesh, Quadruped body) =>
        mesh.Cap(body.MuzzleCenter, (body.MuzzleRadius.X * 0.9, body.MuzzleRadius.Y * 1.3, body.MuzzleRadius.Z * 1.15), body.LightColor,
            (0, 0, 1), 100, "Head");

    /// <summary>A long face with nostrils and a smile, as grazing animals have.</summary>
    public static void Long(MeshBuilder mesh, Quadruped body)
    {
        var (muzzleCenter, muzzleRadius) = (body.MuzzleCenter, body.MuzzleRadius);
        var snoutBase = body.OnHead(0, 0, 0.1);
        var (width, height) = (body.HeadRadius.X * 0.88, body.HeadRadius.Y * 0.88);
        mesh.Loft([snoutBase, snoutBase * 0.3 + muzzleCenter * 0.7, muzzleCenter,
            muzzleCenter + (0, -muzzleRadius.Z * 0.08, muzzleRadius.Z * 0.66), muzzleCenter + (0, -muzzleRadius.Z * 0.12, muzzleRadius.Z)],
            [(width, height), (width * 0.3 + muzzleRadius.X * 0.66, height * 0.3 + muzzleRadius.Y * 0.66), (muzzleRadius.X, muzzleRadius.Y),
                (muzzleRadius.X * 0.74, muzzleRadius.Y * 0.74), (0, 0)],
            [body.HeadColor ?? body.CoatColor, body.LightColor, body.LightColor, body.LightColor], "Head", open: true);
        Nostrils(mesh, muzzleCenter, muzzleRadius, body.NoseColor);
        mesh.Smile(muzzleCenter, muzzleRadius, -muzzleRadius.Y * 0.35, muzzleRadius.X * 0.9, body.NoseColor);
    }

    /// <summary>A flat round nose, as pigs have.</summary>
    public static void Disc(MeshBuilder mesh, Quadruped body)
    {
        var (muzzleCenter, muzzleRadius) = (body.MuzzleCenter, body.MuzzleRadius);
        mesh.Loft([body.OnHead(0, -0.15, 0.5), muzzleCenter],
            [(muzzleRadius.X * 1.05, muzzleRadius.Y * 1.05), (muzzleRadius.X, muzzleRadius.Y)], [body.LightColor], "Head");
        mesh.ForBothSides((s, side) =>
            s.Cap(muzzleCenter + (side * muzzleRadius.X * 0.4, 0, muzzleRadius.X * 0.2),
                (muzzleRadius.X * 0.17, muzzleRadius.Y * 0.3, muzzleRadius.X * 0.12), body.NoseColor, (0, 0, 1), 74,
                "Head", smoothness: 2));
    }

    /// <summary>Two nostrils on the front of a muzzle.</summary>
    public static void Nostrils(MeshBuilder mesh, Xyz center, Xyz radius, Color color) => mesh.ForBothSides((s, side) =>
        s.Cap(Face.PointAt(center, radius, side * radius.X * 0.42, radius.Y * 0.32),
            (radius.X * 0.13, radius.Y * 0.16, radius.X * 0.08), color,
            (0, 0, 1), 74, "Head", Face.RotationAt(radius, side * radius.X * 0.42, radius.Y * 0.32), smoothness: 2));
}
