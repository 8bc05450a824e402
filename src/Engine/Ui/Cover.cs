namespace Engine;

/// <summary>What fills the whole window, and so hides or shades all behind it.</summary>
static class Cover
{
    /// <summary>So many widgets from the back cannot be seen, nor can the world.</summary>
    public static int Hidden { get; private set; }

    /// <summary>The world lies in a shade that does not lift.</summary>
    public static bool Shades { get; private set; }

    /// <summary>What shades the world is still coming.</summary>
    public static bool Fades => Shades && shade < 1;

    /// <summary>A panel waits for its pictures.</summary>
    public static bool Waits { get; private set; }

    static float shade;

    /// <summary>Looks for this frame.</summary>
    public static void Look()
    {
        var last = shade;
        (Hidden, Shades, Waits, shade) = (0, false, false, 0);
        var widgets = Stage.Widgets;
        for (var i = 0; i < widgets.Count; i++)
        {
            var unseen = widgets[i].Sheet is { Unseen: true };
            Waits |= unseen;
            if (unseen || widgets[i] is not (Sprite { Color.A: > 0 } or Diorama) || !Fills(widgets[i])) continue;
            Shades = true;
            shade = Math.Max(shade, widgets[i].FinalAlpha);
            if (widgets[i].Opaque) Hidden = i;
        }
        Shades &= shade >= last;
    }

    static bool Fills(Widget widget)
    {
        const float Hair = 0.01f;
        var (across, bounds) = ((float)Display.Width / Display.Height - Hair, widget.Bounds);
        return bounds.X <= -across && bounds.Right >= across && bounds.Y <= Hair - 1 && bounds.Top >= 1 - Hair;
    }
}
