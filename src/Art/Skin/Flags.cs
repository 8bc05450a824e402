using SkiaSharp;

namespace Art;

/// <summary>A small picture of a flag for each language.</summary>
public static class Flags
{
    static readonly Dictionary<string, Picture> flags = new()
    {
        ["en"] = CreateFlag("en", "D8343F", ("M0 10 H72 M0 24 H72 M0 38 H72", 7, Color.White),
            ("M0 0 H30 V23 H0 M0 8 H30 M0 16 H30", 8, "2B4A9B"),
            ("M8 6 h0.1 M17 6 h0.1 M26 6 h0.1 M12 13 h0.1 M22 13 h0.1 M8 20 h0.1 M17 20 h0.1 M26 20 h0.1", 4, Color.White)),
        ["de"] = CreateFlag("de", "3A3A40", ("M0 24 H72", 16, "D8343F"), ("M0 40 H72", 16, "FFCB3D")),
        ["es"] = CreateFlag("es", "D8343F", ("M0 24 H72", 24, "FFCB3D")),
        ["fr"] = CreateFlag("fr", Color.White, ("M12 0 V48", 24, "2F55B4"), ("M60 0 V48", 24, "E2404A")),
        ["pl"] = CreateFlag("pl", Color.White, ("M0 36 H72", 24, "E2354B")),
    };

    /// <summary>The flag of a language, or a globe if it has none.</summary>
    public static Picture OfLanguage(string languageCode) => flags.GetValueOrDefault(languageCode) ?? Items.Picture("Globe");

    /// <summary>A flag in a white frame.</summary>
    /// <param name="strokes">Lines on a flag of 72 × 48 units, as SVG paths. Later ones lie above earlier ones.</param>
    static Picture CreateFlag(string languageCode, Color background, params (string Path, float Width, Color Color)[] strokes) =>
        new($"flag {languageCode}", 80, 58, canvas =>
        {
            SKRect bounds = new(2, 2, 78, 54), inside = bounds.Inset(3);
            canvas.DrawShadow(bounds, 12, 2, 1.5f, 0.4f);
            canvas.Fill(bounds, 12, Color.White);
            using var edge = inside.Rounded(9);
            canvas.ClipPath(edge, antialias: true);
            canvas.Fill(edge, background);
            canvas.Translate(4, 4);
            foreach (var (path, width, color) in strokes)
            {
                using var line = CanvasDrawing.ParsePath(path);
                canvas.Stroke(line, width, color);
            }
            canvas.Translate(-4, -4);
            canvas.Fill(new SKRect(5, 5, 75, 25), 9, Color.White.Fade(0.22f), Color.White.Fade(0.05f));
        });
}
