namespace Engine;

/// <summary>One corner of a quad.</summary>
/// <param name="Position">In the space of the widget's node.</param>
/// <param name="Uv">In the atlas, see <see cref="AtlasArea.Uv"/>.</param>
public record struct UiVertex(Vector2 Position, Vector2 Uv, Color Color);

/// <summary>The quads of one widget, four vertices each. The colors include the alpha of everything above the widget.</summary>
public sealed class UiMesh
{
    internal UiMesh(Atlas atlas) => Atlas = atlas;

    /// <summary>Four for each quad, clockwise from the lower left corner.</summary>
    public List<UiVertex> Vertices { get; } = [];

    /// <summary>Where the pictures of the widgets are.</summary>
    internal Atlas Atlas { get; }

    /// <summary>Pixels of the window for one unit of the widget, along its own x and y axes.</summary>
    internal Vector2 PixelsPerUnit { get; private set; }

    /// <summary>The <see cref="PixelsPerUnit"/> of a widget that is shown in its natural size.</summary>
    internal float PixelsPerScreenUnit { get; private set; }

    /// <summary>
    /// True as long as all pictures of the widget are drawn in exactly the size in which they are shown. They are then aligned to whole
    /// pixels. <see cref="RasterSize.Update"/> sets it to false.
    /// </summary>
    internal bool HasExactSize { get; set; }

    /// <summary>Empties the mesh for the next widget, and sets its scale.</summary>
    internal void Begin(Vector2 pixelsPerUnit, float pixelsPerScreenUnit)
    {
        Vertices.Clear();
        (PixelsPerUnit, PixelsPerScreenUnit, HasExactSize) = (pixelsPerUnit, pixelsPerScreenUnit, true);
    }

    /// <summary>Returns where a picture is in the atlas, and has it drawn if needed.</summary>
    /// <param name="width">The width in pixels in which the picture is shown.</param>
    /// <param name="height">The height in pixels in which the picture is shown.</param>
    /// <returns>
    /// Texture coordinates for <see cref="UiVertex.Uv"/>. While a photo is not ready, they are those of one of another size, or their width
    /// is 0.
    /// </returns>
    public Rect FindPicture(Picture picture, int width, int height) => Atlas.FindOrDraw(picture, width, height).Uv;

    /// <summary>Adds a rectangle that shows a part of the atlas.</summary>
    /// <param name="rect">In the space of the widget's node.</param>
    /// <param name="uv">The part of the atlas, as <see cref="FindPicture"/> returns it.</param>
    public void AddQuad(Rect rect, Rect uv, Color color)
    {
        Vertices.Add(new(new(rect.X, rect.Y), new(uv.X, uv.Y), color));
        Vertices.Add(new(new(rect.X, rect.Top), new(uv.X, uv.Top), color));
        Vertices.Add(new(new(rect.Right, rect.Top), new(uv.Right, uv.Top), color));
        Vertices.Add(new(new(rect.Right, rect.Y), new(uv.Right, uv.Y), color));
    }

    /// <summary>Adds a letter, and has its picture drawn if needed.</summary>
    /// <param name="widget">The edges of the widget.</param>
    /// <param name="pen">
    /// Where the letter stands, in the space of the widget. It is rounded to whole pixels from the widget's corner; the quarters between
    /// them are part of the letter's picture.
    /// </param>
    /// <param name="pixelsPerUnit">The pixels with which one unit of the letter is drawn.</param>
    internal void AddLetter(GlyphKey glyph, Rect widget, Vector2 pen, float pixelsPerUnit, Color color)
    {
        var quarters = (int)MathF.Round((pen.X - widget.X) * pixelsPerUnit * 4);
        var pixelsDown = MathF.Round((widget.Top - pen.Y) * pixelsPerUnit);
        var area = Atlas.FindOrDraw(glyph with { QuarterPixel = quarters & 3 });
        if (area.Width == 0) return;
        var left = (quarters >> 2) + area.PenOffsetX;
        var bottom = pixelsDown + area.PenOffsetY + area.Height;
        var rect = new Rect(widget.X + left / pixelsPerUnit, widget.Top - bottom / pixelsPerUnit,
            area.Width / pixelsPerUnit, area.Height / pixelsPerUnit);
        AddQuad(rect, area.Uv, color);
    }
}
