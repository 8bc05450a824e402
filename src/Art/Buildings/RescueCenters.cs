namespace Art;

/// <summary>The rescue center, with one landing pad for each helicopter that the player has.</summary>
static class RescueCenters
{
    public static Model[] CreateModels() =>
        [.. Enumerable.Range(0, 4).Select(pads => HouseParts.CreateModel($"Building_Rescue_Center_UP{pads}", () => RescueCenter(pads)))];

    /// <summary>The positions of the landing pads, in the order in which they are built.</summary>
    static readonly Xyz[] padPositions = [(3.7, 0.16, -8.8), (3.7, 0.16, -1.9), (3.7, 0.16, 5)];
    static readonly Color asphalt = "8A94A8";

    /// <param name="padCount">From 0 to 3. Flower boxes stand where further pads can be built.</param>
    static MeshBuilder RescueCenter(int padCount)
    {
        var height = Sizes.DoorHeight + 0.5 + padCount * 0.15;
        var center = new MeshBuilder()
            .Add(HouseParts.PavedYard(15, 25, "CDD6E0"), (0, 0, 0))
            .Add(HouseParts.Walls((6, height, 9.6), White, Orange, White), (-3.9, 0, 6.4))
            .Box((-3.9, height + 0.1, 6.4), (6.8, 0.5, 10.4), Orange, bevel: 0.14)
            .Add(Emblem(), (-3.9, height + 0.9, 6.4))
            .Add(HouseParts.Gate(2.8, Orange.Lighter(0.3f), Orange.Darker(0.05f)), (-3.9, 0, 1.55))
            .Add(HouseParts.Window(2.2, 1.5, Orange), (-0.85, 1.3, 8.6), HouseParts.FacingPlusX)
            .Add(HouseParts.Window(2.2, 1.5, Orange), (-0.85, 1.3, 4.4), HouseParts.FacingPlusX)
            .Add(Windsock(), (-6.2, 0, -10.8))
            .Add(AnimalCrate(), (-4.2, 0, -6.8));
        for (var i = 0; i < padCount; i++)
            center.Add(LandingPad(), (padPositions[i].X, 0, padPositions[i].Z)).AddMarker($"Helicopter0{i + 1}_Position", padPositions[i]);
        for (var i = padCount; i < 3; i++)
            center.Lathe((padPositions[i].X, 0, padPositions[i].Z), [(3, 0.08), (2.6, 0.08)], White)
                .Add(YardProps.Planter(Yellow, Orange), (padPositions[i].X, 0, padPositions[i].Z), HouseParts.FacingCamera);
        if (padCount > 1) center.Add(ControlTower(padCount), (-4.7, 0, -1.8));
        if (padCount > 2)
            center.Add(YardProps.Flag(1, 3.4, Red), (-1, height, 1.9)).Add(YardProps.Flag(2, 3.4, Yellow), (-1, height, 10.9));
        return center;
    }

    /// <summary>A paw print in a life belt, tilted toward the camera.</summary>
    static MeshBuilder Emblem() => new MeshBuilder().Add(
        new MeshBuilder().Add(YardProps.LifeBelt(2.1, 0.55, Red, White), (0, 0, 0)).Cap((0, 0, 0.1), (2, 2, 0.12), White, (0, 0, -1))
            .Add(YardProps.PawPrint(2.4, Red), (0, 0, -0.02)),
        Matrix4x4.CreateScale(1.25f)
        * Matrix4x4.CreateFromYawPitchRoll(float.DegreesToRadians((float)HouseParts.FacingCamera), float.DegreesToRadians(58), 0) *
        Matrix4x4.CreateTranslation(0, 1.2f, 0));

    /// <summary>A round pad with a ring, a paw print and lights.</summary>
    static MeshBuilder LandingPad() => new MeshBuilder()
        .Lathe((0, 0, 0), [(3.3, 0), (3.2, 0.16), (2.9, 0.16), (2.4, 0.16), (0, 0.16)], [White, asphalt, Yellow, asphalt])
        .Cap((0, 0.16, -0.4), (0.8, 0.03, 0.65), White, (0, 1, 0), 74, smoothness: 1.5)
        .Repeat(4, (s, i) => s.Cap(((i - 1.5) * 0.62, 0.16, i is 0 or 3 ? 0.45 : 0.9), (0.28, 0.03, 0.36), White, (0, 1, 0), 74))
        .Repeat(4, (s, i) =>
            s.Cap((3.05 * Math.Cos(i * 1.571 + 0.785), 0.14, 3.05 * Math.Sin(i * 1.571 + 0.785)), (0.22, 0.22, 0.22), Red, (0, 1, 0), 74));

    /// <summary>A control tower with windows all around and a turning radar. It grows with the number of landing pads.</summary>
    static MeshBuilder ControlTower(int padCount)
    {
        var height = 1.8 + padCount * 1.2;
        return new MeshBuilder()
            .Lathe((0, 0, 0), [(1.6, 0), (1.3, height * 0.4), (1.25, height * 0.65), (1.3, height), (2, height + 0.5), (2.3, height + 2),
                (2.6, height + 2), (2.5, height + 2.4), (0, height + 2.9)],
                [White, Orange, White, White, Glass, White, White, Orange])
            .Tube([(0, height + 2.7, 0), (0, height + 3.5, 0)], 0.12, White)
            .Joint("Radar", (0, height + 3.5, 0))
            .Ball((0, height + 3.7, 0), (1, 0.7, 0.3), Red, "Radar")
            .Ball((0, height + 3.7, -0.4), 0.22, Yellow, "Radar");
    }

    static MeshBuilder Windsock() => new MeshBuilder()
        .Tube([(0, 0, 0), (0, 4.4, 0)], 0.1, White, open: true)
        .Joint("Flag5", (0, 4.2, 0))
        .Loft([(0.1, 4.2, 0), (0.8, 4.2, 0), (1.5, 4.15, 0), (2.2, 4.05, 0)], [(0.45, 0.45), (0.4, 0.4), (0.33, 0.33), (0.26, 0.26)],
            [Red, White, Red], "Flag5");

    /// <summary>A transport box for an animal, with air holes.</summary>
    static MeshBuilder AnimalCrate() => new MeshBuilder()
        .Box((0, 1, 0), (2.8, 2, 2), Wood, bevel: 0.1)
        .Box((0, 2, 0), (3, 0.3, 2.2), White, bevel: 0.08)
        .Repeat(4, (s, i) => s.Box((i * 0.5 - 0.75, 1.05, -0.98), (0.24, 1.2, 0.1), Dark.Lighter(0.2f), bevel: 0))
        .Add(YardProps.PawPrint(1.2, White), (1.4, 1, 0), HouseParts.FacingPlusX);
}
