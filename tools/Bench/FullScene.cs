namespace Bench;

/// <summary>50,000 triangles in 2,000 instances.</summary>
sealed class FullScene : Frame
{
    const int Kinds = 8, Rows = 40, Columns = 50;

    protected override IEnumerable<Figure> Judge(double frame, double floor) =>
        [.. base.Judge(frame, floor), Fluent(frame)];

    protected override void Build(Host host)
    {
        Zoo.Lawn();
        Zoo.Watch(new(32, 36, -32));
        var shapes = Enumerable.Range(0, Kinds).Select(Column).ToArray();
        for (var i = 0; i < Rows * Columns; i++)
            new Node("column") { LocalPosition = new(i % Columns - Columns / 2, 0, i / Columns - Rows / 2) }.Add<MeshView>().Mesh =
                shapes[i % Kinds];
    }

    /// <summary>A column of 25 triangles: nine sides and a lid.</summary>
    static Mesh Column(int kind)
    {
        const int Sides = 9;
        var ring = Enumerable.Range(0, Sides).Select(i => MathF.Tau * i / Sides)
            .Select(a => new Vector3(MathF.Sin(a), 0, MathF.Cos(a)) * 0.35f).ToArray();
        var color = Color.Lerp(Palette.Red, Palette.Blue, kind / (Kinds - 1f));
        return new Mesh
        {
            Vertices = [.. ring, .. ring.Select(v => v with { Y = 0.6f + kind * 0.1f })],
            Colors = [.. Enumerable.Repeat(color.Darker(), Sides), .. Enumerable.Repeat(color, Sides)],
            Triangles =
            [
                .. Enumerable.Range(0, Sides)
                    .SelectMany(i => (int[])[i, i + Sides, (i + 1) % Sides, (i + 1) % Sides, i + Sides, (i + 1) % Sides + Sides]),
                .. Enumerable.Range(1, Sides - 2).SelectMany(i => (int[])[Sides, Sides + i, Sides + i + 1]),
            ],
        };
    }
}
