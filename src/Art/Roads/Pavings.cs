using SkiaSharp;
using static Art.Cells;

namespace Art;

/// <summary>
/// The materials of paths. A texture shows one cell, which continues seamlessly in the next one, and beside it the colour of the kerb.
/// </summary>
public static class Pavings
{
    /// <summary>The size of a cell in the texture.</summary>
    const int CellPixels = 160;

    /// <summary>How much of the neighbouring cells is shown around it, as neighbouring pixels are mixed when seen from afar.</summary>
    const int MarginPixels = 16;

    /// <summary>The width of the strip in the colour of the kerb, to the right of the cell.</summary>
    const int KerbPixels = 64;
    const int WidthPixels = HeightPixels + KerbPixels;
    const int HeightPixels = CellPixels + 2 * MarginPixels;

    static readonly Color slabColor = "FCE9C2";

    /// <summary>One material for each kind of path, in their order.</summary>
    public static readonly IReadOnlyList<Material> All =
    [
        CreateMaterial("slabs", "EAC38F", slabColor.Darker(0.1f), DrawSlabs), CreateMaterial("bricks", "F3D3A6", "F0C79E", DrawBricks),
        CreateMaterial("planks", "BE7F4C", "A9713F", DrawPlanks), CreateMaterial("cobbles", "E4E6E4", "8FA889", DrawCobbles),
    ];

    /// <summary>The texture coordinates of a position in the cell.</summary>
    internal static Vector2 ToSurfaceUv(Vector3 position) => new((MarginPixels + position.X / CellSize * CellPixels) / WidthPixels,
        (MarginPixels + position.Z / CellSize * CellPixels) / HeightPixels);

    /// <summary>Texture coordinates in the colour of the kerb, the same for all positions.</summary>
    internal static Vector2 ToKerbUv(Vector3 position) => new(1 - KerbPixels / 2f / WidthPixels, 0.5f);

    /// <summary>Creates the material of a kind of path.</summary>
    /// <param name="jointColor">The colour between the stones.</param>
    /// <param name="drawCell">
    /// Draws the stones of one cell, which measures <see cref="CellPixels"/>. They may reach into the next cells.
    /// </param>
    static Material CreateMaterial(string name, Color kerbColor, Color jointColor, Action<SKCanvas> drawCell) => new()
    {
        Queue = 2450, // flat on the ground
        Texture = new($"paving {name}", WidthPixels, HeightPixels, canvas => DrawTexture(canvas, kerbColor, jointColor, drawCell)),
    };

    /// <summary>Draws the cell with the edges of its neighbours, and the strip in the colour of the kerb.</summary>
    static void DrawTexture(SKCanvas canvas, Color kerbColor, Color jointColor, Action<SKCanvas> drawCell)
    {
        canvas.Clear(jointColor.ToSkiaColor());
        for (var i = 0; i < 9; i++)
        {
            canvas.Save();
            canvas.Translate(MarginPixels + (i % 3 - 1) * CellPixels, MarginPixels + (i / 3 - 1) * CellPixels);
            drawCell(canvas);
            canvas.Restore();
        }
        canvas.Fill(SKRect.Create(HeightPixels, 0, KerbPixels, HeightPixels), 0, kerbColor);
    }

    /// <summary>Large slabs, whose corners meet in the middle of each cell.</summary>
    static void DrawSlabs(SKCanvas canvas) =>
        canvas.Fill(SKRect.Create(CellPixels / 2, CellPixels / 2, CellPixels, CellPixels).Inset(1), 0, slabColor);

    /// <summary>Each brick lies across the end of the previous one.</summary>
    static void DrawBricks(SKCanvas canvas)
    {
        const int BrickPixels = CellPixels / 8;
        for (var i = 0; i < 64; i++)
            if (i % 8 is var x && i / 8 is var y && (x - y & 3) is 0 or 2)
                DrawStone(canvas, (x - y & 3) == 0 ? new(x, y, x + 2, y + 1) : new(x, y - 1, x + 1, y + 1), BrickPixels, 1.3f, 3,
                    "DD8763", i);
    }

    static void DrawPlanks(SKCanvas canvas)
    {
        const int PlankPixels = CellPixels / 5;
        for (var i = 0; i < 5; i++)
        {
            var start = i * 2 % 5;
            DrawStone(canvas, new(start, i, start + 5, i + 1), PlankPixels, 1.2f, 3, Wood.Lighter(0.26f), i * 3);
            foreach (var nail in (float[])[0.22f, 4.78f])
                foreach (var side in (float[])[0.28f, 0.72f])
                    canvas.FillOval(SKRect.Create((start + nail) * PlankPixels - 1.6f, (i + side) * PlankPixels - 1.6f, 3.2f, 3.2f),
                        DarkWood.Darker(0.2f));
        }
    }

    static void DrawCobbles(SKCanvas canvas)
    {
        const int UnitPixels = CellPixels / 20;
        int[] lengths = [5, 4, 6, 5];
        for (var row = 0; row < 5; row++)
            for (int i = 0, from = row * 7 % 20; i < lengths.Length; from += lengths[(i++ + row) % 4])
                DrawStone(canvas, new(from, row * 4, from + lengths[(i + row) % 4], row * 4 + 4), UnitPixels, 1.6f, 13,
                    "C6CBD6", row * 5 + i * 2);
    }

    /// <summary>Draws a brick, a plank or a cobblestone.</summary>
    /// <param name="bounds">In multiples of <paramref name="unitPixels"/>.</param>
    /// <param name="variation">Chooses one of five shades.</param>
    static void DrawStone(SKCanvas canvas, SKRect bounds, int unitPixels, float jointWidth, float cornerRadius, Color color, int variation)
    {
        var shade = color.Lighter(variation * 7 % 5 * 0.035f);
        canvas.Fill(
            new SKRect(bounds.Left * unitPixels, bounds.Top * unitPixels, bounds.Right * unitPixels, bounds.Bottom * unitPixels)
                .Inset(jointWidth),
            cornerRadius, shade.Lighter(0.05f), shade.Darker(0.04f));
    }
}
