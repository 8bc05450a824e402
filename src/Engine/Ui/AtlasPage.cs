using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>A texture with room for many pictures.</summary>
sealed unsafe class AtlasPage : IDisposable
{
    /// <summary>Width and height of the texture, in pixels.</summary>
    public const int Size = 2048;

    /// <summary>Width and height of the largest picture that fits on a page: around it there is an edge of one pixel.</summary>
    public const int MaxPictureSize = Size - 2;

    /// <summary>Creates an empty texture on the graphics card.</summary>
    public AtlasPage()
    {
        Texture = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    /// <summary>The id of the texture on the graphics card.</summary>
    public uint Texture { get; }

    /// <summary>Knows which parts of the page are taken.</summary>
    public ShelfPacker Shelves { get; } = new(Size);

    /// <summary>
    /// Draws a picture on a surface of its own. This may happen on any thread. The outermost pixels are repeated around the picture, so
    /// that no neighbour on the page shows at its edge.
    /// </summary>
    /// <param name="width">The width of the picture in pixels. The surface is 2 pixels wider.</param>
    /// <param name="height">The height of the picture in pixels. The surface is 2 pixels higher.</param>
    /// <param name="draw">Draws the picture, with its upper left corner at (0, 0).</param>
    /// <returns>The surface, which the caller has to dispose.</returns>
    public static SKSurface DrawWithEdge(int width, int height, Action<SKCanvas> draw)
    {
        var (fullWidth, fullHeight) = (width + 2, height + 2);
        var surface = SKSurface.Create(new SKImageInfo(fullWidth, fullHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(1, 1);
        surface.Canvas.ClipRect(new(0, 0, width, height));
        draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        RepeatOuterPixels(new((void*)pixels.GetPixels(), fullWidth * fullHeight), fullWidth);
        return surface;
    }

    /// <summary>Copies a surface of <see cref="DrawWithEdge"/> to the page.</summary>
    /// <param name="x">Pixels from the left of the page to the picture itself, without its edge.</param>
    /// <param name="y">Pixels from the top of the page to the picture itself, without its edge.</param>
    public void Upload(int x, int y, SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        Rlgl.UpdateTexture(Texture, x - 1, y - 1, pixels.Width, pixels.Height, PixelFormat.UncompressedR8G8B8A8, (void*)pixels.GetPixels());
    }

    /// <summary>Frees the texture. All areas on the page then count as replaced.</summary>
    public void Dispose()
    {
        Shelves.Clear();
        Rlgl.UnloadTexture(Texture);
    }

    /// <summary>Copies the outermost pixels of a picture to the edge around it, which is one pixel wide.</summary>
    /// <param name="pixels">The rows of the picture with its edge, from top to bottom.</param>
    /// <param name="width">The pixels in a row, with the edge.</param>
    static void RepeatOuterPixels(Span<uint> pixels, int width)
    {
        for (var row = pixels; row.Length > 0; row = row[width..]) (row[0], row[width - 1]) = (row[1], row[width - 2]);
        pixels.Slice(width, width).CopyTo(pixels);
        pixels[^(2 * width)..^width].CopyTo(pixels[^width..]);
    }
}
