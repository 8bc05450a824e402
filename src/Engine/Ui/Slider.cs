namespace Engine;

/// <summary>A value from 0 to 1, set by a finger along its node's widget.</summary>
public class Slider : Component, IPress, IDrag
{
    float at;
    bool held;

    public float Value
    {
        get => at;
        set
        {
            var old = at;
            SetSilent(value);
            if (at != old) Changed.Run();
        }
    }

    /// <summary>A child that stands at the value.</summary>
    public Node? Thumb { get; set { field = value; Show(); } }

    public Calls Changed { get; } = new();

    /// <summary>Called when the finger lets go, or the slider goes away under it.</summary>
    public Calls DragDone { get; } = new();

    Rect Track => Node.Get<UiRect>()?.Local ?? default;

    void IPress.OnPress(bool down)
    {
        if (held == down) return;
        held = down;
        if (down) Follow();
        else DragDone.Run();
    }

    internal override void Vanish() => ((IPress)this).OnPress(false);

    void IDrag.OnDrag(Vector2 pixels) => Follow();

    public void SetSilent(float value)
    {
        at = Math.Clamp(value, 0, 1);
        Show();
    }

    void Follow()
    {
        var finger = Ui.Current!.World;
        if (Track is { Width: > 0 } track)
            Value = (Flat.ToLocal(Node, new(finger.X, finger.Y)).X - track.X) / track.Width;
    }

    void Show() => Thumb?.LocalPosition = Thumb.LocalPosition with { X = Track.X + Track.Width * at };
}
