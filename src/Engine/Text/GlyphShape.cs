using SkiaSharp;

namespace Engine;

/// <summary>
/// How a letter looks: white, to be tinted. A chunky one is fattened with round joins; an outline is wider, and thicker below.
/// </summary>
sealed class GlyphShape : IDisposable
{
    /// <summary>An outline's width around the letter, and how far it hangs down, in parts of the size.</summary>
    const float OutlineWidth = 0.07f, OutlineDrop = 0.045f;

    readonly SKPath path;
    readonly float growth, drop;

    public GlyphShape(GlyphKey key)
    {
        path = Typeface.Inter.GetOutline(key.Glyph, key.FontPixels, key.QuarterPixel / 4f);
        growth = key.FontPixels * ((key.Chunky ? Font.ChunkyGrowth : 0) + (key.Outline ? OutlineWidth : 0));
        drop = key.Outline ? key.FontPixels * OutlineDrop : 0;
    }

    /// <summary>
    /// In whole pixels from the pen, y down; empty for a space. One is left free on each side: the edge of a letter that stands askew.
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
