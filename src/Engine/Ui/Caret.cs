using SkiaSharp;

namespace Engine;

/// <summary>The line where the next letter goes, which blinks once it stands still, or a veil over the chosen letters.</summary>
sealed class Caret : Sprite
{
    const int Thin = 2;
    static readonly Color veil = new(0.25f, 0.55f, 1, 0.35f);
    static readonly Picture line = new("caret", Thin, 24, canvas => canvas.Clear(SKColors.White));

    (Vector2 From, Vector2 To) place;
    double since;

    public void Follow(Label label, int from, int to)
    {
        var now = (label.PenAfter(from), label.PenAfter(to));
        if (now != place) (place, since) = (now, Clock.Time);
        Node.LocalPosition = new((place.From + place.To) / 2, 0);
        (Picture, Width, Height) = (line, Math.Max(Thin, (int)(place.To.X - place.From.X)), (int)label.LineHeight);
        (Depth, Color) = (label.Depth, from == to ? label.Color : veil);
        Alpha = from != to || (Clock.Time - since) % 1 < 0.5 ? 1 : 0;
    }
}
