namespace Art;

/// <summary>The colours of the toy zoo. Models use them, lighter or darker where they need other shades.</summary>
public static class Palette
{
    public static readonly Color Grass = "8FCB5A";
    public static readonly Color Leaf = "6CC05A";
    public static readonly Color DeepLeaf = "3F9A62";
    public static readonly Color Paving = "F5E2BC";
    public static readonly Color Sand = "F2D58C";
    public static readonly Color Soil = "9A6540";
    public static readonly Color Water = "62C5EC";
    public static readonly Color Wood = "D69A5E";
    public static readonly Color DarkWood = "B47A48";
    public static readonly Color Bark = "8A5A3C";
    public static readonly Color Stone = "C9BBA6";
    public static readonly Color Metal = "A9B4C2";
    public static readonly Color Iron = "3E4C6B";
    public static readonly Color Wall = "FFEACB";
    public static readonly Color White = "FFFDF6";
    public static readonly Color Glass = "A5DDF2";
    public static readonly Color Dark = "33241C";
    public static readonly Color Red = "F0634F";
    public static readonly Color Orange = "F79A3E";
    public static readonly Color Yellow = "FFCC4D";
    public static readonly Color Green = "7CCB5B";
    public static readonly Color Teal = "3FBFA8";
    public static readonly Color Blue = "4FA9E8";
    public static readonly Color Purple = "A77BE0";
    public static readonly Color Pink = "F78FB3";
    public static readonly Color Cream = "FFF1D6";
    public static readonly Color FairSkin = "FFCFA3";
    public static readonly Color TanSkin = "E0A878";
    public static readonly Color BrownSkin = "B97A50";
    public static readonly Color DarkSkin = "8A5636";
    public static readonly Color BlondHair = "EDB54A";
    public static readonly Color RedHair = "C4572F";
    public static readonly Color BrownHair = "6B3F2A";
    public static readonly Color BlackHair = "3A2A26";
    public static readonly Color GreyHair = "C9CCD3";
    public static readonly Color Denim = "4F79B8";
    public static readonly Color Gold = "FBB944";
    public static readonly Color Mane = "B8562A";
    public static readonly Color Grey = "8FA0B5";
}
