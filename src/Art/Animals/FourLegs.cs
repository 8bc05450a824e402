namespace Art;

/// <summary>
/// An animal on four legs, described by its measures in units. It looks along +Z with the origin between its feet.
/// Joints: Body, Neck, Head, Eyes, Ear1, Ear2, Tail, and Leg1 to Leg4 (right and left in front, right and left behind).
/// </summary>
sealed record FourLegs
{
    public required Color Coat { get; init; }

    /// <summary>Rings around trunk, neck and legs: their colour, how far apart they are, and how much of that is theirs.</summary>
    public (Color Color, double Apart, double Part)? Stripes { get; init; }

    /// <summary>Muzzle, belly and feet.</summary>
    public Color Light { get; init; } = Cream;
    public Color? Feet { get; init; }

    /// <summary>How high the colour of the feet reaches.</summary>
    public double Sock { get; init; } = 0.2;
    public Color Nose { get; init; } = Dark;

    /// <summary>The trunk: from chest to rump, side to side, back to belly.</summary>
    public double Length { get; init; } = 2.1;
    public double Width { get; init; } = 1.1;
    public double Depth { get; init; } = 1.1;

    /// <summary>From the ground to the belly.</summary>
    public double Legs { get; init; } = 0.6;
    public double LegWidth { get; init; } = 0.4;

    /// <summary>From the top of the chest to the middle of the head.</summary>
    public Xyz Neck { get; init; } = (0, 0.3, 0.35);
    public double NeckWidth { get; init; } = 0.6;

    /// <summary>Half the width, height and length of the head.</summary>
    public Xyz Head { get; init; } = (0.6, 0.54, 0.5);
    public Xyz Muzzle { get; init; } = (0.3, 0.17, 0.2);
    public double Eyes { get; init; } = 0.12;

    /// <summary>A right ear and where it stands, in parts of the head's half width, height and length.</summary>
    public Sculpt? Ear { get; init; }
    public Xyz EarAt { get; init; } = (0.66, 0.72, 0);
    public double EarTilt { get; init; } = 30;
    public Sculpt? Tail { get; init; }

    /// <summary>1 for the grown-up; spots and horns shrink by it.</summary>
    public double Scale { get; init; } = 1;

    /// <summary>What only this species has: a mane, horns, spots.</summary>
    public Action<Sculpt, FourLegs>? Extras { get; init; }

    /// <summary>The same animal as a child: smaller, on a short body, with a large head and larger eyes.</summary>
    public FourLegs Young() => this with
    {
        Scale = 0.6, Stripes = Stripes is var (color, apart, part) ? (color, apart * 0.62, part) : null,
        Length = Length * 0.52, Width = Width * 0.6, Depth = Depth * 0.58, Legs = Legs * 0.55, LegWidth = LegWidth * 0.64, Sock = Sock * 0.6,
        Neck = Neck * 0.6, NeckWidth = NeckWidth * 0.65, Head = Head * 0.78, Muzzle = Muzzle * 0.74, Eyes = Eyes * 0.85,
        Ear = Ear == null ? null : new Sculpt().Add(Ear, (0, 0, 0), scale: 0.8),
        Tail = Tail == null ? null : new Sculpt().Add(Tail, (0, 0, 0), scale: 0.6),
    };

    /// <summary>An animal for the table of models.</summary>
    public static Model Row(string name, FourLegs body) =>
        new(name, Budget.Animal, body.Build) { Moves = FourLegsMoves.Graph(body.Reach()) };

    public Xyz Chest => (0, Legs + Depth * 0.62, Length * 0.33);
    public Xyz HeadAt => Chest + Neck;

    /// <summary>A place on the head, in parts of its half width, height and length.</summary>
    public Xyz OnHead(double x, double y, double z) => HeadAt + (Head.X * x, Head.Y * y, Head.Z * z);

    public Xyz Rump => (0, Legs + Depth * 0.78, -Length * 0.44);

    public Sculpt Build()
    {
        var sculpt = new Sculpt()
            .Joint("Body", (0, Legs + Depth / 2, 0))
            .Joint("Neck", Chest, "Body")
            .Joint("Head", HeadAt, "Neck")
            .Joint("Tail", Rump, "Body")
            .Mark("Head", HeadAt)
            .Mark("FeedPlace", (0, 0, HeadAt.Z + Head.Z + Muzzle.Z));
        Trunk(sculpt);
        Limbs(sculpt);
        Face(sculpt);
        if (Tail != null) sculpt.Add(Tail, Rump, joint: "Tail");
        Extras?.Invoke(sculpt, this);
        return sculpt;
    }

    /// <summary>How far the neck bends, in degrees, and sinks to bring the mouth to the ground.</summary>
    (float Bend, float Sink) Reach()
    {
        var bend = 0;
        while (bend < 80 && Left() > 0) bend += 2;
        return (bend, Math.Clamp(Left(), 0, (float)Depth * 0.22f));

        float Left()
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(bend));
            return Chest.Y + Neck.Y * cos - Neck.Z * sin - Head.Y * 1.15f;
        }
    }

    void Trunk(Sculpt sculpt)
    {
        var (points, radii) = Barrel;
        Furred(sculpt, points, radii, "Body", open: false);
        Furred(sculpt, [Chest, HeadAt], [(NeckWidth * 0.57, NeckWidth * 0.57), (NeckWidth / 2, NeckWidth / 2)], "Neck", open: true);
    }

    /// <summary>The trunk from rump to chest, as points and radii.</summary>
    (Xyz[] Points, Xy[] Radii) Barrel
    {
        get
        {
            double w = Width / 2, d = Depth / 2, mid = Legs + d;
            return (
                [(0, mid + d * 0.1, -Length * 0.52), (0, mid + d * 0.06, -Length * 0.36), (0, mid - d * 0.06, 0), (0, mid + d * 0.06, Length * 0.3), (0, mid + d * 0.2, Length * 0.5)],
                [(w * 0.5, d * 0.5), (w * 0.95, d * 0.95), (w * 0.92, d * 0.92), (w, d * 1.04), (w * 0.5, d * 0.55)]);
        }
    }

    /// <summary>A spot on the trunk, from rump (0) to chest (1), and around it: 0 on the right, 90 on the back, 180 on the left.</summary>
    public void Spot(Sculpt sculpt, double along, double around, Xy size, Color color) =>
        sculpt.Spot(Barrel.Points, Barrel.Radii, along, around, (size.X * Scale, size.Y * Scale), color, "Body");

    /// <summary>A spot on the neck, from chest to head.</summary>
    public void NeckSpot(Sculpt sculpt, double along, double around, Xy size, Color color) =>
        sculpt.Spot([Chest, HeadAt], [(NeckWidth * 0.57, NeckWidth * 0.57), (NeckWidth / 2, NeckWidth / 2)], along, around, (size.X * Scale, size.Y * Scale), color, "Neck");

    /// <summary>A tube in the colour of the coat, with its stripes.</summary>
    void Furred(Sculpt sculpt, Xyz[] points, Xy[] radii, string joint, bool open, double sparse = 1)
    {
        if (Stripes is not var (color, apart, part))
        {
            sculpt.Loft(points, radii, [Coat], joint, open);
            return;
        }
        var length = Enumerable.Range(1, points.Length - 1).Sum(i => Vector3.Distance(points[i - 1], points[i]));
        var count = Math.Max(1, (int)Math.Round(length / apart / sparse));
        var sizes = radii.Select(r => new Xyz(r.X, r.Y, 0)).ToArray();
        var cuts = Enumerable.Range(0, count).SelectMany(i => (double[])[i + 0.5 - part / 2, i + 0.5 + part / 2]).Prepend(0).Append(count)
            .Select(cut => (float)(cut / count * (points.Length - 1))).ToArray();
        sculpt.Loft([.. cuts.Select(cut => (Xyz)Sculpt.Curve(points, cut))], [.. cuts.Select(cut => Sculpt.Curve(sizes, cut)).Select(r => (Xy)(r.X, r.Y))], [Coat, color], joint, open);
    }

    void Limbs(Sculpt sculpt)
    {
        double r = LegWidth / 2, hip = Legs + Depth * 0.45;
        foreach (var (number, side, z, thigh) in (ReadOnlySpan<(int, int, double, double)>)[(1, 1, 0.3, 1.4), (2, -1, 0.3, 1.4), (3, 1, -0.33, 1.8), (4, -1, -0.33, 1.8)])
        {
            var (name, x, at) = ($"Leg{number}", side * (Width / 2 - r * 0.95), Length * z);
            var inside = side * (Width / 2 - r * thigh - 0.02);
            sculpt.Joint(name, (x, hip, at), "Body")
                .Tube([(x, Sock, at), (x, 0, at)], [r * 1.07, r * 1.12], Feet ?? Light, name, open: true)
                .Cap((x, 0, at + r * 0.42), (r * 1.22, r * 1.25, r * 1.45), Feet ?? Light, (0, 1, 0), 90, name);
            Furred(sculpt, [(inside, hip, at), (x, Legs * 0.65, at), (x, Sock * 0.7, at)], [(r * thigh, r * thigh), (r * 1.1, r * 1.1), (r, r)], name, open: true, sparse: 1.5);
        }
    }

    void Face(Sculpt sculpt)
    {
        var (head, r, m) = (HeadAt, Head, Muzzle);
        var snout = new Xyz(head.X, head.Y - r.Y * 0.34f, head.Z + r.Z * 0.84f);
        sculpt.Ball(head, r, Coat, "Head")
            .Eyes(head, r, r.X * 0.46, r.Y * 0.14, Eyes)
            .Pair((s, side) => s.Cap((snout.X + side * m.X * 0.42, snout.Y, snout.Z), (m.X * 0.62, m.Y, m.Z), Light, (side * 0.2, 0, 1), 110, "Head"))
            .Cap((snout.X, snout.Y - m.Y * 0.7, snout.Z - m.Z * 0.1), (m.X * 0.55, m.Y * 0.7, m.Z * 0.85), Light.Darker(0.1f), (0, -0.5, 1), 100, "Head")
            .Cap((snout.X, snout.Y + m.Y * 0.75, snout.Z + m.Z * 0.65), (m.X * 0.38, m.Y * 0.42, m.Z * 0.45), Nose, (0, 0.3, 1), 110, "Head");
        if (Ear == null) return;
        foreach (var (name, side) in (ReadOnlySpan<(string, int)>)[("Ear1", 1), ("Ear2", -1)])
        {
            Vector3 at = head + new Xyz(side * r.X * EarAt.X, r.Y * EarAt.Y, r.Z * EarAt.Z);
            var place = Matrix4x4.CreateRotationZ(-float.DegreesToRadians((float)EarTilt)) * Matrix4x4.CreateScale(side, 1, 1) * Matrix4x4.CreateTranslation(at);
            sculpt.Joint(name, at, "Head").Add(Ear, place, name);
        }
    }
}
