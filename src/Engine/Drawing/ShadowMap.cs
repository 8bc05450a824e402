using Raylib_cs;

namespace Engine;

/// <summary>How far the sun's light reaches: a square picture of depths, seen from the sun.</summary>
sealed unsafe class ShadowMap : IDisposable
{
    readonly uint frame;

    /// <param name="size">No power of two: where the processor draws, the driver compiles all programs anew for those.</param>
    /// <param name="compares">Its readers ask for light, not for depths.</param>
    public ShadowMap(int size, bool compares)
    {
        Size = size;
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.EnableTexture(Texture);
        Gl.StoreDepths(size);
        if (compares) Gl.CompareDepths();
        Rlgl.DisableTexture();
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(frame);
        Gl.DepthOnly();
        Rlgl.DisableFramebuffer();
    }

    public int Size { get; }
    public uint Texture { get; }

    /// <summary>Lets the following calls draw into the map.</summary>
    public void Open(bool clear)
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        if (clear) Rlgl.ClearScreenBuffers();
    }

    public void Close() => Layer.Close();

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(Texture);
    }
}
