namespace Art;

/// <summary>Eyes and mouths for animals and people.</summary>
static class Face
{
    /// <summary>The arcs of closed eyes are built this much closer to the center of the head, so that they are hidden inside it.</summary>
    const float HiddenLidScale = 0.8f;

    /// <summary>The joint "Lids" is scaled by this factor to bring the arcs of the closed eyes to the surface of the head.</summary>
    public const float VisibleLidScale = 1.025f / HiddenLidScale;

    /// <summary>
    /// The arcs of closed eyes. They are hidden inside the head until the joint "Lids" is scaled by <see cref="VisibleLidScale"/>. The
    /// joint "Head" must exist.
    /// </summary>
    /// <param name="headRadius">The radius around the eyes: that of the patch if they are on a patch of colour.</param>
    /// <param name="x">Half the distance between the eyes.</param>
    /// <param name="y">Their height above the center of the head.</param>
    public static MeshBuilder Lids(this MeshBuilder mesh, Xyz headCenter, Xyz headRadius, double x, double y,
        double eyeRadius, Color? color = null)
    {
        return mesh.Joint("Lids", headCenter, "Head").ForBothSides((s, side) =>
        {
            var (eyePosition, rotation) =
                (PointAt(default, headRadius, side * x, y), (Vector3)RotationAt(headRadius, side * x, y) * (MathF.PI / 180));
            Xyz GetPoint(double across, double up) =>
                headCenter + (eyePosition
                    + (Xyz)Vector3.Transform(new Xyz((float)across, (float)up, -0.15f * (float)(across * across)) * eyeRadius,
                    Quaternion.CreateFromYawPitchRoll(rotation.Y, rotation.X, 0))) * HiddenLidScale;
            s.Tube([GetPoint(-1, 0.25), GetPoint(-0.45, -0.25), GetPoint(0.45, -0.25), GetPoint(1, 0.25)], eyeRadius * 0.11,
                color ?? Dark, "Lids", open: true);
        });
    }

    /// <summary>
    /// Two dark eyes, each with a white highlight. Flattening the joint "Eyes" makes them blink. The joint "Head" must exist.
    /// </summary>
    /// <param name="x">Half the distance between the eyes.</param>
    /// <param name="y">Their height above the center of the head.</param>
    public static MeshBuilder Eyes(this MeshBuilder mesh, Xyz headCenter, Xyz headRadius, double x, double y, double eyeRadius) =>
        mesh.Joint("Eyes", PointAt(headCenter, headRadius, 0, y), "Head").ForBothSides((s, side) =>
        {
            var rotation = RotationAt(headRadius, side * x, y);
            Vector3 eyePosition = PointAt(headCenter, headRadius, side * x, y);
            s.Cap(eyePosition, (eyeRadius * 0.8, eyeRadius, eyeRadius * 0.45), Dark, (0, 0, 1), 120, "Eyes", rotation, smoothness: 4)
             .Cap(eyePosition + new Vector3(-0.2f, 0.34f, 0.38f) * (float)eyeRadius, (eyeRadius * 0.3, eyeRadius * 0.3, eyeRadius * 0.14),
                 White, (0, 0, 1), 74, "Eyes", rotation, smoothness: 2);
        });

    /// <summary>A smiling mouth on the front of a head or a muzzle.</summary>
    /// <param name="y">The height of the mouth above the center.</param>
    /// <param name="opening">How far the mouth is open, as a share of its width.</param>
    /// <param name="segments">More segments make a rounder curve.</param>
    public static MeshBuilder Smile(this MeshBuilder mesh, Xyz center, Xyz radius, double y, double width,
        Color color, double opening = 0.16, string joint = "Head", int segments = 4)
    {
        return mesh.Repeat(segments, (s, i) =>
            s.Polygon([.. new[] { GetPoint(i, opening), GetPoint(i + 1, opening), GetPoint(i + 1, 0), GetPoint(i, 0) }.Distinct()], color,
                joint));

        // Both lips are curves that meet at the corners of the mouth.
        Xyz GetPoint(int corner, double lipDrop)
        {
            var x = (double)corner / segments - 0.5;
            return PointAt(center, radius, x * width, y + (0.88 * x * x - 0.12 - lipDrop * (1 - 4 * x * x)) * width) + (0, 0, 0.015);
        }
    }

    /// <summary>The point on the front of a ball, by its offset from the center.</summary>
    public static Xyz PointAt(Xyz center, Xyz radius, double x, double y) =>
        (center.X + x, center.Y + y,
            center.Z + radius.Z * Math.Sqrt(Math.Max(0, 1 - x * x / (radius.X * radius.X) - y * y / (radius.Y * radius.Y))));

    /// <summary>The rotation with which a flat part lies on the ball at <see cref="PointAt"/>.</summary>
    public static Xyz RotationAt(Xyz radius, double x, double y)
    {
        Vector3 point = PointAt(default, radius, x, y), radii = radius, normal = Vector3.Normalize(point / (radii * radii));
        return (-double.RadiansToDegrees(Math.Asin(normal.Y)), double.RadiansToDegrees(Math.Atan2(normal.X, normal.Z)), 0);
    }
}
