namespace Art;

/// <summary>
/// A round little car with its nose along +X, stored lying as roads need it.
/// Joints: Body and Wheel1 to Wheel4.
/// </summary>
sealed record Car
{
    public required Color Paint { get; init; }
    public Color Roof { get; init; } = White;
    public double Length { get; init; } = 4.5;
    public double Width { get; init; } = 2;

    /// <summary>From the nose: where the cabin begins and ends, in parts of the length.</summary>
    public (double From, double To) Cabin { get; init; } = (0.32, 0.86);

    /// <summary>What stands on the roof or the bed.</summary>
    public Action<Sculpt, Car>? Extras { get; init; }

    public static Model Row(string name, Car car) => new(name, Budget.Vehicle, car.Build) { Moves = CarMoves.Graph };

    public Sculpt Build()
    {
        double nose = Length / 2, w = Width / 2, front = nose - Cabin.From * Length, back = nose - Cabin.To * Length, middle = (front + back) / 2;
        var car = new Sculpt()
            .Joint("Body", (0, 0.4, 0))
            .Box((0, 0.72, 0), (Length, 0.72, Width), Paint, "Body", round: 0.26)
            .Box((middle, 1.28, 0), (front - back, 0.7, Width * 0.86), Glass, "Body", round: 0.2)
            .Box((middle - 0.05, 1.62, 0), ((front - back) * 0.9, 0.2, Width * 0.84), Roof, "Body", round: 0.09)
            .Box((0, 0.46, 0), (Length + 0.14, 0.2, Width * 0.96), White, "Body", round: 0.08)
            .Pair((s, side) => s
                .Box((middle, 1.3, side * w * 0.84), (0.16, 0.62, 0.1), Paint, "Body", round: 0)
                .Cap((nose - 0.05, 0.74, side * w * 0.62), (0.12, 0.2, 0.2), Cream, (1, 0, 0), 74, "Body", fine: 2)
                .Cap((-nose + 0.04, 0.74, side * w * 0.62), (0.08, 0.16, 0.16), Red.Darker(0.2f), (-1, 0, 0), 74, "Body"));
        foreach (var (number, x, z) in (ReadOnlySpan<(int, double, double)>)[(1, 0.3, 1), (2, 0.3, -1), (3, -0.3, 1), (4, -0.3, -1)])
            car.Joint($"Wheel{number}", (Length * x, 0.42, z * w * 0.86))
                .Lathe((Length * x, 0.42, z * w * 0.72), [(0.42, 0), (0.42, 0.3), (0.26, 0.34), (0.24, 0.3), (0, 0.36)], [Dark.Lighter(0.12f), Dark.Lighter(0.12f), Metal, White], $"Wheel{number}", (z * 90, 0, 0));
        Extras?.Invoke(car, this);
        return car.Mark("leftBackDoor", (back + 0.5, 0, w + 0.4)).Lay();
    }
}
