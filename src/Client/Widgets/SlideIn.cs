namespace Client.Widgets;

/// <summary>A place at the edge of the window that slides in for as long as it is needed.</summary>
sealed class SlideIn : Component
{
    const float InSeconds = 0.5f;
    const float OutSeconds = 0.6f;

    Vector3 hiddenOffset;
    bool isLeaving;

    public static SlideIn Create(Node corner, Vector3 hiddenOffset)
    {
        var slideIn = new Node("passing", corner) { LocalPosition = hiddenOffset }.Add<SlideIn>();
        slideIn.hiddenOffset = hiddenOffset;
        slideIn.Show();
        return slideIn;
    }

    /// <summary>Turns back if it was about to leave.</summary>
    public void Show()
    {
        isLeaving = false;
        Tweens.KillOf(this);
        Node.MoveTo(Vector3.Zero, InSeconds * Node.LocalPosition.Length() / hiddenOffset.Length(), this);
    }

    public void Hide()
    {
        if (isLeaving) return;
        isLeaving = true;
        Tweens.KillOf(this);
        Node.MoveTo(hiddenOffset, OutSeconds, this).Completed.Add(() => Node.Parent!.Destroy());
    }
}
