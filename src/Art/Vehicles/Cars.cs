namespace Art;

static class Cars
{
    public static readonly Model[] Rows =
    [
        Car.Row("Car_Small", new() { Paint = Teal }),
        Car.Row("Car_Holiday", new() { Paint = Red, Cabin = (0.26, 0.97), Extras = Luggage }),
    ];

    static void Luggage(Sculpt car, Car body) => car
        .Box((-0.7, 1.92, 0.2), (1.2, 0.42, 0.9), DarkWood, "Body", round: 0.1)
        .Box((0.45, 1.86, -0.2), (0.7, 0.32, 0.7), Yellow, "Body", round: 0.1);
}
