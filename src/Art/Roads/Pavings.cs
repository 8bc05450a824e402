using SkiaSharp;
using static Art.Cells;

namespace Art;

/// <summary>
/// What paths are laid with. A picture shows one cell, which goes on in the next one, and beside it the colour of the kerb.
/// </summary>
public static class Pavings
{
    /// <summary>The cell in the picture, and what is seen of its neighbours: from afar, colours run into each other.</summary>
    const int Side = 160, Beyond = 16, Height = Side + 2 * Beyond, Kerb = 64, Width = Height + Kerb;

    static readonly Color slab = "FCE9C2";

    /// <summary>In the order of their kinds.</summary>
    public static readonly IReadOnlyList<Material> All =
    [
        Laid("slabs", "EAC38F", slab.Darker(0.1f), Slabs), Laid("bricks", "F3D3A6", "F0C79E", Bricks),
        Laid("planks", "BE7F4C", "A9713F", Planks), Laid("cobbles", "E4E6E4", "8FA889", Cobbles),
    ];

    /// <summary>Where the picture shows a place of the cell, and where the kerb.</summary>
    internal static Vector2 Ground(Vector3 at) => new((Beyond + at.X / Cell * Side) / Width, (Beyond + at.Z / Cell * Side) / Height);
    internal static Vector2 Edge(Vector3 at) => new(1 - Kerb / 2f / Width, 0.5f);

    static Material Laid(string name, Color kerb, Color joint, Action<SKCanvas> lay) => new()
    {
        Queue = 2450, // flat on the ground
        Texture = new($"paving {name}", Width, Height, canvas => Paint(canvas, kerb, joint, lay)),
    };

    static void Paint(SKCanvas canvas, Color kerb, Color joint, Action<SKCanvas> lay)
    {
        canvas.Clear(joint.Ink());
        for (var i = 0; i < 9; i++)
        {
            canvas.Save();
            canvas.Translate(Beyond + (i % 3 - 1) * Side, Beyond + (i / 3 - 1) * Side);
            lay(canvas);
            canvas.Restore();
        }
        canvas.Fill(SKRect.Create(Height, 0, Kerb, Height), 0, kerb);
    }

    /// <summary>Large ones, whose corners meet in the middle of each cell.</summary>
    static void Slabs(SKCanvas canvas) => canvas.Fill(SKRect.Create(Side / 2, Side / 2, Side, Side).Inset(1), 0, slab);

    /// <summary>Each lies across the end of the last one.</summary>
    static void Bricks(SKCanvas canvas)
    {
        const int Wide = Side / 8;
        for (var i = 0; i < 64; i++)
            if (i % 8 is var x && i / 8 is var y && (x - y & 3) is 0 or 2)
                Stone(canvas, (x - y & 3) == 0 ? new(x, y, x + 2, y + 1) : new(x, y - 1, x + 1, y + 1), Wide, 1.3f, 3, "DD8763", i);
    }

    static void Planks(SKCanvas canvas)
    {
        const int Wide = Side / 5;
        for (var i = 0; i < 5; i++)
        {
            var end = i * 2 % 5;
            Stone(canvas, new(end, i, end + 5, i + 1), Wide, 1.2f, 3, Wood.Lighter(0.26f), i * 3);
            foreach (var nail in (float[])[0.22f, 4.78f])
                foreach (var side in (float[])[0.28f, 0.72f])
                    canvas.Oval(SKRect.Create((end + nail) * Wide - 1.6f, (i + side) * Wide - 1.6f, 3.2f, 3.2f), DarkWood.Darker(0.2f));
        }
    }

    static void Cobbles(SKCanvas canvas)
    {
        const int Wide = Side / 20;
        int[] lengths = [5, 4, 6, 5];
        for (var row = 0; row < 5; row++)
            for (int i = 0, from = row * 7 % 20; i < lengths.Length; from += lengths[(i++ + row) % 4])
                Stone(canvas, new(from, row * 4, from + lengths[(i + row) % 4], row * 4 + 4), Wide, 1.6f, 13, "C6CBD6", row * 5 + i * 2);
    }

    /// <param name="place">In steps of so many units.</param>
    static void Stone(SKCanvas canvas, SKRect place, int step, float joint, float round, Color color, int number)
    {
        var shade = color.Lighter(number * 7 % 5 * 0.035f);
        canvas.Fill(new SKRect(place.Left * step, place.Top * step, place.Right * step, place.Bottom * step).Inset(joint), round,
            shade.Lighter(0.05f), shade.Darker(0.04f));
    }
}
