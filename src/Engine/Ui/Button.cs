namespace Engine;

/// <summary>Gives under the finger, and calls when clicked.</summary>
public class Button : Component, IPress, IClick
{
    const float Give = 0.95f, Seconds = 0.08f;
    static readonly Color Shadow = new(0.85f, 0.85f, 0.85f);

    Tween<Vector3>? motion;
    Vector3 rest;

    public Calls Clicks { get; } = new();

    void IPress.OnPress(bool down)
    {
        if (motion == null)
            rest = Node.LocalScale;
        motion?.Kill();
        motion = Tweens.To(() => Node.LocalScale, scale => Node.LocalScale = scale, down ? rest * Give : rest, Seconds, this);
        if (!down)
            motion.Done.Add(ResetPress);
        Shade(down ? Shadow : Color.White);
    }

    void IClick.OnClick() => Clicks.Run();

    /// <summary>Stands at once as if it had never been pressed.</summary>
    public void ResetPress()
    {
        if (motion == null)
            return;
        motion.Kill();
        motion = null;
        Node.LocalScale = rest;
        Shade(Color.White);
    }

    internal override void Vanish() => ResetPress();

    void Shade(Color color)
    {
        foreach (var widget in Node.AllDown<Widget>())
            widget.Shade = color;
    }
}
