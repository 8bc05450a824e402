namespace Art;

// How the measures decide the movements: a giraffe bends deep to drink, an elephant takes its time.
sealed partial record FourLegs
{
    Gait Gait()
    {
        var rest = Legs * 0.9;
        var bend = Bend(0);
        return new(
            Bend: bend, Sink: (float)Math.Clamp(Mouth(bend, 0), 0, Depth * 0.22),
            Rest: (float)rest, Fold: (float)(1 - rest / Hip), Nap: Math.Min(Bend(rest) * 0.7f, 40), Trail: Trail(Rump.Y - rest),
            Step: 0.75f + 0.22f * (float)(Hip * Width));
    }

    /// <summary>The degrees by which the neck bends until the mouth is at the ground.</summary>
    int Bend(double sunk)
    {
        var bend = 0;
        while (bend < 140 && Mouth(bend, sunk) > 0) bend += 2;
        return bend;
    }

    /// <summary>The height of the mouth, or of the trunk's end. The head turns back by half of the neck's bend.</summary>
    double Mouth(int bend, double sunk)
    {
        return Chest.Y - sunk + Bent(Neck, bend) + Bent(MuzzleAt * Head + (0, 0, Muzzle.Z * 0.6), bend / 2 + 6) - Muzzle.Y * 1.05 - Trunk;

        static double Bent(Vector3 way, float degrees) => Vector3.Transform(way, Matrix4x4.CreateRotationX(float.DegreesToRadians(degrees))).Y;
    }

    /// <summary>The degrees by which a hanging tail swings back when its root is at this height.</summary>
    float Trail(double height)
    {
        var length = Tail == null ? 0 : -Tail.Build(Detail.Far).Bounds.Min.Y;
        return length > height * 0.9 ? (float)double.RadiansToDegrees(Math.Acos(height * 0.9 / length)) : 0;
    }
}
