namespace Art;

/// <summary>
/// An animal on four legs, described by its measures in units. It looks along +Z with the origin between its feet.
/// Joints: Body, Neck, Head, Eyes, Ear1, Ear2, Tail, and Leg1 to Leg4 (right and left in front, right and left behind).
/// </summary>
sealed record FourLegs
{
    public required Color Coat { get; init; }

    /// <summary>Muzzle, belly and feet.</summary>
    public Color Light { get; init; } = Cream;
    public Color? Feet { get; init; }
    public Color Nose { get; init; } = Dark;

    /// <summary>The trunk: from chest to rump, side to side, back to belly.</summary>
    public double Length { get; init; } = 2.3;
    public double Width { get; init; } = 1;
    public double Depth { get; init; } = 1;

    /// <summary>From the ground to the belly.</summary>
    public double Legs { get; init; } = 0.6;
    public double LegWidth { get; init; } = 0.36;

    /// <summary>From the top of the chest to the middle of the head.</summary>
    public Xyz Neck { get; init; } = (0, 0.3, 0.35);
    public double NeckWidth { get; init; } = 0.6;

    /// <summary>Half the width, height and length of the head.</summary>
    public Xyz Head { get; init; } = (0.52, 0.47, 0.45);
    public Xyz Muzzle { get; init; } = (0.27, 0.19, 0.2);
    public double Eyes { get; init; } = 0.1;

    /// <summary>A right ear and where it stands: parts of the head's half width and half height.</summary>
    public Sculpt? Ear { get; init; }
    public Xy EarAt { get; init; } = (0.66, 0.66);
    public double EarTilt { get; init; } = 30;
    public Sculpt? Tail { get; init; }

    /// <summary>What only this species has: a mane, horns, stripes.</summary>
    public Action<Sculpt, FourLegs>? Marks { get; init; }

    public Xyz Chest => (0, Legs + Depth * 0.62, Length * 0.33);
    public Xyz HeadAt => Chest + Neck;
    public Xyz Rump => (0, Legs + Depth * 0.75, -Length * 0.47);

    public Sculpt Build()
    {
        var sculpt = new Sculpt()
            .Joint("Body", (0, Legs + Depth / 2, 0))
            .Joint("Neck", Chest, "Body")
            .Joint("Head", HeadAt, "Neck")
            .Joint("Tail", Rump, "Body");
        Trunk(sculpt);
        Limbs(sculpt);
        Face(sculpt);
        if (Tail != null) sculpt.Add(Tail, Rump, joint: "Tail");
        Marks?.Invoke(sculpt, this);
        return sculpt;
    }

    void Trunk(Sculpt sculpt)
    {
        double w = Width / 2, d = Depth / 2, mid = Legs + d;
        sculpt
            .Loft([(0, mid + d * 0.12, -Length * 0.5), (0, mid + d * 0.08, -Length * 0.36), (0, mid - d * 0.02, 0), (0, mid + d * 0.08, Length * 0.3), (0, mid + d * 0.2, Length * 0.5)],
                [(w * 0.5, d * 0.5), (w * 0.95, d * 0.95), (w * 0.92, d * 0.92), (w, d * 1.04), (w * 0.5, d * 0.55)], [Coat], "Body")
            .Tube([Chest, HeadAt], [NeckWidth / 2 * 1.15, NeckWidth / 2], Coat, "Neck", open: true);
    }

    void Limbs(Sculpt sculpt)
    {
        double r = LegWidth / 2, hip = Legs + Depth * 0.45;
        foreach (var (number, side, z) in (ReadOnlySpan<(int, int, double)>)[(1, 1, 0.3), (2, -1, 0.3), (3, 1, -0.34), (4, -1, -0.34)])
        {
            var (name, x, at) = ($"Leg{number}", side * (Width / 2 - r * 0.95), Length * z);
            sculpt.Joint(name, (x, hip, at), "Body")
                .Tube([(x, hip, at), (x, Legs * 0.6, at), (x, r * 0.5, at)], [r * 1.35, r * 1.05, r * 0.95], Coat, name, open: true)
                .Cap((x, 0, at + r * 0.3), (r * 1.25, r * 1.15, r * 1.5), Feet ?? Light, (0, 1, 0), 90, name);
        }
    }

    void Face(Sculpt sculpt)
    {
        var (head, r, m) = (HeadAt, Head, Muzzle);
        var snout = new Xyz(head.X, head.Y - r.Y * 0.34f, head.Z + r.Z * 0.84f);
        sculpt.Ball(head, r, Coat, "Head")
            .Eyes(head, r, r.X * 0.46, r.Y * 0.14, Eyes)
            .Pair((s, side) => s.Ball((snout.X + side * m.X * 0.42, snout.Y, snout.Z), (m.X * 0.62, m.Y, m.Z), Light, "Head"))
            .Ball((snout.X, snout.Y + m.Y * 0.75, snout.Z + m.Z * 0.72), (m.X * 0.36, m.Y * 0.4, m.Z * 0.4), Nose, "Head");
        if (Ear == null) return;
        foreach (var (name, side) in (ReadOnlySpan<(string, int)>)[("Ear1", 1), ("Ear2", -1)])
        {
            Vector3 at = head + new Xyz(side * r.X * EarAt.X, r.Y * EarAt.Y, 0);
            var place = Matrix4x4.CreateRotationZ(-float.DegreesToRadians((float)EarTilt)) * Matrix4x4.CreateScale(side, 1, 1) * Matrix4x4.CreateTranslation(at);
            sculpt.Joint(name, at, "Head").Add(Ear, place, name);
        }
    }
}
