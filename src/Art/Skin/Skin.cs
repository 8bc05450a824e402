using SkiaSharp;

namespace Art;

/// <summary>What the screens are made of: cream paper, wood and shallow hollows.</summary>
public static class Skin
{
    /// <summary>The brown of plain text, and the lighter one of hints.</summary>
    public static readonly Color Text = "5F3D27", Hint = "A98A6C";

    /// <summary>The dark of wood, and of the outline around letters on it.</summary>
    public static readonly Color Rim = "7E4E2C";

    static readonly Color Paper = "FFF8E8", PaperBelow = "FBE7C6";

    /// <summary>A panel with a wooden frame. The frame is 22 units wide, the shadow 8.</summary>
    public static readonly Picture Window = new("window", 200, 200, canvas =>
    {
        var frame = new SKRect(8, 6, 192, 188);
        canvas.Shadow(frame, 40, 5, 4, 0.45f);
        canvas.Fill(frame, 40, Rim);
        canvas.Fill(frame.Inset(3), 37, Palette.Wood.Lighter(0.2f), Palette.DarkWood);
        canvas.Line(frame.Inset(4.5f), 35.5f, 2, Color.White.Fade(0.3f));
        canvas.Line(frame.Inset(10), 30, 1.5f, Rim.Fade(0.3f));
        canvas.Line(frame.Inset(11.5f), 28.5f, 1.5f, Color.White.Fade(0.18f));
        foreach (var (x, y) in ((float, float)[])[(26, 24), (174, 24), (26, 170), (174, 170)]) Peg(canvas, x, y);
        canvas.Fill(frame.Inset(17), 24, Rim);
        canvas.Fill(frame.Inset(19), 22, Paper, PaperBelow);
        canvas.Hollow(frame.Inset(19), 22, 6, 0.22f);
    }) { Border = (60, 60, 60, 60) };

    static void Peg(SKCanvas canvas, float x, float y)
    {
        canvas.Fill(new(x - 5, y - 5, x + 5, y + 5), 5, Rim.Fade(0.75f));
        canvas.Fill(new(x - 4, y - 4, x + 4, y + 3.5f), 4, Palette.Wood.Lighter(0.45f), Palette.Wood);
    }

    /// <summary>A sheet on the paper that holds a list or a picture.</summary>
    public static readonly Picture Sheet = Hollow("sheet", 64, 16, "F3DBB2", "F7E3C0", 0.22f);

    /// <summary>A place for one thing.</summary>
    public static readonly Picture Cell = new("cell", 96, 96, canvas =>
    {
        var all = new SKRect(3, 2, 93, 91);
        canvas.Shadow(all, 20, 2, 1.5f, 0.28f);
        canvas.Fill(all, 20, Palette.DarkWood.Lighter(0.15f));
        canvas.Fill(all.Inset(2.5f), 17.5f, Color.White, "FDEBCB");
        canvas.Fill(all.Inset(7), 13, "FCE9C8", "F6D9A8");
    }) { Border = (26, 26, 26, 26) };

    /// <summary>Lies around the chosen cell.</summary>
    public static readonly Picture Chosen = new("chosen", 96, 96, canvas =>
    {
        canvas.Line(new SKRect(5, 4, 91, 89), 19, 7, Dye.Green.Rim);
        canvas.Line(new SKRect(5, 4, 91, 89), 19, 4, Dye.Green.Face.Lighter(0.25f));
    }) { Border = (26, 26, 26, 26) };

    /// <summary>The hollow in which a progress bar fills.</summary>
    public static readonly Picture Track = Hollow("track", 40, 20, "8A6444", "A57C58", 0.5f);

    /// <summary>Where the player writes.</summary>
    public static readonly Picture Field = Hollow("field", 56, 16, "FFFDF7", "FFFFFF", 0.25f);

    /// <summary>The plate behind a counter of coins or cards.</summary>
    public static readonly Picture Counter = new("counter", 60, 48, canvas =>
    {
        var all = new SKRect(2, 2, 58, 44);
        canvas.Shadow(all, 21, 2, 1.5f, 0.3f);
        canvas.Fill(all, 21, Rim);
        canvas.Fill(all.Inset(2.5f), 18.5f, "6A452C", "8A5E3E");
        canvas.Hollow(all.Inset(2.5f), 18.5f, 5, 0.4f);
    }) { Border = (24, 22, 24, 22) };

    /// <summary>A tab of a strip, chosen and waiting. It stands on the window's paper.</summary>
    public static readonly Picture Tab = DrawTab("tab", Paper, PaperBelow.Lighter(0.4f)), TabBehind = DrawTab("tab behind", "E9C491", "D3A468");

    /// <summary>A bubble that explains something, and its tip, which points down.</summary>
    public static readonly Picture Bubble = new("bubble", 72, 72, canvas =>
    {
        var all = new SKRect(5, 4, 67, 65);
        canvas.Shadow(all, 20, 3, 3);
        canvas.Fill(all, 20, Palette.DarkWood);
        canvas.Fill(all.Inset(2.5f), 17.5f, "FFFEFA", Paper);
    }) { Border = (28, 28, 28, 28) };

    public static readonly Picture BubbleTip = new("bubble tip", 36, 24, canvas =>
    {
        using var tip = Brush.Shape("M2 0 L15 17 Q18 21 21 17 L34 0");
        canvas.Fill(tip, Paper);
        canvas.Line(tip, 2.5f, Palette.DarkWood);
    });

    public static readonly Picture ScrollTrack = Hollow("scroll track", 20, 10, "DDBB8C", "E6C99E", 0.3f);

    public static readonly Picture ScrollThumb = new("scroll thumb", 20, 40, canvas =>
    {
        var all = new SKRect(2, 2, 18, 38);
        canvas.Fill(all, 8, Rim);
        canvas.Fill(all.Inset(2), 6, Palette.Wood.Lighter(0.3f), Palette.Wood);
    }) { Border = (9, 12, 9, 12) };

    public static readonly Picture CheckBox = Hollow("check box", 48, 14, "FFF9EC", "FFFFFF", 0.3f);

    /// <summary>The check in it, which may stand out over the edge.</summary>
    public static readonly Picture Checked = new("checked", 48, 48, canvas =>
    {
        using var check = Brush.Shape("M12 24 L21 33 L40 10");
        canvas.Line(check, 11, Dye.Green.Rim);
        canvas.Line(check, 6.5f, Dye.Green.Face.Lighter(0.1f));
    });

    /// <summary>A soft dark that lies over everything behind a dialog.</summary>
    public static readonly Picture Shade = new("shade", 8, 8, canvas => canvas.Clear(Palette.Dark.Ink())) { Border = (2, 2, 2, 2) };

    static Picture Hollow(string name, int side, float radius, Color top, Color bottom, float shadow) => new(name, side, side, canvas =>
    {
        var all = new SKRect(1, 1, side - 1, side - 1);
        canvas.Fill(all, radius, Rim.Fade(0.75f), Palette.DarkWood.Fade(0.6f));
        canvas.Fill(all.Inset(2), radius - 2, top, bottom);
        canvas.Hollow(all.Inset(2), radius - 2, side / 9f, shadow);
    }) { Border = (side / 2 - 1, side / 2 - 1, side / 2 - 1, side / 2 - 1) };

    static Picture DrawTab(string name, Color top, Color bottom) => new(name, 90, 64, canvas =>
    {
        var all = new SKRect(3, 3, 87, 90);
        canvas.Fill(all, 20, Rim);
        canvas.Fill(all.Inset(2.5f), 17.5f, top, bottom);
        canvas.Line(all.Inset(4), 16, 1.5f, Color.White.Fade(0.5f));
    }) { Border = (26, 4, 26, 26) };
}
