using Raylib_cs;

namespace Engine;

/// <summary>Draws the scene and the widgets.</summary>
static class Renderer
{
    static readonly DrawList visible = new();
    static Painter? painter;
    static WorldShadows? shadows;

    public static Painter Painter => painter ??= new();

    public static void Draw()
    {
        Rlgl.Viewport(0, 0, Display.Width, Display.Height);
        Rlgl.ClearColor(0xBF, 0xE6, 0xF5, 255);
        Rlgl.ClearScreenBuffers();
        Shape.FreeDropped();
        Scenery.World.Follow();
        if (Camera.Main is { } camera) DrawWorld(camera.Eye);
        UiRenderer.Draw();
    }

    static void DrawWorld(in Eye eye)
    {
        shadows ??= new();
        shadows.Update(Scenery.World, eye, Painter);
        visible.Clear();
        Scenery.World.Gather(eye, visible);
        Painter.Draw(visible, eye, shadows.Sun, shadows.Map);
    }
}
