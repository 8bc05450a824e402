namespace Client.Widgets;

/// <summary>A node at the edge of the window that slides in while it is needed, and removes itself after sliding out.</summary>
sealed class SlideIn : Component
{
    const float InSeconds = 0.5f;
    const float OutSeconds = 0.6f;

    Vector3 hiddenOffset;
    bool isLeaving;

    /// <summary>Creates a node that slides in at once.</summary>
    /// <param name="corner">The parent, at the position where the node becomes visible. It is destroyed with the node.</param>
    /// <param name="hiddenOffset">From the corner to a position outside of the window.</param>
    public static SlideIn Create(Node corner, Vector3 hiddenOffset)
    {
        var slideIn = new Node("passing", corner) { LocalPosition = hiddenOffset }.Add<SlideIn>();
        slideIn.hiddenOffset = hiddenOffset;
        slideIn.Show();
        return slideIn;
    }

    /// <summary>Slides in, also when it was sliding out.</summary>
    public void Show()
    {
        isLeaving = false;
        Tweens.KillOf(this);
        Node.MoveTo(Vector3.Zero, InSeconds * Node.LocalPosition.Length() / hiddenOffset.Length(), this);
    }

    /// <summary>Slides out, and then destroys the node and its parent.</summary>
    public void Hide()
    {
        if (isLeaving) return;
        isLeaving = true;
        Tweens.KillOf(this);
        Node.MoveTo(hiddenOffset, OutSeconds, this).Completed.Add(() => Node.Parent!.Destroy());
    }
}
