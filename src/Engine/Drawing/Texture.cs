using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>Pictures on things in the world.</summary>
static unsafe class Texture
{
    /// <summary>So much finer than its natural size, for things close to the camera.</summary>
    const int Finer = 2;

    public static uint Load(Picture picture)
    {
        var (width, height) = (picture.Width * Finer, picture.Height * Finer);
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(1, -1, 0, height / 2f); // the lowest row comes first
        picture.Paint(surface.Canvas, width, height);
        using var pixels = surface.PeekPixels();
        var texture = Rlgl.LoadTexture((void*)pixels.GetPixels(), width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        var levels = 0;
        Rlgl.GenTextureMipmaps(texture, width, height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return texture;
    }
}
