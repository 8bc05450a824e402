namespace Bench;

/// <summary>
/// Measures the frames of a scene. The least that one can take is what the camera sees, with one instanced draw call for each mesh, and
/// nothing else.
/// </summary>
abstract class FrameMeasurement : Measurement
{
    /// <summary>Shows the scene to measure.</summary>
    protected abstract void PrepareScene(Host host);

    /// <summary>Compares the results with their limits.</summary>
    /// <param name="frameTime">The median time of a whole frame, in milliseconds.</param>
    /// <param name="drawingTime">The least that is possible: the median time of drawing only, in milliseconds.</param>
    /// <param name="allocatedBytes">The least memory that ten frames have allocated.</param>
    protected virtual IEnumerable<MeasuredValue> Evaluate(double frameTime, double drawingTime, long allocatedBytes) =>
    [
        new($"a frame of {frameTime:0.0} ms, of which drawing needs {drawingTime:0.0}", frameTime / drawingTime, "times", 1.5),
        new("allocated by ten steady frames", allocatedBytes, "bytes", 0),
    ];

    /// <summary>The frames a second that a frame time in milliseconds allows. Fewer than 30 are too few.</summary>
    protected static MeasuredValue GetFrameRate(double frameTime) =>
        new($"frames a second at {Display.Width} × {Display.Height}", 1000 / frameTime, "", 30, LimitIsMinimum: true);

    /// <summary>The window sizes in which the scene is measured.</summary>
    protected virtual IEnumerable<(int Width, int Height)> WindowSizes => [(1280, 720)];

    public sealed override IEnumerable<MeasuredValue> Measure() => WindowSizes.SelectMany(Measure);

    /// <summary>Measures the scene in a window of this size.</summary>
    IEnumerable<MeasuredValue> Measure((int Width, int Height) window)
    {
        using var data = new TemporaryFolder();
        using var host =
            new Host(new HostOptions { WindowTitle = "Bench", WindowSize = window, Clock = new TestClock(), DataFolder = data.Path });
        PrepareScene(host);
        for (var i = 0; i < 60; i++) host.Step();
        var visible = GetVisible();
        List<double> frameTimes = [], drawingTimes = [];
        var allocatedBytes = long.MaxValue;
        // Created once, as the allocations of a frame are measured.
        Action runFrame = () => host.Step();
        Action drawOnly = () => DrawVisible(visible);
        for (var round = 0; round < 20; round++)
        {
            // The two take turns, so that other programs slow both down alike.
            var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 10; i++) frameTimes.Add(MeasureFrameWork(runFrame));
            // The lowest value counts: now and then, something in the scene begins a new action, which allocates.
            allocatedBytes = Math.Min(allocatedBytes, GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
            Renderer.Painter.PrepareLighting(visible, Camera.Main!.Viewpoint, Renderer.Shadows.SunView, Renderer.Shadows.Map);
            for (var i = 0; i < 10; i++) drawingTimes.Add(MeasureFrameWork(drawOnly));
        }
        return Evaluate(Median(frameTimes), Median(drawingTimes), allocatedBytes);
    }

    /// <summary>Everything in the world that the camera sees, without the shadows.</summary>
    public static DrawList GetVisible()
    {
        var visible = new DrawList();
        Scenery.World.GatherVisible(Camera.Main!.Viewpoint, visible);
        return visible;
    }

    /// <summary>Draws a frame with nothing but these meshes, and shows it. Prepare their lighting before.</summary>
    static void DrawVisible(DrawList visible)
    {
        Renderer.ClearWindow();
        Renderer.Painter.DrawPrepared(visible);
        Window.Present(int.MaxValue);
    }

    /// <summary>Draws a frame, and returns the milliseconds of work in it, without the time that it waits for the next one.</summary>
    static double MeasureFrameWork(Action draw)
    {
        draw();
        return Window.FrameWorkTime.TotalMilliseconds;
    }
}
