namespace Engine;

/// <summary>One corner of a widget's quad: place in the widget's node, place in the atlas, colour.</summary>
public record struct UiVertex(Vector2 Position, Vector2 Uv, Color Color);

/// <summary>The quads of one widget, four vertices each, with the alpha of all that lies above the widget.</summary>
public sealed class UiMesh
{
    internal UiMesh(Atlas atlas) => Atlas = atlas;

    public List<UiVertex> Vertices { get; } = [];

    internal Atlas Atlas { get; }

    /// <summary>Pixels for a unit of the widget, along its own x and y.</summary>
    internal Vector2 PixelsPerUnit { get; private set; }

    /// <summary>The same for a widget that stands at its natural size.</summary>
    internal float NormalPixelsPerUnit { get; private set; }

    /// <summary>Whether all that was added has the very size in which it is shown, so that it belongs on whole pixels.</summary>
    internal bool HasExactSize { get; set; }

    internal void Begin(Vector2 pixelsPerUnit, float normalPixelsPerUnit)
    {
        Vertices.Clear();
        (PixelsPerUnit, NormalPixelsPerUnit, HasExactSize) = (pixelsPerUnit, normalPixelsPerUnit, true);
    }

    /// <summary>Where a picture lies in the atlas, drawn for a size in pixels. Y runs from its lower edge up.</summary>
    public Rect Find(Picture picture, int width, int height) => Atlas.FindOrDraw(picture, width, height).Uv;

    public void AddQuad(Rect rect, Rect uv, Color color)
    {
        Vertices.Add(new(new(rect.X, rect.Y), new(uv.X, uv.Y), color));
        Vertices.Add(new(new(rect.X, rect.Top), new(uv.X, uv.Top), color));
        Vertices.Add(new(new(rect.Right, rect.Top), new(uv.Right, uv.Top), color));
        Vertices.Add(new(new(rect.Right, rect.Y), new(uv.Right, uv.Y), color));
    }

    /// <summary>Adds a letter whose pen stands at a place in the widget. Letters lie whole pixels away from the widget's corner,
    /// and are drawn anew for each quarter of a pixel between.</summary>
    internal void AddLetter(GlyphKey glyph, Rect widget, Vector2 pen, float pixelsPerUnit, Color color)
    {
        var quarters = (int)MathF.Round((pen.X - widget.X) * pixelsPerUnit * 4);
        var pixelsDown = MathF.Round((widget.Top - pen.Y) * pixelsPerUnit);
        var area = Atlas.FindOrDraw(glyph with { QuarterPixel = quarters & 3 });
        if (area.Width == 0) return;
        var left = (quarters >> 2) + area.Left;
        var bottom = pixelsDown + area.Top + area.Height;
        AddQuad(new(widget.X + left / pixelsPerUnit, widget.Top - bottom / pixelsPerUnit, area.Width / pixelsPerUnit,
            area.Height / pixelsPerUnit), area.Uv, color);
    }
}
