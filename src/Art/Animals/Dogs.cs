namespace Art;

/// <summary>Foxes, and whoever has their long muzzle and full tail.</summary>
static class Dogs
{
    public static readonly Model[] Rows =
    [
        FourLegs.Row("Fox_Big", Fox),
        FourLegs.Row("Fox_Small", Fox.Young()),
    ];

    static FourLegs Fox => new()
    {
        Coat = Orange, Feet = Dark.Lighter(0.12f), Sock = 0.16,
        Length = 1.4, Width = 0.7, Depth = 0.65, Legs = 0.4, LegWidth = 0.24,
        Neck = (0, 0.2, 0.25), NeckWidth = 0.4, Head = (0.42, 0.34, 0.36), Muzzle = (0.17, 0.12, 0.26),
        Ear = Ears.Pointed(0.16, 0.42, Orange, Dark.Lighter(0.12f)), EarTilt = 18,
        Tail = Tails.Bushy(1.1, 0.25, Orange, Cream),
    };
}
