namespace Art;

/// <summary>A window over a shade that keeps taps from all else. It opens with a small bounce; closing ends its screen.</summary>
public sealed class Popup : Component
{
    static readonly Curve bounce = new((0, 0), (0.5f, 1.12f), (0.75f, 0.97f), (1, 1));

    bool closing;

    public UiRect Shade { get; set; } = null!;

    /// <summary>What the window is for, if one button says that.</summary>
    public Button? Main { get; set; }

    /// <summary>What comes as soon as it begins to close.</summary>
    public Action? Closing { get; set; }

    /// <summary>What comes when it has closed; by itself its screen ends.</summary>
    public Action? Closed { get; set; }

    protected override void OnEnabled()
    {
        Node.LocalScale = new(0.7f);
        Grow(1, 0.35f).Curve = bounce;
        (Shade.Alpha, Node.Get<Widget>()!.Alpha) = (0, 0);
        Fade(1, 0.15f);
    }

    public void Close()
    {
        if (closing) return;
        closing = true;
        Closing?.Invoke();
        Grow(0.8f, 0.15f);
        Fade(0, 0.15f).Done.Add(Closed ?? (() => Node.Parent!.Destroy()));
    }

    Tween Grow(float to, float seconds) => Node.ScaleTo(new(to), seconds, this);

    Tween Fade(float to, float seconds) => Tweens.To(() => Shade.Alpha, alpha => (Shade.Alpha, Node.Get<Widget>()!.Alpha) = (alpha, alpha), to, seconds, this);
}
