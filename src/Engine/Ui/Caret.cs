using SkiaSharp;

namespace Engine;

/// <summary>Shows where the next letter goes, as a line that blinks while it does not move; or marks the selected letters.</summary>
sealed class Caret : Sprite
{
    /// <summary>The width of the blinking line, in units.</summary>
    const int LineWidth = 2;

    /// <summary>The color that lies over the selected letters.</summary>
    static readonly Color selectionColor = new(0.25f, 0.55f, 1, 0.35f);

    /// <summary>A white rectangle, tinted for the line and for the selection.</summary>
    static readonly Picture linePicture = new("caret", LineWidth, 24, canvas => canvas.Clear(SKColors.White));

    /// <summary>Both ends of the selection, in the space of the label. They are equal when nothing is selected.</summary>
    (Vector2 From, Vector2 To) ends;

    /// <summary>When <see cref="ends"/> last changed, as <see cref="Clock.Time"/>. The blinking starts there.</summary>
    double lastMoveTime;

    /// <summary>Shows the caret or the selection in a label. Call it in each frame, since it also lets the line blink.</summary>
    /// <param name="firstLetter">The number of letters before the selection.</param>
    /// <param name="endLetter">The number of letters before its end. It is the same number when nothing is selected.</param>
    public void ShowIn(Label label, int firstLetter, int endLetter)
    {
        var newEnds = (label.GetCaretPosition(firstLetter), label.GetCaretPosition(endLetter));
        if (newEnds != ends) (ends, lastMoveTime) = (newEnds, Clock.Time);
        Node.LocalPosition = new((ends.From + ends.To) / 2, 0);
        (Picture, Width, Height) = (linePicture, Math.Max(LineWidth, (int)(ends.To.X - ends.From.X)), (int)label.LineHeight);
        (Depth, Color) = (label.Depth, firstLetter == endLetter ? label.Color : selectionColor);
        Alpha = firstLetter != endLetter || (Clock.Time - lastMoveTime) % 1 < 0.5 ? 1 : 0;
    }
}
