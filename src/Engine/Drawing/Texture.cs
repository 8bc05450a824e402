using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>Pictures on things in the world.</summary>
static unsafe class Texture
{
    /// <summary>So much finer than its natural size, for things close to the camera.</summary>
    const int Finer = 2;

    /// <summary>
    /// Draws it on any thread, and then again and again half as large, down to a point. The graphics library would do that too,
    /// but stop everything for it. All sides are powers of two: a driver may need other programs for other sizes.
    /// </summary>
    public static Drawn Draw(Picture picture)
    {
        var size = new SKBitmap(new SKImageInfo(Side(picture.Width), Side(picture.Height), SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(size))
        {
            canvas.Scale(1, -1, 0, size.Height / 2f); // the lowest row comes first
            picture.Paint(canvas, size.Width, size.Height);
        }
        var (width, height, pixels) = (size.Width, size.Height, new List<byte>());
        for (var count = 1; ; count++)
        {
            using var last = size;
            pixels.AddRange(last.GetPixelSpan());
            if (last is { Width: 1, Height: 1 }) return new(width, height, count, [.. pixels]);
            size = last.Resize(last.Info.WithSize(Math.Max(1, last.Width / 2), Math.Max(1, last.Height / 2)),
                new SKSamplingOptions(SKFilterMode.Linear));
        }
    }

    public static uint Load(Drawn picture)
    {
        uint texture;
        fixed (byte* pixels = picture.Pixels)
            texture = Rlgl.LoadTexture(pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, picture.Sizes);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return texture;
    }

    static int Side(int natural) => (int)BitOperations.RoundUpToPowerOf2((uint)(natural * Finer));

    /// <param name="Sizes">So many follow each other among the pixels.</param>
    public sealed record Drawn(int Width, int Height, int Sizes, byte[] Pixels);
}
