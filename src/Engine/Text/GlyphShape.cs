using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws one letter, in white so that any color can be put on it. Chunky letters grow on all sides and have round corners. An outline is
/// drawn apart from its letter: it is wider, and thicker below.
/// </summary>
sealed class GlyphShape : IDisposable
{
    /// <summary>The width of an outline around its letter, as a part of the font size.</summary>
    const float OutlineWidth = 0.07f;

    /// <summary>How far an outline hangs down below its letter, as a part of the font size.</summary>
    const float OutlineDrop = 0.045f;

    readonly SKPath path;

    /// <summary>Pixels by which the shape is wider than the letter on each side.</summary>
    readonly float growth;

    /// <summary>Pixels by which the shape hangs down.</summary>
    readonly float drop;

    public GlyphShape(GlyphKey key)
    {
        path = Typeface.Inter.GetOutline(key.Glyph, key.FontPixels, key.QuarterPixel / 4f);
        growth = key.FontPixels * ((key.Chunky ? Font.ChunkyGrowth : 0) + (key.Outline ? OutlineWidth : 0));
        drop = key.Outline ? key.FontPixels * OutlineDrop : 0;
    }

    /// <summary>
    /// The pixels that the letter covers, counted from the pen with y down; empty for a space. One pixel is left free on each side, for the
    /// soft edge of a letter that is drawn at an angle.
    /// </summary>
    public (int Left, int Top, int Right, int Bottom) Bounds
    {
        get
        {
            if (path.IsEmpty) return default;
            var pathBounds = path.TightBounds;
            return ((int)MathF.Floor(pathBounds.Left - growth) - 1, (int)MathF.Floor(pathBounds.Top - growth) - 1,
                (int)MathF.Ceiling(pathBounds.Right + growth) + 1, (int)MathF.Ceiling(pathBounds.Bottom + growth + drop) + 1);
        }
    }

    /// <summary>Draws the shape with its pen at (0, 0). For an outline, this also moves the canvas down.</summary>
    public void Draw(SKCanvas canvas)
    {
        using var paint = new SKPaint
        {
            Color = SKColors.White, IsAntialias = true, StrokeWidth = 2 * growth, StrokeJoin = SKStrokeJoin.Round,
            Style = growth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
        };
        canvas.DrawPath(path, paint);
        if (drop == 0) return;
        canvas.Translate(0, drop / 2);
        canvas.DrawPath(path, paint);
        canvas.Translate(0, drop / 2);
        canvas.DrawPath(path, paint);
    }

    public void Dispose() => path.Dispose();
}
