namespace Bench;

/// <summary>A frame of a scene, beside its floor: what the camera sees, one instanced call for each mesh, and nothing else.</summary>
abstract class FrameMeasurement : Measurement
{
    protected abstract void PrepareScene(Host host);

    protected virtual IEnumerable<MeasuredValue> Evaluate(double frameTime, double drawingTime, long allocatedBytes) =>
    [
        new($"a frame of {frameTime:0.0} ms, its floor being {drawingTime:0.0}", frameTime / drawingTime, "times", 1.5),
        new("allocated by ten steady frames", allocatedBytes, "bytes", 0),
    ];

    protected static MeasuredValue GetFrameRate(double frameTime) =>
        new($"frames a second at {Display.Width} × {Display.Height}", 1000 / frameTime, "", 30, LimitIsMinimum: true);

    /// <summary>The windows in which it is measured.</summary>
    protected virtual IEnumerable<(int Width, int Height)> WindowSizes => [(1280, 720)];

    public sealed override IEnumerable<MeasuredValue> Measure() => WindowSizes.SelectMany(Measure);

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
        Action runFrame = () => host.Step(), drawOnly = () => DrawVisible(visible); // made once: what a frame allocates is measured
        for (var round = 0; round < 20; round++)
        {
            // In turns, so that whatever else the machine does slows both.
            var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 10; i++) frameTimes.Add(MeasureFrameWork(runFrame));
            // Now and then somebody begins something new; that is not steady.
            allocatedBytes = Math.Min(allocatedBytes, GC.GetAllocatedBytesForCurrentThread() - bytesBefore);
            Renderer.Painter.PrepareLighting(visible, Camera.Main!.Viewpoint, Renderer.Shadows.SunView, Renderer.Shadows.Map);
            for (var i = 0; i < 10; i++) drawingTimes.Add(MeasureFrameWork(drawOnly));
        }
        return Evaluate(Median(frameTimes), Median(drawingTimes), allocatedBytes);
    }

    /// <summary>What is drawn of the world, but for its shadows.</summary>
    public static DrawList GetVisible()
    {
        var visible = new DrawList();
        Scenery.World.GatherVisible(Camera.Main!.Viewpoint, visible);
        return visible;
    }

    static void DrawVisible(DrawList visible)
    {
        Renderer.ClearWindow();
        Renderer.Painter.Submit(visible);
        Window.Present(int.MaxValue);
    }

    static double MeasureFrameWork(Action draw)
    {
        draw();
        return Window.FrameWorkTime.TotalMilliseconds;
    }
}
