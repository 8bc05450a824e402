namespace Bench;

/// <summary>The floor of a frame: what the camera sees now, one instanced call for each mesh, and nothing else.</summary>
sealed class BareSubmission
{
    readonly DrawList list = new();

    public BareSubmission()
    {
        var eye = Camera.Main!.Eye;
        Scenery.World.Gather(eye, list);
        Renderer.Painter.Light(list, eye, Renderer.Shadows.Sun, Renderer.Shadows.Map);
    }

    public void Draw()
    {
        Renderer.Clear();
        Renderer.Painter.Submit(list);
        Window.Present(int.MaxValue);
    }
}
