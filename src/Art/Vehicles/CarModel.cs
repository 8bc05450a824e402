namespace Art;

/// <summary>
/// A small round car that faces +X. Its mesh is stored with z up. Its joints are Body, Wheel1 to Wheel4, LeftDoor and RightDoor.
/// </summary>
sealed record CarModel
{
    const double FloorHeight = 0.42;

    /// <summary>The colour of the car, unless its view gets another material.</summary>
    public required Color Paint { get; init; }
    public double Length { get; init; } = 4.5;
    public double Width { get; init; } = 2;

    /// <summary>The height of the sides. Those of a van reach up to its cabin.</summary>
    public double SideHeight { get; init; } = 1.06;

    /// <summary>Functions that add everything above the sides, such as the cabin.</summary>
    public required Action<MeshBuilder, CarModel>[] AddUpperParts { get; init; }

    /// <summary>The x of the hinges of the back doors, measured from the middle of the car.</summary>
    public double DoorHingeX { get; init; } = -0.1;

    /// <summary>Creates the model with its animations.</summary>
    public static Model CreateModel(string name, CarModel car) =>
        new(name, TriangleBudget.Vehicle, car.Build) { Animations = CarAnimations.Graph, Material = TintMaterials.Create(car.Paint) };

    /// <summary>Builds the car, with a marker on the ground beside each of its four doors. Only the back doors are modelled.</summary>
    public MeshBuilder Build()
    {
        double halfLength = Length / 2, halfWidth = Width / 2, axle = Length * 0.29;
        var car = new MeshBuilder()
            .Joint("Body", (0, FloorHeight, 0))
            .Box((0, (FloorHeight + SideHeight) / 2, 0), (Length, SideHeight - FloorHeight, Width),
                TintMaterials.TintableColor, "Body", bevel: 0.28)
            .Box((0, 0.46, 0), (Length + 0.16, 0.18, Width * 0.92), White, "Body", bevel: 0.08)
            .ForBothSides((s, side) => s
                .Cap((halfLength - 0.06, 0.78, side * halfWidth * 0.6), (0.13, 0.19, 0.19), Cream, (1, 0, 0), 80, "Body", smoothness: 2)
                .Cap((0.05 - halfLength, 0.78, side * halfWidth * 0.68), (0.09, 0.14, 0.14), Red.Darker(0.15f), (-1, 0, 0), 74, "Body")
                .Cap((axle, 0.46, side * halfWidth * 0.74), (0.66, 0.56, halfWidth * 0.32),
                    TintMaterials.TintableColor, (0, 1, 0), 90, "Body")
                .Cap((-axle, 0.46, side * halfWidth * 0.74), (0.66, 0.56, halfWidth * 0.32),
                    TintMaterials.TintableColor, (0, 1, 0), 90, "Body")
                .Add(Door(side), (DoorHingeX, 0, side * halfWidth), joint: "Body"));
        foreach (var (number, x, z) in (ReadOnlySpan<(int, int, int)>)[(1, 1, 1), (2, 1, -1), (3, -1, 1), (4, -1, -1)])
            car.Joint($"Wheel{number}", (x * axle, 0.42, z * halfWidth * 0.86))
                .Add(Wheel(z), (x * axle, 0.42, z * halfWidth * 0.78), turn: (z * 90, 0, 0), joint: $"Wheel{number}");
        foreach (var addPart in AddUpperParts) addPart(car, this);
        return car
            .AddMarker("leftFrontDoor", (DoorHingeX + 0.5, 0, halfWidth + 0.4))
            .AddMarker("rightFrontDoor", (DoorHingeX + 0.5, 0, -halfWidth - 0.4))
            .AddMarker("leftBackDoor", (DoorHingeX - 0.5, 0, halfWidth + 0.4))
            .AddMarker("rightBackDoor", (DoorHingeX - 0.5, 0, -halfWidth - 0.4))
            .ConvertToZUp();
    }

    static readonly Color rubber = Dark.Lighter(0.14f);

    /// <param name="side">1 for the left side of the car, −1 for the right one.</param>
    static MeshBuilder Wheel(int side) => new MeshBuilder()
        .Lathe((0, 0, 0), [(0.42, 0), (0.42, 0.27), (0, 0.3)], [rubber], turn: (0, -90 * side, 0), edges: 8)
        .Lathe((0, 0, 0), [(0.26, 0.32), (0, 0.34)], [White], turn: (0, -90 * side, 0), edges: 8);

    /// <summary>The corners of an upright rectangle along the car that faces one side.</summary>
    public static Xyz[] GetStandingRect(Xyz middle, Xy size, int side)
    {
        var (x, y) = (side * size.X / 2, size.Y / 2);
        return [middle + (x, -y, 0), middle + (x, y, 0), middle + (-x, y, 0), middle + (-x, -y, 0)];
    }

    /// <summary>A door with its handle, and the dark opening behind it.</summary>
    /// <param name="side">1 for the left side of the car, −1 for the right one.</param>
    MeshBuilder Door(int side)
    {
        var (joint, middle, height) =
            (side > 0 ? "LeftDoor" : "RightDoor", (FloorHeight + SideHeight) / 2 + 0.05, SideHeight - FloorHeight - 0.2);
        return new MeshBuilder()
            .Joint(joint, (0, middle, 0))
            .Polygon(GetStandingRect((-0.44, middle, side * 0.006), (0.8, height), side), "5B4A4F")
            .Box((-0.44, middle, side * 0.02), (0.86, height + 0.04, 0.07), TintMaterials.TintableColor, joint, bevel: 0.02)
            .Box((-0.72, middle + height * 0.28, side * 0.07), (0.16, 0.05, 0.05), White, joint, bevel: 0);
    }
}
