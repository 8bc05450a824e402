namespace Art;

/// <summary>A plank of a fence. It reaches from post to post.</summary>
/// <param name="CenterHeight">The height of its middle above the ground.</param>
readonly record struct Plank(double CenterHeight, double Height, double Thickness, Color Color);

/// <summary>The landscape of an enclosure: its ground, its fence, and the small plant that grows along the fence.</summary>
/// <param name="SpotColor">The colour of the bare spots on the ground.</param>
/// <param name="KerbColor">The colour of the low wall below the fence.</param>
sealed record Landscape(Color FloorColor, Color SpotColor, Color KerbColor, Color PostColor,
    Func<MeshBuilder> CreateFencePlant, params Plank[] Planks)
{
    static readonly Color moss = "7BB55A";
    static readonly Color bamboo = "D9C768";
    static readonly Color snow = "F1F8FD";
    static readonly Color ice = "A9DDF3";
    static readonly Color slate = "9AA5B1";

    // The next three are pale, so that animals in warm colours stand out from the ground.
    static readonly Color dust = "E6E1B6";
    static readonly Color straw = "D6D08C";
    static readonly Color chalk = "E4DED0";

    public static readonly Landscape Savannah = new(
        dust, dust.Lighter(0.3f), Stone, DarkWood, () => GroundParts.GrassTuft("A9BF4E"), Rails(Wood))
    { FlowerColor = Pink };

    public static readonly Landscape Steppe = new(
        straw, straw.Lighter(0.2f), Stone, Bark, () => GroundParts.GrassTuft("B5A845"), Rails(DarkWood))
    { FlowerColor = White };

    public static readonly Landscape Meadow = new(
        "A6D962", "BDE67C", Stone.Lighter(0.2f), White.Darker(0.05f), () => GroundParts.Daisy(White), Rails(White))
    { SignRimColor = Leaf };

    public static readonly Landscape Forest = new(
        moss, moss.Darker(0.07f), Bark, Bark, () => GroundParts.GrassTuft(DeepLeaf), new Plank(0.85, 0.9, 0.55, DarkWood),
        new Plank(1.5, 0.4, 0.45, Wood))
    { CreateSpotDetail = GroundParts.FallenLeaves };

    public static readonly Landscape Jungle = new(
        "8CBF59", "79AA4C", "8E9A74", bamboo.Darker(0.12f), () => GroundParts.GrassTuft(Leaf),
        new Plank(0.95, 0.32, 0.26, bamboo.Darker(0.08f)), new Plank(1.5, 0.32, 0.26, bamboo))
    { FlowerColor = Pink };

    public static readonly Landscape Canyon = new(
        chalk, chalk.Lighter(0.35f), "C97B52", "B7623F", () => GroundParts.GrassTuft("8FB36A"), new Plank(0.9, 0.9, 0.45, "D98F62"))
    { FlowerColor = Purple };

    public static readonly Landscape Mountain = new(
        "B9C2A2", "A7B38D", slate, slate.Darker(0.1f), () => GroundParts.Daisy(Purple), new Plank(0.85, 0.9, 0.6, slate.Lighter(0.15f)));

    public static readonly Landscape Arctic = new(
        snow, "DCEEF8", slate.Lighter(0.25f), Blue, () => GroundParts.IceCrystals(ice), new Plank(1.15, 1.1, 0.14, ice),
        new Plank(1.8, 0.2, 0.28, White))
    { GrassColor = "DCEEF8", CreateBareDetail = () => GroundParts.SnowTracks("C9DFEE") };

    public static readonly Landscape Yard = new(
        Wood.Lighter(0.25f), Wood.Lighter(0.38f), Stone, Red.Darker(0.08f), () => GroundParts.Daisy(Yellow), Rails(White));

    /// <summary>The colour around the sign, which has to stand out from the paths.</summary>
    public Color SignRimColor { get; init; } = PostColor;

    /// <summary>Creates what lies on the spots, such as fallen leaves. Nothing by default.</summary>
    public Func<MeshBuilder> CreateSpotDetail { get; init; } = () => new();

    /// <summary>The colour of the spots where grass begins to grow.</summary>
    public Color GrassColor { get; init; } = Color.Lerp(FloorColor, "8CC252", 0.6f);

    /// <summary>The colour of the flowers on the ground.</summary>
    public Color FlowerColor { get; init; } = Yellow;

    /// <summary>Where nothing grows, this is scattered over the ground instead of grass, flowers and stones.</summary>
    public Func<MeshBuilder>? CreateBareDetail { get; init; }

    /// <summary>True if <see cref="CreateGroundDetail"/> creates grass for this index.</summary>
    public bool HasGrassAt(int index) => CreateBareDetail == null && index % 5 is not (1 or 3);

    /// <summary>
    /// Creates one of the small things that are scattered over the ground: grass, flowers or stones, depending on the index.
    /// </summary>
    public MeshBuilder CreateGroundDetail(int index) => CreateBareDetail?.Invoke() ?? (index % 5) switch
    {
        1 => GroundParts.Pebbles(FloorColor.Darker(0.16f)),
        3 => GroundParts.FlowerPatch(FlowerColor),
        var size => GroundParts.GrassBlades(Color.Lerp(FloorColor, "6DA53C", 0.5f + 0.08f * size), 0.8 + 0.2 * size),
    };

    /// <summary>Two thin planks, so far apart that the ground behind them is visible everywhere on the screen.</summary>
    static Plank[] Rails(Color color) => [new(0.93, 0.24, 0.2, color), new(1.6, 0.24, 0.2, color)];
}
