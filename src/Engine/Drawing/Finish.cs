using Raylib_cs;

namespace Engine;

/// <summary>
/// A picture of the world that is drawn by itself, perhaps smaller than the window, and then shown there with soft edges.
/// </summary>
sealed class Finish : IDisposable
{
    const float Crisp = 0.55f;

    readonly Layer rough;
    readonly Layer? soft;

    public Finish(int width, int height)
    {
        (Width, Height) = (width, height);
        rough = new(width, height, depths: true);
        if ((width, height) != (Display.Width, Display.Height)) soft = new(width, height, depths: false);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Lets the following calls draw into the picture.</summary>
    public void Open()
    {
        Rlgl.EnableFramebuffer(rough.Frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>The window is larger than the picture: there is no time to draw more.</summary>
    public bool Scaled => soft != null;

    /// <param name="again">The picture is the last one.</param>
    public void Show(Painter painter, bool again = false)
    {
        if (soft is { } between && !again)
        {
            Rlgl.EnableFramebuffer(between.Frame);
            painter.Smooth(rough.Color, Width, Height, Crisp);
        }
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Display.Width, Display.Height);
        if (soft == null) painter.Smooth(rough.Color, Width, Height, 0);
        else painter.Show(soft.Value.Color, Display.Width, Display.Height, Cover.HiddenPart(new(-1, -1, 2, 2), -1));
    }

    /// <summary>Lets the following calls draw over the last picture, as coarse as it is.</summary>
    public void Blur(Painter painter)
    {
        Open();
        painter.Show(soft!.Value.Color, Width, Height);
    }

    /// <summary>Shows what has been drawn so.</summary>
    public void Sharpen(Painter painter)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Display.Width, Display.Height);
        painter.Show(rough.Color, Display.Width, Display.Height);
    }

    public void Dispose()
    {
        rough.Free();
        soft?.Free();
    }

    readonly unsafe struct Layer
    {
        public Layer(int width, int height, bool depths)
        {
            Frame = Rlgl.LoadFramebuffer();
            Color = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            foreach (var filter in (int[])[Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_MAG_FILTER])
                Rlgl.TextureParameters(Color, filter, Rlgl.TEXTURE_FILTER_LINEAR);
            foreach (var edge in (int[])[Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_T])
                Rlgl.TextureParameters(Color, edge, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.FramebufferAttach(Frame, Color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            if (depths)
                Rlgl.FramebufferAttach(Frame, Rlgl.LoadTextureDepth(width, height, true), FramebufferAttachType.Depth,
                    FramebufferAttachTextureType.Renderbuffer, 0);
        }

        public uint Frame { get; }
        public uint Color { get; }

        public void Free()
        {
            Rlgl.UnloadFramebuffer(Frame); // with its depths
            Rlgl.UnloadTexture(Color);
        }
    }
}
