using Raylib_cs;

namespace Engine;

/// <summary>The line around things on the layer Moveable, drawn from a mask of their silhouettes.</summary>
sealed class Outline
{
    /// <summary>What is left of the line where something stands before it.</summary>
    const float Faint = 0.3f;

    static readonly int moveable = Layers.Number("Moveable");

    static readonly Kept<Layer> masks = new();

    readonly DrawList things = new(), before = new(), squares = new();

    /// <param name="height">That of the picture in which the things stand.</param>
    public void Draw(Scenery scenery, in Eye eye, Material line, Painter painter, int height)
    {
        var thickness = line["_Delta"] * Display.Height / 720;
        var color = line.GetColor("_Color");
        if (thickness <= 0 || color.A <= 0) return;
        things.Clear();
        before.Clear();
        var box = scenery.GatherLayer(eye, moveable, things, before, height);
        if (things.Count > 0) Draw(eye, painter, color, thickness, eye.Covered(box).Wider(2 * (thickness + 1) / Display.Height));
    }

    /// <summary>Draws it around nothing, see <see cref="Rehearsal"/>.</summary>
    public void Rehearse(in Eye eye, Painter painter)
    {
        foreach (var list in (DrawList[])[things, before])
        {
            list.Clear();
            Rehearsal.Add(list);
        }
        Draw(eye, painter, Color.White, 1, default);
    }

    void Draw(in Eye eye, Painter painter, Color color, float thickness, in Rect area)
    {
        var silhouettes = DrawMask(eye, painter);
        squares.Clear();
        squares.Add(area);
        squares.Run(Shape.Of(Mesh.Square));
        painter.DrawOutline(squares, silhouettes, color, thickness, Faint);
    }

    uint DrawMask(in Eye eye, Painter painter)
    {
        var mask = masks.Value;
        if (mask == null || (mask.Width, mask.Height) != (Display.Width, Display.Height))
        {
            mask?.Dispose();
            masks.Value = mask = new(Display.Width, Display.Height, depths: true);
        }
        mask.Open(mask.Width, mask.Height);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        painter.DrawSilhouettes(things, before, eye, Faint);
        Layer.Close();
        return mask.Color;
    }
}
