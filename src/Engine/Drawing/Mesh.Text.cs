using SkiaSharp;

namespace Engine;

public sealed partial class Mesh
{
    /// <summary>Flat white letters, one unit high with their line, around the origin: for signs. One reads them looking along +Z.</summary>
    public static Mesh Text(string text)
    {
        const float Middle = 0.36f; // of a capital letter
        var face = Face.Inter;
        var width = 0f;
        var vertices = new List<Vector3>();
        foreach (var letter in text.EnumerateRunes())
        {
            var (glyph, advance) = face[letter.Value];
            using var outline = face.Outline(glyph, 1, width);
            AddStrips(Edges(outline), vertices);
            width += advance;
        }
        return new()
        {
            Vertices = [.. vertices.Select(v => v - new Vector3(width / 2, Middle, 0))],
            Triangles = Corners(Enumerable.Range(0, vertices.Count / 4)
                .SelectMany(i => (int[])[4 * i, 4 * i + 1, 4 * i + 2, 4 * i, 4 * i + 2, 4 * i + 3])),
        };
    }

    /// <summary>Cuts what the edges enclose into strips between the heights of their ends, four corners each.</summary>
    static void AddStrips(List<Edge> edges, List<Vector3> corners)
    {
        float[] heights = [.. edges.SelectMany(edge => (float[])[edge.Low.Y, edge.High.Y]).Distinct().Order()];
        foreach (var (low, high) in heights.Zip(heights.Skip(1)))
        {
            var (start, inside) = (default(Edge), 0);
            foreach (var edge in edges.Where(edge => edge.Low.Y <= low && edge.High.Y >= high).OrderBy(edge => edge.X((low + high) / 2)))
            {
                if (inside == 0) start = edge;
                inside += edge.Way;
                if (inside == 0)
                    corners.AddRange([new(start.X(low), low, 0), new(start.X(high), high, 0), new(edge.X(high), high, 0),
                        new(edge.X(low), low, 0)]);
            }
        }
    }

    /// <summary>The outline as straight edges, y up.</summary>
    static List<Edge> Edges(SKPath outline)
    {
        const int Pieces = 2; // of a curve
        var edges = new List<Edge>();
        var points = new SKPoint[4];
        using var steps = outline.CreateIterator(forceClose: true);
        for (var verb = steps.Next(points); verb != SKPathVerb.Done; verb = steps.Next(points))
        {
            if (verb == SKPathVerb.Line) Add(points[0], points[1]);
            if (verb != SKPathVerb.Quad) continue;
            for (var i = 0; i < Pieces; i++) Add(Bend(i / (float)Pieces), Bend((i + 1) / (float)Pieces));
        }
        return edges;

        SKPoint Bend(float t) => new(Mix(points[0].X, points[1].X, points[2].X, t), Mix(points[0].Y, points[1].Y, points[2].Y, t));
        static float Mix(float a, float b, float c, float t) => (1 - t) * (1 - t) * a + 2 * t * (1 - t) * b + t * t * c;

        void Add(SKPoint from, SKPoint to)
        {
            if (from.Y > to.Y) edges.Add(new(new(from.X, -from.Y), new(to.X, -to.Y), 1));
            if (from.Y < to.Y) edges.Add(new(new(to.X, -to.Y), new(from.X, -from.Y), -1));
        }
    }

    /// <param name="Way">1 when the outline runs upward here, −1 when it runs downward.</param>
    readonly record struct Edge(Vector2 Low, Vector2 High, int Way)
    {
        public float X(float height) => Low.X + (High.X - Low.X) * (height - Low.Y) / (High.Y - Low.Y);
    }
}
