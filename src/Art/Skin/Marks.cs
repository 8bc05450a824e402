using SkiaSharp;

namespace Art;

/// <summary>White signs for buttons: thick round strokes with a dark edge, drawn on a square of 48.</summary>
public static class Marks
{
    public static readonly Picture
        Cross = Mark("cross", "M14 14 L34 34 M34 14 L14 34"),
        Check = Mark("check", "M11 25 L20 34 L37 14"),
        Plus = Mark("plus", "M24 11 V37 M11 24 H37"),
        Minus = Mark("minus", "M11 24 H37"),
        Back = Mark("back", "M29 11 L16 24 L29 37"),
        Next = Mark("next", "M19 11 L32 24 L19 37"),
        Question = Mark("question", "M16 18 C16 8 32 8 32 18 C32 25 24 24 24 30 M24 38 V38.1"),
        Bolt = Mark("bolt", "M27 9 L15 26 H32 L21 40");

    static Picture Mark(string name, string strokes) => new($"mark {name}", 48, 48, canvas =>
    {
        using var path = Brush.Shape(strokes);
        canvas.Translate(0, 1.5f);
        canvas.Line(path, 12.5f, Palette.Dark.Fade(0.42f));
        canvas.Translate(0, -1.5f);
        canvas.Line(path, 8, Color.White);
    });
}
