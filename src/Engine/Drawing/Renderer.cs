using Raylib_cs;

namespace Engine;

/// <summary>Draws the scene and the widgets.</summary>
static class Renderer
{
    static DrawList visible = new();
    static Painter? painter;
    static WorldShadows? shadows;
    static Outline? outline;
    static Finish? finish;
    static Fluency? fluency;
    static Eye last;
    static (int Width, int Height) window;

    /// <summary>Frames since the world was drawn.</summary>
    static int resting;

    public static Painter Painter => painter ??= new();
    public static WorldShadows Shadows => shadows ??= new(Level.Shadows);

    /// <summary>Pictures that are only taken may cost what they want.</summary>
    static Level Level => (fluency ??= new(
        Raylib.IsWindowHidden() ? Level.Large
        : Gl.DrawsInSoftware ? Level.Software
        : Raylib.IsWindowState(ConfigFlags.Msaa4xHint) ? Level.Card : Level.Large)).Level;

    public static void Draw()
    {
        Shape.FreeDropped();
        Scenery.World.Follow();
        Cover.Look();
        if (Camera.Main is { } camera && Cover.Hidden == 0) DrawWorld(camera.Eye, camera.Outline);
        else if (Cover.Hidden == 0) Clear();
        UiRenderer.Draw();
    }

    public static void Clear()
    {
        Rlgl.Viewport(0, 0, Display.Width, Display.Height);
        Empty();
    }

    /// <summary>Forgets what an earlier window held.</summary>
    public static void Reset()
    {
        (painter, shadows, outline, finish, fluency) = (null, null, null, null, null);
        visible = new();
    }

    static void DrawWorld(in Eye eye, Material? line)
    {
        if (Rests(eye))
        {
            finish!.Show(Painter, again: true);
            return;
        }
        Choose(eye);
        Shadows.Update(Scenery.World, eye, Painter);
        if (finish == null) Clear();
        else
        {
            finish.Open();
            Empty();
        }
        visible.Clear();
        var height = finish?.Height ?? Display.Height;
        Scenery.World.Gather(eye, visible, height);
        Painter.Draw(visible, eye, Shadows.Sun, Shadows.Map, air: true);
        if (finish == null) Painter.DimCorners();
        else finish.Show(Painter);
        if (line != null) (outline ??= new()).Draw(Scenery.World, eye, line, Painter, height);
    }

    /// <summary>Where drawing is dear, the world behind a window moves in few frames, and in none that have enough to do.</summary>
    static bool Rests(in Eye eye)
    {
        const int Few = 4;
        var shaded = Level.Spares && finish != null && window == (Display.Width, Display.Height) && eye.Matrix == last.Matrix && Cover.Shades;
        resting = shaded && (resting < Few || UiRenderer.IsBusy || finish!.Scaled) ? resting + 1 : 0;
        return resting > 0;
    }

    /// <summary>Learns from the last frame what this one may cost. On a test's clock all frames are alike.</summary>
    static void Choose(in Eye eye)
    {
        var before = Level;
        if (Clock.Source is not TestClock) fluency!.Listen(Window.Work.TotalMilliseconds, eye.Matrix != last.Matrix, Display.Width * Display.Height);
        last = eye;
        if (Level.Shadows != before.Shadows)
        {
            shadows?.Dispose();
            shadows = null;
        }
        var size = Level.Points == null ? default : Level.Fit(Display.Width, Display.Height);
        if (size == (finish?.Width ?? 0, finish?.Height ?? 0) && window == (Display.Width, Display.Height)) return;
        finish?.Dispose();
        finish = Level.Points == null ? null : new(size.Width, size.Height);
        window = (Display.Width, Display.Height);
    }

    static void Empty()
    {
        Rlgl.ClearColor(0xBF, 0xE6, 0xF5, 255);
        Rlgl.ClearScreenBuffers();
    }
}
