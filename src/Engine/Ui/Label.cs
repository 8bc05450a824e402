namespace Engine;

/// <summary>A face of letters: a weight of the built-in family, filled plainly or round and chunky.</summary>
public sealed record Font(string Name, int Weight = 700, bool Chunky = false)
{
    public static readonly Font Body = new("Inter"), Headline = new("Inter", 700, true);
}

public enum Overflow { Shrink, Clamp, ResizeFreely, ResizeHeight }

/// <summary>Text. Its width and height are right as soon as the text is set, hidden or not.</summary>
public class Label : Widget
{
    public string Text { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Reads [RRGGBB]…[-], [c]…[/c] and [url=id]…[/url].</summary>
    public bool Markup { get; set; } = true;

    public Font Font { get; set; } = Font.Body;
    public int FontSize { get; set; } = 24;
    public Vector2 Spacing { get; set; }
    public Overflow Overflow { get; set; }
    public int MaxWidth { get; set; }
    public Color Outline { get; set; } = Color.Clear;
    public string? LinkAt(Vector2 screen) => throw new NotImplementedException();
}
