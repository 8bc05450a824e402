namespace Client.Screens;

/// <summary>A button that goes on for as long as it is held, and takes larger steps after a while.</summary>
sealed class HeldButton : Component, IPress
{
    const float Pause = 0.15f, Patience = 5;

    /// <summary>How long it is held until it goes on by itself.</summary>
    const float First = 0.4f;

    Action step = null!, stride = null!;
    float held, next;
    bool down;

    public static void On(Button button, Action step, Action stride)
    {
        var repeats = button.Node.Add<HeldButton>();
        (repeats.step, repeats.stride) = (step, stride);
        // The release of a long press is no further step.
        button.Clicks.Add(() =>
        {
            if (repeats.held < First) step();
        });
    }

    void IPress.OnPress(bool pressed)
    {
        down = pressed;
        if (pressed) (held, next) = (0, First);
    }

    protected override void OnUpdate()
    {
        if (!down) return;
        held += Clock.Delta;
        if (held < next) return;
        next += Pause;
        (held < Patience ? step : stride)();
    }

    protected override void OnDisabled() => down = false;
}
