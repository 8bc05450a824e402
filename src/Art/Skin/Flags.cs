using SkiaSharp;

namespace Art;

/// <summary>A small flag for each language.</summary>
public static class Flags
{
    static readonly Dictionary<string, Picture> all = new()
    {
        ["en"] = Flag("en", "1F3F8F", ("M0 0 L72 48 M72 0 L0 48", 10, Color.White), ("M0 0 L72 48 M72 0 L0 48", 4, "D8343F"),
            ("M36 0 V48 M0 24 H72", 16, Color.White), ("M36 0 V48 M0 24 H72", 9, "D8343F")),
        ["de"] = Flag("de", "3A3A40", ("M0 24 H72", 16, "D8343F"), ("M0 40 H72", 16, "FFCB3D")),
        ["es"] = Flag("es", "D8343F", ("M0 24 H72", 24, "FFCB3D")),
        ["fr"] = Flag("fr", Color.White, ("M12 0 V48", 24, "2F55B4"), ("M60 0 V48", 24, "E2404A")),
        ["pl"] = Flag("pl", Color.White, ("M0 36 H72", 24, "E2354B")),
    };

    /// <param name="language">Its code; what follows a dash does not matter. A language without a flag gets the globe.</param>
    public static Picture Of(string language) => all.GetValueOrDefault(language.Split('-')[0]) ?? Items.Picture("Globe");

    /// <param name="strokes">Lines on a cloth of 72 × 48, one over the other.</param>
    static Picture Flag(string language, Color cloth, params (string Way, float Width, Color Color)[] strokes) =>
        new($"flag {language}", 80, 58, canvas =>
        {
            SKRect all = new(2, 2, 78, 54), inside = all.Inset(3);
            canvas.Shadow(all, 12, 2, 1.5f, 0.4f);
            canvas.Fill(all, 12, Color.White);
            using var edge = inside.Rounded(9);
            canvas.ClipPath(edge, antialias: true);
            canvas.Fill(edge, cloth);
            canvas.Translate(4, 4);
            foreach (var (way, width, color) in strokes)
            {
                using var line = Brush.Shape(way);
                canvas.Line(line, width, color);
            }
            canvas.Translate(-4, -4);
            canvas.Fill(new SKRect(5, 5, 75, 25), 9, Color.White.Fade(0.22f), Color.White.Fade(0.05f));
        });
}
