using static Art.Person;

namespace Art;

/// <summary>Hair, hats, clothes and bags that any person can have.</summary>
static class Wear
{
    public static Action<Sculpt> LongHair(Color hair) => s => s
        .Ball(Head + (0, -0.2, -0.17), (0.41, 0.47, 0.27), hair, "Head");

    public static Action<Sculpt> Bun(Color hair) => s => s.Ball(Head + (0, 0.46, -0.14), (0.19, 0.17, 0.19), hair, "Head");

    public static Action<Sculpt> Pigtails(Color hair, Color ribbon) => s => s.Pair((_, side) => s
        .Ball(Head + (side * 0.52, -0.06, -0.1), (0.13, 0.2, 0.13), hair, "Head", (0, 0, side * 25))
        .Cap(Head + (side * 0.46, 0.1, -0.1), (0.09, 0.09, 0.09), ribbon, (side, 0.4, 0), 74, "Head"));

    /// <summary>A cap with its peak to the front.</summary>
    public static Action<Sculpt> Cap(Color color) => s => s
        .Cap(Head + (0, 0.07, -0.03), (0.52, 0.5, 0.52), color, (0, 1, -0.12), 84, "Head")
        .Cap(Head + (0, 0.14, 0.36), (0.31, 0.08, 0.34), color.Darker(0.12f), (0, 1, 0), 90, "Head");

    public static Action<Sculpt> SunHat(Color straw, Color band) => s => s
        .Lathe(Head + (0, 0.17, -0.04), [(0.74, -0.04), (0.46, 0.04), (0.44, 0.16), (0.36, 0.34), (0, 0.42)], [straw, band, straw, straw], "Head", (-8, 0, 0));

    public static Action<Sculpt> Skirt(Color color) => s => s
        .Lathe((0, 0.3, 0), [(0.36, 0), (0.25, 0.34)], color, "Body");

    public static Action<Sculpt> Backpack(Color color) => s => s
        .Ball((0, 0.88, -0.25), (0.2, 0.25, 0.14), color, "Body")
        .Cap((0, 0.8, -0.36), (0.12, 0.11, 0.07), color.Lighter(0.2f), (0, 0, -1), 90, "Body");
}
