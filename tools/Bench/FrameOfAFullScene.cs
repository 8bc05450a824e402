namespace Bench;

/// <summary>A frame of 50,000 triangles in 2,000 instances, beside the bare submission of the same triangles.</summary>
sealed class FrameOfAFullScene : Measurement
{
    const int Kinds = 8, Rows = 40, Columns = 50;

    public override IEnumerable<Figure> Take()
    {
        using var host = new Host(new HostOptions { Window = "Bench", Clock = new TestClock() });
        Build();
        for (var i = 0; i < 60; i++) host.Step();

        var bare = new BareSubmission();
        List<double> frames = [], floors = [];
        var allocated = 0L;
        for (var round = 0; round < 20; round++)
        {
            // In turns, so that whatever else the machine does slows both.
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 10; i++) frames.Add(Timed(() => host.Step()));
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            for (var i = 0; i < 10; i++) floors.Add(Timed(bare.Draw));
        }
        var (frame, floor) = (Median(frames), Median(floors));
        yield return new($"a frame, its floor being {floor:0.0} ms", frame / floor, "times", 1.5);
        yield return new("frames a second", 1000 / frame, "", 30, AtLeast: true);
        yield return new("allocated by ten steady frames", allocated, "bytes", 0);
    }

    static double Timed(Action draw)
    {
        draw();
        return Window.Work.TotalMilliseconds;
    }

    static void Build()
    {
        var lawn = new Node("lawn") { LocalScale = new(200, 1, 200) }.Add<MeshView>();
        lawn.Mesh = new Mesh
        {
            Vertices = [new(-1, 0, -1), new(-1, 0, 1), new(1, 0, 1), new(1, 0, -1)],
            Colors = ["8FCB5A", "8FCB5A", "8FCB5A", "8FCB5A"],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        lawn.Shared = new Material { Queue = 2440 };
        var shapes = Enumerable.Range(0, Kinds).Select(Column).ToArray();
        for (var i = 0; i < Rows * Columns; i++)
            new Node("column") { LocalPosition = new(i % Columns - Columns / 2, 0, i / Columns - Rows / 2) }.Add<MeshView>().Mesh = shapes[i % Kinds];
        var camera = new Node("camera") { Position = new(32, 36, -32) };
        camera.LookAt(default);
        camera.Add<Camera>();
    }

    /// <summary>A column of 25 triangles: nine sides and a lid.</summary>
    static Mesh Column(int kind)
    {
        const int Sides = 9;
        var ring = Enumerable.Range(0, Sides).Select(i => MathF.Tau * i / Sides).Select(a => new Vector3(MathF.Sin(a), 0, MathF.Cos(a)) * 0.35f).ToArray();
        var color = Color.Lerp("F0634F", "4FA9E8", kind / (Kinds - 1f));
        return new Mesh
        {
            Vertices = [.. ring, .. ring.Select(v => v with { Y = 0.6f + kind * 0.1f })],
            Colors = [.. Enumerable.Repeat(color.Darker(), Sides), .. Enumerable.Repeat(color, Sides)],
            Triangles =
            [
                .. Enumerable.Range(0, Sides).SelectMany(i => (int[])[i, i + Sides, (i + 1) % Sides, (i + 1) % Sides, i + Sides, (i + 1) % Sides + Sides]),
                .. Enumerable.Range(1, Sides - 2).SelectMany(i => (int[])[Sides, Sides + i, Sides + i + 1]),
            ],
        };
    }
}
