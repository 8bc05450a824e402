namespace Engine;

/// <summary>One corner of a widget's quad: place in the widget's node, place in the atlas, colour.</summary>
public record struct UiVertex(Vector2 At, Vector2 Uv, Color Color);

/// <summary>The quads of one widget, four vertices each, with the alpha of all that lies above the widget.</summary>
public sealed class UiMesh
{
    internal UiMesh(Atlas atlas) => Atlas = atlas;

    public List<UiVertex> Vertices { get; } = [];

    internal Atlas Atlas { get; }

    /// <summary>Pixels for a unit of the widget, along its own x and y.</summary>
    internal Vector2 Scale { get; private set; }

    /// <summary>The same for a widget that stands at its natural size.</summary>
    internal float RestScale { get; private set; }

    /// <summary>Whether all that was added has the very size in which it is shown, so that it belongs on whole pixels.</summary>
    internal bool Exact { get; set; }

    internal void Begin(Vector2 scale, float restScale)
    {
        Vertices.Clear();
        (Scale, RestScale, Exact) = (scale, restScale, true);
    }

    /// <summary>Where a picture lies in the atlas, drawn for a size in pixels. Y runs from its lower edge up.</summary>
    public Rect Find(Picture picture, int width, int height) => Atlas.Find(picture, width, height).Uv;

    public void Quad(Rect at, Rect uv, Color color)
    {
        Vertices.Add(new(new(at.X, at.Y), new(uv.X, uv.Y), color));
        Vertices.Add(new(new(at.X, at.Top), new(uv.X, uv.Top), color));
        Vertices.Add(new(new(at.Right, at.Top), new(uv.Right, uv.Top), color));
        Vertices.Add(new(new(at.Right, at.Y), new(uv.Right, uv.Y), color));
    }

    /// <summary>Adds a letter whose pen stands at a place in the widget. Letters lie whole pixels away from the widget's corner,
    /// and are drawn anew for each quarter of a pixel between.</summary>
    internal void Letter(GlyphKey glyph, Rect widget, Vector2 pen, float pixels, Color color)
    {
        var quarters = (int)MathF.Round((pen.X - widget.X) * pixels * 4);
        var down = MathF.Round((widget.Top - pen.Y) * pixels);
        var spot = Atlas.Find(glyph with { Quarter = quarters & 3 });
        if (spot.Width == 0) return;
        var left = (quarters >> 2) + spot.Left;
        var bottom = down + spot.Top + spot.Height;
        Quad(new(widget.X + left / pixels, widget.Top - bottom / pixels, spot.Width / pixels, spot.Height / pixels), spot.Uv, color);
    }
}
