namespace Art;

/// <summary>Zebras, giraffes, cows, and whoever else walks on hooves.</summary>
static class Hoofed
{
    static readonly Color hoof = "6B5347", spots = "C7803A", stripe = "4A444F";

    public static readonly Model[] Rows =
    [
        FourLegs.Row("Cow", Cow),
        FourLegs.Row("Giraffe_Big", Giraffe), FourLegs.Row("Giraffe_Small", Giraffe.Young()),
        FourLegs.Row("Zebra_Big", Zebra), FourLegs.Row("Zebra_Small", Zebra.Young()),
    ];

    static FourLegs Cow => new()
    {
        Coat = White, Light = "FFC9B8", Feet = hoof, Nose = "E79A8C",
        Length = 2.5, Width = 1.35, Depth = 1.3, Legs = 0.6, LegWidth = 0.42, Sock = 0.14,
        Neck = (0, 0.35, 0.6), Head = (0.5, 0.5, 0.5), Muzzle = (0.42, 0.25, 0.24),
        Ear = Ears.Pointed(0.14, 0.42, White, Pink), EarAt = (0.85, 0.45, 0), EarTilt = 80,
        Tail = Tails.Tufted(0.9, White, hoof),
        Extras = (s, cow) =>
        {
            foreach (var (along, around, size) in (ReadOnlySpan<(double, double, double)>)[(0.25, 40, 0.42), (0.55, 130, 0.5), (0.78, 20, 0.36), (0.12, 165, 0.3)])
                cow.Spot(s, along, around, (size, size * 0.85), stripe);
            s.Pair((_, side) => s.Tube([cow.OnHead(side * 0.5, 0.75, 0), cow.OnHead(side * 0.85, 1.3, 0), cow.OnHead(side * 0.7, 1.7, 0.1)], [0.09, 0.07, 0], Cream.Darker(0.1f), "Head", open: true));
        },
    };

    static FourLegs Giraffe => new()
    {
        Coat = "FBCB6B", Feet = hoof, Nose = spots.Darker(0.3f),
        Length = 2, Width = 1.05, Depth = 1.15, Legs = 1.8, LegWidth = 0.34, Sock = 0.2,
        Neck = (0, 2.1, 0.75), NeckWidth = 0.56, Head = (0.42, 0.4, 0.5), Muzzle = (0.3, 0.2, 0.3),
        Ear = Ears.Pointed(0.13, 0.42, "FBCB6B", Pink), EarAt = (0.8, 0.5, -0.2), EarTilt = 75,
        Tail = Tails.Tufted(0.9, "FBCB6B", hoof),
        Extras = (s, giraffe) =>
        {
            for (var i = 0; i < 8; i++) giraffe.Spot(s, 0.2 + i % 3 * 0.28, 20 + i / 3 * 68 + i % 2 * 14, (0.26, 0.22), spots);
            for (var i = 0; i < 5; i++) giraffe.NeckSpot(s, 0.16 + i * 0.15, i % 2 * 150 + 15 + i * 9, (0.2, 0.17), spots);
            s.Pair((_, side) => s.Tube([giraffe.OnHead(side * 0.35, 0.8, 0), giraffe.OnHead(side * 0.42, 1.6, -0.1)], [0.06 * giraffe.Scale, 0.1 * giraffe.Scale], spots, "Head"));
        },
    };

    static FourLegs Zebra => new()
    {
        Coat = White, Light = stripe.Lighter(0.2f), Feet = hoof, Stripes = (stripe, 0.48, 0.4),
        Length = 2.2, Width = 1, Depth = 1.05, Legs = 0.95, LegWidth = 0.32, Sock = 0.16,
        Neck = (0, 0.75, 0.55), NeckWidth = 0.6, Head = (0.42, 0.42, 0.5), Muzzle = (0.32, 0.22, 0.32),
        Ear = Ears.Pointed(0.13, 0.4, White, stripe), EarAt = (0.5, 0.85, -0.2), EarTilt = 15,
        Tail = Tails.Tufted(0.8, White, stripe),
        Extras = (s, zebra) => Crest(s, zebra, stripe),
    };

    /// <summary>A short mane that stands up from the forehead to the shoulders.</summary>
    static void Crest(Sculpt s, FourLegs body, Color color)
    {
        var back = body.Chest + (0, body.Depth * 0.42, -0.12 * body.Scale);
        s.Loft([body.OnHead(0, 0.95, 0.45), body.OnHead(0, 1.05, -0.3), (back + body.OnHead(0, 0.3, -1.1)) * 0.5, back],
            [(0.05 * body.Scale, 0.05 * body.Scale), (0.08 * body.Scale, 0.2 * body.Scale), (0.08 * body.Scale, 0.2 * body.Scale), (0.03, 0.03)], [color], "Neck", open: true);
    }
}
