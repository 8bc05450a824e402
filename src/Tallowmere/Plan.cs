namespace Tallowmere;

/// <summary>What stands where. +X leads down to the right on the screen, +Z up to the right.</summary>
static class Plan
{
    /// <summary>Tiles of the paths, from one cell to another.</summary>
    public static readonly (string Tile, int X, int Z, int ToX, int ToZ)[] Paths =
    [
        ("RoadStraightVertical", -22, 0, -2, 0), ("RoadStraightVertical", 2, 0, 16, 0),
        ("RoadStraightHorizontal", 0, -7, 0, -2), ("RoadStraightHorizontal", 0, 2, 0, 20),
        ("RoadCornerBottomRight", -1, -1, -1, -1), ("Road4WayNo2CornersTop", -1, 0, -1, 0), ("RoadCornerBottomLeft", -1, 1, -1, 1),
        ("Road4WayNo2CornersLeft", 0, -1, 0, -1), ("RoadCenter", 0, 0, 0, 0), ("Road4WayNo2CornersRight", 0, 1, 0, 1),
        ("RoadCornerTopRight", 1, -1, 1, -1), ("Road4WayNo2CornersBottom", 1, 0, 1, 0), ("RoadCornerTopLeft", 1, 1, 1, 1),
    ];

    public static readonly (string Name, float X, float Z, string[] Animals)[] Homes =
    [
        ("Habitat_Elephant", -18, 21, ["Elephant_Savanna_Big", "Elephant_Savanna_Small"]),
        ("Habitat_Lion", -16, -14, ["Lion_Big_Male", "Lion_Big_Female", "Lion_Small", "Lion_Small"]),
        ("Habitat_Giraffe", -37, -16, ["Giraffe_Big", "Giraffe_Small", "Giraffe_Big"]),
        ("Habitat_Penguin", -38, 17, ["Penguin_Emperor_Big", "Penguin_Emperor_Small", "Penguin_Emperor_Big", "Penguin_Emperor_Small"]),
        ("Habitat_Fox", 19, 47, ["Fox_Big", "Fox_Small", "Fox_Big"]),
        ("Farm_Cow", 38, -12, ["Cow", "Cow", "Cow"]),
        ("Farm_Chicken", 15, -27, ["Chicken", "Chicken", "Chicken", "Chicken"]),
    ];

    public static readonly (string Name, float X, float Z)[] Houses =
    [
        ("Farm_Bakery", 18, 14), ("Shop_IceCream", 28, 12), ("Farm_Dairy", 38, 14), ("Building_Rescue_Center_UP2", 14, 32),
    ];

    /// <summary>Four beds in a row along X, from the corner of the first; later rows lie toward −Z.</summary>
    public static readonly (string Bed, string[] Crops)[] Fields =
    [
        ("Field_BaseType2", ["Wheat_UP4", "Wheat_UP4", "Wheat_UP3", "Wheat_UP2"]),
        ("Field_BaseType3", ["Carrot_UP4", "Carrot_UP2", "Tomato_UP4", "Tomato_UP3"]),
        ("Field_BaseType4", ["Corn_UP4", "Corn_UP3", "Corn_UP1", "Strawberry_UP4"]),
    ];

    public static readonly (string Name, float X, float Z, float Turn)[] Things =
    [
        ("Decoration_Fountain03", 2.5f, 2.5f, 0),
        ("Decoration_Light01", -5.9f, -1.2f, 0), ("Decoration_Light01", 11, 6.2f, 0), ("Decoration_Light01", -1.2f, 14, 0), ("Decoration_Light01", 6.2f, -10, 0),
        ("Decoration_Light01", -1.2f, 30, 0), ("Decoration_Light01", -26, 6.2f, 0), ("Decoration_Light01", 24, -1.2f, 0),
        ("Decoration_Bench01", -2.4f, 18, 0), ("Decoration_Bench01", -12, 6.6f, 90), ("Decoration_Bench01", 11.5f, -2, 90),
    ];

    public static readonly (float X, float Z)[] Flowers =
    [
        (-3, 12), (-3, 22), (-3, 26), (8, 15), (8, 19), (-9, -1.8f), (-16, 7), (-20, 7), (-2, -9), (-2, -13), (8, -8), (8, -12),
    ];

    /// <summary>Middles of groups of trees.</summary>
    public static readonly (float X, float Z)[] Groves =
    [
        (8, -22), (-8, -30), (-28, -36), (28, 24), (48, 22), (50, 4), (-28, 40), (-8, 44), (30, -26), (-52, 4),
    ];

    public static readonly (float X, float Z)[] Forests =
    [
        (-62, 22), (-62, 46), (-40, 48), (-38, 70), (-14, 66), (-62, -6), (12, 76), (40, 64), (50, 40),
    ];
}
