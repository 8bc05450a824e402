namespace Art;

// How the measures decide the movements: a giraffe bends deep to drink, an elephant takes its time.
sealed partial record FourLegs
{
    Gait Gait()
    {
        var rest = Legs * 0.9;
        return new(
            Bend: Bend(), Sink: Math.Clamp(Mouth(Bend()).Y, 0, Sink),
            Rest: (float)rest, Fold: (float)(1 - rest / Hip), Nap: Math.Min(Bend(rest) * 0.7f, 40), Trail: Trail(Rump.Y - rest),
            Step: 0.75f + 0.22f * (float)(Hip * Width));
    }

    /// <summary>How far the neck's root may sink into the chest.</summary>
    float Sink => (float)Depth * 0.22f;

    /// <summary>
    /// The degrees by which the neck bends until the mouth is at the ground. Beyond 80 the head comes between the legs,
    /// so short necks rather sink.
    /// </summary>
    int Bend(double sunk = 0)
    {
        var bend = 0;
        while (bend < 140 && Mouth(bend).Y - sunk > (bend < 80 ? 0 : Sink)) bend += 2;
        return bend;
    }

    /// <summary>Where the mouth is, or the trunk's end, which is always at the ground. The head turns back by half of the neck's bend.</summary>
    Vector3 Mouth(int bend)
    {
        if (Trunk > 0) return OnHead(0, 0, 0.8) with { Y = 0 } + (0, 0, 0.6 * Scale);
        return Chest + Bent(Neck, bend) + Bent(MuzzleAt * Head + (0, 0, Muzzle.Z * 0.6), bend / 2 + 6) + (0, -Muzzle.Y * 1.05, 0);

        static Xyz Bent(Vector3 way, float degrees) => Vector3.Transform(way, Matrix4x4.CreateRotationX(float.DegreesToRadians(degrees)));
    }

    /// <summary>The degrees by which a hanging tail swings back when its root is at this height.</summary>
    float Trail(double height)
    {
        var length = Tail == null ? 0 : -Tail.Build(Detail.Far).Bounds.Min.Y;
        return length > height * 0.9 ? (float)double.RadiansToDegrees(Math.Acos(height * 0.9 / length)) : 0;
    }
}
