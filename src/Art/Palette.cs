namespace Art;

/// <summary>The colours of the toy zoo. Models use them, lighter or darker where they need other shades.</summary>
public static class Palette
{
    public static readonly Color
        Grass = "8FCB5A", Leaf = "6CC05A", DeepLeaf = "3F9A62", Paving = "F5E2BC", Sand = "F2D58C", Soil = "9A6540", Water = "62C5EC",
        Wood = "D69A5E", DarkWood = "B47A48", Bark = "8A5A3C", Stone = "C9BBA6", Metal = "A9B4C2", Iron = "3E4C6B",
        Wall = "FFEACB", White = "FFFDF6", Glass = "A5DDF2", Dark = "33241C",
        Red = "F0634F", Orange = "F79A3E", Yellow = "FFCC4D", Green = "7CCB5B", Teal = "3FBFA8", Blue = "4FA9E8", Purple = "A77BE0",
        Pink = "F78FB3",
        Cream = "FFF1D6", FairSkin = "FFCFA3", BrownSkin = "B97A50", Gold = "FBB944", Mane = "B8562A", Grey = "8FA0B5";
}
