namespace Engine;

/// <summary>
/// A picture of the world that is drawn by itself, perhaps smaller than the window, and then shown there with soft edges.
/// </summary>
sealed class Finish : IDisposable
{
    const float Crisp = 0.55f;

    readonly Layer rough;
    readonly Layer? soft;

    /// <param name="hasty">It is shown as it is, while everything moves.</param>
    public Finish((int Width, int Height) size, bool hasty = false)
    {
        rough = new(size.Width, size.Height, depths: true);
        Scaled = size != (Display.Width, Display.Height);
        if (Scaled && !hasty) soft = new(size.Width, size.Height, depths: false);
    }

    public int Width => rough.Width;
    public int Height => rough.Height;

    /// <summary>Lets the following calls draw into the picture.</summary>
    public void Open() => rough.Open(Width, Height);

    /// <summary>The window is larger than the picture: there is no time to draw more.</summary>
    public bool Scaled { get; }

    /// <param name="again">The picture is the last one.</param>
    public void Show(Painter painter, bool again = false)
    {
        if (soft != null && !again)
        {
            soft.Open(Width, Height);
            painter.Smooth(rough.Color, Width, Height, Crisp);
        }
        Layer.Close();
        if (!Scaled) painter.Smooth(rough.Color, Width, Height, 0);
        else Show(painter, Display.Width, Display.Height, Cover.HiddenPart(new(-1, -1, 2, 2), -1));
    }

    /// <summary>Lets the following calls draw over the last picture, as coarse as this one.</summary>
    public void Blur(Painter painter, Finish last)
    {
        Open();
        last.Show(painter, Width, Height);
    }

    /// <summary>Shows what has been drawn so.</summary>
    public void Sharpen(Painter painter)
    {
        Layer.Close();
        painter.Show(rough.Color, Display.Width, Display.Height);
    }

    /// <summary>
    /// Uses what a flight and a screen that fades in will need, see <see cref="Rehearsal"/>. The window stays as it is, and the next
    /// picture is drawn over this one.
    /// </summary>
    public void Rehearse(Painter painter)
    {
        painter.Show(rough.Color, Display.Width, Display.Height, hidden: new(-1, -1, 2, 2), dims: true);
        Blur(painter, this);
        UiRenderer.Submit(coarse: true);
        Layer.Close();
    }

    void Show(Painter painter, int width, int height, in Rect hidden = default) =>
        painter.Show((soft ?? rough).Color, width, height, hidden, dims: soft == null);

    public void Dispose()
    {
        rough.Dispose();
        soft?.Dispose();
    }
}
