namespace Engine;

/// <summary>One corner of a widget's quad: place in the widget's node, place in the picture atlas, colour.</summary>
public record struct UiVertex(Vector2 At, Vector2 Uv, Color Color);

/// <summary>The quads of one widget, four vertices each. The atlas texture that they use comes from the first picture drawn.</summary>
public sealed class UiMesh
{
    public List<UiVertex> Vertices { get; } = [];
    internal int Page { get; set; }
}
