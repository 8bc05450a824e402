using Raylib_cs;

namespace Engine;

/// <summary>Draws the scene and the widgets.</summary>
static class Renderer
{
    /// <summary>What nothing has needed for so many frames is given back.</summary>
    const int Patience = 1000;

    static DrawList visible = new();
    static Painter? painter;
    static WorldShadows? shadows;
    static Outline? outline;

    /// <summary>Where the world is drawn, where it is while the camera flies, and which of the two was last shown.</summary>
    static Finish? finish, sketch, shown;

    static Fluency? fluency;
    static Eye last;
    static (int Width, int Height) window;

    /// <summary>Frames since the world was drawn.</summary>
    static int resting;

    /// <summary>Runs of the next picture that are drawn already.</summary>
    static int begun;

    /// <summary>While a screen fades in, all is drawn as coarse as the world.</summary>
    static bool blurs;

    /// <summary>A screen has hidden the world since its picture was drawn.</summary>
    static bool outdated;

    /// <summary>Each way of drawing has been used once.</summary>
    static bool rehearsed;

    /// <summary>The last frame drew the shadows of all that stands.</summary>
    static bool shadowed;

    public static Painter Painter => painter ??= new();
    public static WorldShadows Shadows => shadows ??= new(Level.Shadows);

    /// <summary>Drawing is dear: what nobody would miss is left out.</summary>
    public static bool Spares => Level.Spares;

    /// <summary>The camera flies in a window larger than the picture.</summary>
    static bool Flies => Spares && finish is { Scaled: true } && Camera.Main is { Flies: true };

    /// <summary>Pictures that are only taken may cost what they want.</summary>
    static Level Level => (fluency ??= new(
        Raylib.IsWindowHidden() ? Level.Large
        : Gl.DrawsInSoftware ? Level.Software
        : Raylib.IsWindowState(ConfigFlags.Msaa4xHint) ? Level.Card : Level.Large)).Level;

    public static void Draw()
    {
        Shape.FreeDropped();
        Scenery.World.Follow();
        Display.Spares = Spares;
        Cover.Look();
        blurs = false;
        // What is half drawn would be finished later as it was.
        if (Cover.Hidden > 0) (outdated, begun) = (true, 0);
        if (Camera.Main is { } camera && Cover.Hidden == 0) DrawWorld(camera.Eye, camera.Outline);
        else if (Cover.Hidden == 0) Clear();
        if (Clock.Frame % Patience == 0) Tidy(Patience);
        UiRenderer.Gather();
        if (blurs) finish!.Blur(Painter, shown!);
        UiRenderer.Submit(coarse: blurs);
        if (blurs) finish!.Sharpen(Painter);
    }

    /// <summary>Gives back what crowded screens and large pictures needed, unless one has within so many frames.</summary>
    public static void Tidy(int patience)
    {
        var less = Kept.Tidy(patience);
        UiRenderer.Tidy(patience);
        if (less) ReturnMemory();
    }

    /// <summary>Returns to the system what was needed once: by pictures, and by the C library for them.</summary>
    public static void ReturnMemory()
    {
        if (Window.IsOpen && Gl.DrawsInSoftware) Layer.ForgetOld();
        Window.ReturnAll();
    }

    public static void Clear()
    {
        Rlgl.Viewport(0, 0, Display.Width, Display.Height);
        Empty();
    }

    static Renderer() => Host.Begins += Reset;

    /// <summary>Forgets what an earlier window held.</summary>
    public static void Reset()
    {
        (painter, shadows, outline, finish, sketch, shown, fluency) = (null, null, null, null, null, null, null);
        (visible, begun, resting, blurs, outdated, shadowed, rehearsed) = (new(), 0, 0, false, false, false, false);
    }

    static void DrawWorld(in Eye eye, Material? line)
    {
        if (!Rests(eye)) DrawAnew(eye);
        else if (Cover.Fades && finish!.Scaled) (blurs, begun) = (true, 0);
        else shown!.Show(Painter, again: true);
        if (line != null && !Cover.Shades) (outline ??= new()).Draw(Scenery.World, last, line, Painter, shown?.Height ?? Display.Height);
    }

    /// <summary>
    /// For a window larger than the picture it takes two frames while the camera stands still and nothing is carried,
    /// and is coarser while the camera flies.
    /// </summary>
    static void DrawAnew(in Eye eye)
    {
        var moves = eye.Matrix != last.Matrix;
        var still = !moves && Camera.Main?.Outline == null;
        var first = still ? begun : 0;
        if (first == 0) Choose(eye);
        var picture = moves && Flies ? sketch ??= new(Level.All[^1].Fit(Display.Width, Display.Height), hasty: true) : finish;
        if (first == 0)
        {
            Shadows.Update(Scenery.World, eye, Painter);
            visible.Clear();
            Scenery.World.Gather(eye, visible, picture?.Height ?? Display.Height);
            if (!rehearsed) Rehearsal.Add(visible);
        }
        if (picture == null) Clear();
        else
        {
            picture.Open();
            if (first == 0) Empty();
        }
        Painter.Light(visible, eye, Shadows.Sun, Shadows.Map, air: true);
        var halves = first == 0 && still && finish is { Scaled: true } && shown != null;
        var runs = visible.Runs[first..(halves ? Half(visible.Runs) : visible.Runs.Length)];
        Painter.Submit(visible, runs);
        begun = halves ? runs.Length : 0;
        outdated = halves ? outdated : picture != finish;
        if (!halves) shown = picture;
        if (shown == null) Painter.DimCorners();
        else shown.Show(Painter, again: halves);
        if (rehearsed) return;
        if (finish is { Scaled: true }) finish.Rehearse(Painter);
        (outline ??= new()).Rehearse(eye, Painter);
        rehearsed = true;
    }

    /// <summary>The number of runs for the first of two frames: a little more than half of the work, as the second also shows it.</summary>
    static int Half(ReadOnlySpan<Run> runs)
    {
        const float Second = 0.4f;
        var (count, left) = (0, 0L);
        foreach (ref readonly var run in runs) left += run.Corners;
        for (var rest = left * Second; left > rest; count++) left -= runs[count].Corners;
        return count;
    }

    /// <summary>
    /// Where drawing is dear, the world behind a window stands still. While the camera moves, signs would leave it behind: then it only
    /// rests when pictures are made for a new screen, or a flight begins, which mostly leads to one.
    /// It also leaves time for pictures that are awaited, and for new shadows.
    /// </summary>
    static bool Rests(in Eye eye)
    {
        const int Few = 4;
        if (!Spares || finish == null || window != (Display.Width, Display.Height)) return false;
        var moves = eye.Matrix != last.Matrix;
        var hurries = UiRenderer.IsBusy && Cover.Waits;
        var most = moves ? hurries || Flies && shown == finish ? 1 : 0
            : Cover.Waits || Cover.Shades && !outdated ? int.MaxValue
            : UiRenderer.IsBusy ? Few : 0;
        var rests = resting < most || UiRenderer.IsLate && (hurries || !moves);
        shadowed = !rests && !shadowed && Shadows.Prepare(Scenery.World, eye, Painter);
        resting = rests || shadowed ? resting + 1 : 0;
        return resting > 0;
    }

    /// <summary>Learns from the last frame what this one may cost. On a test's clock all frames are alike.</summary>
    static void Choose(in Eye eye)
    {
        var before = Level;
        if (Clock.Source is not TestClock && shown == finish)
            fluency!.Listen(Window.Work.TotalMilliseconds, eye.Matrix != last.Matrix, Display.Width * Display.Height);
        last = eye;
        if (Level.Shadows != before.Shadows)
        {
            shadows?.Dispose();
            shadows = null;
        }
        var size = Level.Points == null ? default : Level.Fit(Display.Width, Display.Height);
        if (size == (finish?.Width ?? 0, finish?.Height ?? 0) && window == (Display.Width, Display.Height)) return;
        finish?.Dispose();
        sketch?.Dispose();
        (finish, sketch, shown) = (Level.Points == null ? null : new(size), null, null);
        window = (Display.Width, Display.Height);
    }

    static void Empty()
    {
        Rlgl.ClearColor(0xBF, 0xE6, 0xF5, 255);
        Rlgl.ClearScreenBuffers();
    }
}
