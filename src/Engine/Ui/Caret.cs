using SkiaSharp;

namespace Engine;

/// <summary>The line where the next letter goes. It blinks once it stands still.</summary>
sealed class Caret : Sprite
{
    static readonly Picture Line = new("caret", 2, 24, canvas => canvas.Clear(SKColors.White));

    Vector2 place;
    double since;

    public void Follow(Label label, ReadOnlySpan<char> before)
    {
        var letters = 0;
        foreach (var _ in before.EnumerateRunes()) letters++;
        var to = label.PenAfter(letters);
        if (to != place) (place, since) = (to, Clock.Time);
        Node.LocalPosition = new(place, 0);
        (Picture, Width, Height) = (Line, 2, label.FontSize);
        (Depth, Color) = (label.Depth, label.Color);
        Alpha = (Clock.Time - since) % 1 < 0.5 ? 1 : 0;
    }
}
