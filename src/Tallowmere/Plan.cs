namespace Tallowmere;

/// <summary>What stands where. +X leads down to the right on the screen, +Z up to the right.</summary>
static class Plan
{
    /// <summary>Tiles of the paths, from one cell to another.</summary>
    public static readonly (string Tile, int X, int Z, int ToX, int ToZ)[] Paths =
    [
        ("RoadStraightVertical", -26, 0, -2, 0), ("RoadStraightVertical", 2, 0, 6, 0),
        ("RoadStraightHorizontal", 0, -14, 0, -2), ("RoadStraightHorizontal", 0, 2, 0, 27),
        ("RoadCornerBottomRight", -1, -1, -1, -1), ("Road4WayNo2CornersTop", -1, 0, -1, 0), ("RoadCornerBottomLeft", -1, 1, -1, 1),
        ("Road4WayNo2CornersLeft", 0, -1, 0, -1), ("RoadCenter", 0, 0, 0, 0), ("Road4WayNo2CornersRight", 0, 1, 0, 1),
        ("RoadCornerTopRight", 1, -1, 1, -1), ("Road4WayNo2CornersBottom", 1, 0, 1, 0), ("RoadCornerTopLeft", 1, 1, 1, 1),
    ];

    /// <summary>{0} in the term of the animals' names is their number.</summary>
    public static readonly (string Name, float X, float Z, string Names, string[] Animals)[] Homes =
    [
        ("Habitat_Elephant", -18, 21, "AnimalNames/elephant{0}", ["Elephant_Savanna_Big", "Elephant_Savanna_Big", "Elephant_Savanna_Small"]),
        ("Habitat_Lion", -16, -14, "AnimalNames/lion{0}", ["Lion_Big_Male", "Lion_Big_Female", "Lion_Small", "Lion_Small"]),
        ("Habitat_Giraffe", -37, -16, "AnimalNames/giraffe{0}", ["Giraffe_Big", "Giraffe_Big", "Giraffe_Small"]),
        ("Habitat_Penguin", -38, 17, "AnimalNames/penguin{0}", ["Penguin_Emperor_Big", "Penguin_Emperor_Big", "Penguin_Emperor_Small", "Penguin_Emperor_Small"]),
        ("Habitat_Fox", 16, 53, "AnimalNames/fox{0}", ["Fox_Big", "Fox_Big", "Fox_Small"]),
        ("Farm_Chicken", -6.8f, -32.5f, "AnimalName/Chicken", ["Chicken", "Chicken", "Chicken", "Chicken"]),
        ("Farm_Cow", 22, -40, "AnimalName/Cow", ["Cow", "Cow", "Cow"]),
    ];

    public static readonly (string Name, float X, float Z, string[] Goods)[] Houses =
    [
        ("Farm_Bakery", 17, 14, ["Bread", "Cookie", "Pizza", "Banana_Bread"]),
        ("Shop_IceCream", 28, 12.5f, ["Vanilla_Icecream", "Strawberry_Icecream", "Cherry_Popsicle", "Fruit_Ice"]),
        ("Farm_Dairy", -12, 46, ["Cream", "Butter", "Cheese", "YogurtBerry"]),
        ("Building_Rescue_Center_UP2", 14, 32, []),
    ];

    /// <summary>Four beds in a row along X, from the corner of the first; later rows lie toward −Z.</summary>
    public static readonly (string Bed, string[] Crops)[] Fields =
    [
        ("Field_BaseType2", ["Wheat_UP4", "Wheat_UP4", "Wheat_UP3", "Wheat_UP2"]),
        ("Field_BaseType3", ["Carrot_UP4", "Carrot_UP2", "Tomato_UP4", "Tomato_UP3"]),
        ("Field_BaseType4", ["Corn_UP4", "Corn_UP3", "Corn_UP1", "Strawberry_UP4"]),
    ];

    public static readonly (string Name, float X, float Z, float Turn, float Scale)[] Things =
    [
        ("Decoration_Fountain03", 2.5f, 2.5f, 0, 1.1f),
        .. Lamps((-6.5f, -1.3f), (11.5f, 6.3f), (-1.3f, 14), (6.3f, -9), (-1.3f, 32), (-26, 6.3f), (23, -1.3f), (33, 6.3f)),
        .. Benches(0, (-1.8f, 17.4f), (-1.8f, 24.6f)), .. Benches(90, (-11.4f, 6.8f), (-20.6f, 6.8f)), .. Benches(270, (-13, -1.9f)), .. Benches(180, (6.8f, -15)),
        ("Visitor_Man_Stout", 16.5f, 11.2f, 0, 1.2f), ("Visitor_Girl", 18, 10.6f, -15, 1.2f), ("Visitor_Woman_Curls", 28, 10, 0, 1.2f), ("Visitor_Boy", 27, 9.4f, 25, 1.2f),
        ("Farmer", 12, -8.6f, 200, 1.2f),
        ("Decorations_AnimalBush_Lion", -3.3f, -12, 110, 0.9f), ("Decorations_AnimalBush_Lion", -3.3f, -20.5f, 110, 0.9f),
    ];

    public static readonly (float X, float Z)[] Flowers =
    [
        (-2.6f, 11.2f), (-2.6f, 21), (-2.6f, 28.4f), (7.6f, 14), (7.6f, 18), (-9, -1.4f), (-17, -1.4f), (-16, 7), (-25, 7), (-2.6f, -8), (-2.6f, -16), (7.4f, -21),
    ];

    /// <summary>Middles of groups of trees.</summary>
    public static readonly (float X, float Z)[] Groves =
    [
        (13, -27), (-27, -33), (28, 25), (-28, 40), (-8, 60), (-52, 6), (29, 38),
    ];

    public static readonly (float X, float Z)[] Forests =
    [
        (-64, 22), (-62, 46), (-42, 50), (-38, 72), (-14, 76), (-64, -8), (16, 78), (57, 68), (57, 44), (-62, -34),
        (-52, -58), (-28, -58), (-20, -82), (22, -66), (60, -34), (62, -8), (60, 18), (57, -62),
    ];

    /// <summary>The middle of the street, which leads along Z.</summary>
    public const float Street = 39.3f;

    static IEnumerable<(string, float, float, float, float)> Lamps(params (float X, float Z)[] places) =>
        places.Select(at => ("Decoration_Light01", at.X, at.Z, 0f, 0.85f));

    static IEnumerable<(string, float, float, float, float)> Benches(float turn, params (float X, float Z)[] places) =>
        places.Select(at => ("Decoration_Bench01", at.X, at.Z, turn, 0.7f));
}
