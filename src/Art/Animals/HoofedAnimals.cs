namespace Art;

/// <summary>Zebras, horses and giraffes.</summary>
static class HoofedAnimals
{
    static readonly Color hoof = "6B5347";
    static readonly Color giraffeSpots = "C7803A";
    static readonly Color giraffeYellow = "FBCB6B";
    static readonly Color stripe = "4A444F";
    static readonly Color chestnut = "B8693F";
    static readonly Color mane = "6E3F2B";

    public static Model[] CreateModels() =>
    [
        .. Quadruped.CreateAdultAndChild("Zebra", Zebra),
        .. Quadruped.CreateAdultAndChild("Horse", Horse),
        .. Quadruped.CreateAdultAndChild("Giraffe", Giraffe),
    ];

    public static Quadruped Zebra => new()
    {
        CoatColor = White, LightColor = stripe.Lighter(0.15f), NoseColor = Dark, FootColor = hoof, Stripes = (stripe, 0.48, 0.4),
        Length = 2.2, Width = 1, Height = 1.05, LegLength = 0.95, LegWidth = 0.32, SockHeight = 0.16,
        NeckVector = (0, 0.78, 0.52), NeckWidth = 0.6,
        HeadRadius = (0.42, 0.43, 0.44), MuzzleRadius = (0.29, 0.24, 0.24),
        MuzzlePosition = (0, -0.6, 1.52), AddSnout = Snouts.Long, EyePosition = (0.62, 0.25),
        Ear = Ears.Pointed(0.13, 0.4, White, stripe), EarPosition = (0.5, 0.85, -0.2), EarTilt = 15,
        Tail = Tails.Hanging(0.95, 0.08, White, stripe),
        AddExtras = (mesh, zebra) =>
        {
            AddUprightMane(mesh, zebra, stripe, 0.08, 0.2);
            foreach (var x in (ReadOnlySpan<double>)[-0.3, 0, 0.3]) zebra.AddForeheadStreak(mesh, x, 0.62, (0.035, 0.2), stripe);
        },
    };

    /// <summary>Long legs, a long face with a white stripe, a mane and a flowing tail.</summary>
    public static Quadruped Horse => new()
    {
        CoatColor = chestnut, LightColor = "E9C3A4", NoseColor = mane, FootColor = White, SockHeight = 0.3,
        Length = 2.4, Width = 1.05, Height = 1.12, BellyTuck = 0.12, BackRise = (0.06, -0.08, 0), LegLength = 1.1, LegWidth = 0.33,
        NeckVector = (0, 0.95, 0.68), NeckWidth = 0.66,
        HeadRadius = (0.4, 0.42, 0.42), MuzzleRadius = (0.27, 0.24, 0.24),
        MuzzlePosition = (0, -0.86, 1.85), AddSnout = Snouts.Long, EyePosition = (0.64, 0.28),
        Ear = Ears.Pointed(0.11, 0.34, chestnut, Pink.Lighter(0.3f)), EarPosition = (0.45, 0.9, -0.25), EarTilt = 10,
        Tail = Tails.Flowing(1.25, 0.2, mane),
        AddExtras = (mesh, horse) =>
        {
            AddUprightMane(mesh, horse, mane, 0.13, 0.3);
            mesh.Cap(horse.OnHead(0, 0.9, 0.25), (0.17 * horse.Scale, 0.17 * horse.Scale, 0.3 * horse.Scale), mane,
                (0, 0.4, 1), 110, "Head");
            mesh.Loft([horse.OnHead(0, 0.42, 0.96), horse.OnHead(0, 0, 1.02) + (0, -0.21 * horse.Scale, 0.34 * horse.Scale)],
                [(0.08 * horse.Scale, 0.05 * horse.Scale), (0.12 * horse.Scale, 0.08 * horse.Scale)], [White], "Head");
        },
    };

    /// <summary>A very long neck and a sloping back, with brown spots all over.</summary>
    public static Quadruped Giraffe => new()
    {
        CoatColor = giraffeYellow, LightColor = Cream, FootColor = hoof, NoseColor = giraffeSpots.Darker(0.4f),
        Length = 1.9, Width = 1.05, Height = 1.15, BackRise = (-0.25, 0, 0.25), LegLength = 1.7, LegWidth = 0.33, SockHeight = 0.2,
        NeckVector = (0, 2.3, 0.7), NeckWidth = 0.54,
        HeadRadius = (0.43, 0.42, 0.46), MuzzleRadius = (0.3, 0.23, 0.26),
        MuzzlePosition = (0, -0.59, 1.61), AddSnout = Snouts.Long, EyePosition = (0.66, 0.2),
        Ear = Ears.Pointed(0.12, 0.4, giraffeYellow, Pink.Lighter(0.2f)), EarPosition = (0.8, 0.5, -0.3), EarTilt = 75,
        Tail = Tails.Hanging(1.1, 0.07, giraffeYellow, hoof),
        AddExtras = (mesh, giraffe) =>
        {
            for (var i = 0; i < 12; i++) giraffe.AddSpot(mesh, 0.14 + i % 4 * 0.23, 5 + i / 4 * 78 + i % 2 * 16,
                (0.24, 0.22), giraffeSpots);
            for (var i = 0; i < 9; i++) giraffe.AddNeckSpot(mesh, 0.14 + i / 2 * 0.17, i * 137 % 360, (0.19, 0.17), giraffeSpots);
            mesh.ForBothSides((_, side) => mesh
                .Tube([giraffe.OnHead(side * 0.34, 0.8, -0.1), giraffe.OnHead(side * 0.42, 1.5, -0.2)], 0.05 * giraffe.Scale, giraffeSpots,
                    "Head", open: true)
                .Ball(giraffe.OnHead(side * 0.42, 1.55, -0.2), 0.1 * giraffe.Scale, giraffeSpots.Darker(0.25f), "Head"));
        },
    };

    /// <summary>A mane that stands upright from the forehead to the shoulders.</summary>
    /// <param name="halfWidth">Half the thickness of the mane, for an adult.</param>
    /// <param name="halfHeight">Half its height, for an adult.</param>
    static void AddUprightMane(MeshBuilder mesh, Quadruped body, Color color, double halfWidth, double halfHeight)
    {
        var scale = body.Scale;
        var maneEnd = body.NeckBase + (0, body.Height * 0.42, -0.12 * scale);
        mesh.Loft([body.OnHead(0, 0.95, 0.3), body.OnHead(0, 1.05, -0.4), body.OnHead(0, 0.5, -1)],
                [(halfWidth * 0.6 * scale, 0.05 * scale), (halfWidth * scale, halfHeight * scale),
                    (halfWidth * 0.8 * scale, halfHeight * 0.8 * scale)], [color],
                "Head", open: true)
            .Loft([body.OnHead(0, 0.65, -0.85), (maneEnd + body.OnHead(0, 0.3, -1.2)) * 0.5, maneEnd],
                [(halfWidth * scale, halfHeight * 0.8 * scale), (halfWidth * scale, halfHeight * scale), (0.03, 0.03)],
                    [color], "Neck", open: true);
    }
}
