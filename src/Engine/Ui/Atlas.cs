using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>A letter in the size and place in which it is seen. An outline is drawn apart, under its letter.</summary>
readonly record struct GlyphKey(Face Face, bool Chunky, float Pixels, ushort Glyph, bool Outline, int Quarter = 0);

/// <summary>A place in the atlas, in pixels. Left and Top lead there from a letter's pen.</summary>
readonly record struct Spot(int Page, int X, int Y, int Width, int Height, int Left = 0, int Top = 0)
{
    /// <summary>X counts pages in whole numbers; Y runs from the lower edge up.</summary>
    public Rect Uv => new(Page + (float)X / Atlas.Side, (float)(Y + Height) / Atlas.Side, (float)Width / Atlas.Side, -(float)Height / Atlas.Side);
}

/// <summary>Pictures and letters as SkiaSharp drew them for the sizes in which they are shown, on a few large textures.
/// When these are full all is dropped, and what is still seen is drawn anew.</summary>
sealed unsafe class Atlas
{
    public const int Side = 2048;
    const int MaxPages = 4;

    readonly Dictionary<(Picture, int, int), Spot> pictures = [];
    readonly Dictionary<GlyphKey, Spot> glyphs = [];
    readonly List<Shelves> pages = [];
    readonly List<uint> textures = [];
    bool full;

    public uint Texture(int page) => textures[page];

    /// <summary>Drops everything when there was no room left.</summary>
    public void Tidy()
    {
        if (full) Clear();
    }

    public void Clear()
    {
        pictures.Clear();
        glyphs.Clear();
        pages.Clear();
        full = false;
    }

    public void Forget()
    {
        Clear();
        textures.Clear();
    }

    public Spot Find(Picture picture, int width, int height)
    {
        var key = (picture, Math.Clamp(width, 1, Side - 2), Math.Clamp(height, 1, Side - 2));
        return pictures.TryGetValue(key, out var spot) ? spot : pictures[key] = Make(key);
    }

    public Spot Find(GlyphKey key) => glyphs.TryGetValue(key, out var spot) ? spot : glyphs[key] = Make(key);

    Spot Make((Picture Picture, int Width, int Height) key) => Draw(key.Width, key.Height, canvas =>
    {
        var (picture, width, height) = key;
        if (picture.Render is { } render)
        {
            using var image = render(width, height);
            canvas.DrawImage(image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
            return;
        }
        canvas.Scale((float)width / picture.Width, (float)height / picture.Height);
        picture.Draw(canvas);
    });

    Spot Make(GlyphKey key)
    {
        using var shape = new GlyphShape(key);
        var (left, top, right, bottom) = shape.Bounds;
        return right <= left ? default : Draw(right - left, bottom - top, canvas =>
        {
            canvas.Translate(-left, -top);
            shape.Draw(canvas);
        }) with { Left = left, Top = top };
    }

    /// <summary>Draws on a free place. Around it the outermost pixels stand once more, so that no neighbour shines in.</summary>
    Spot Draw(int width, int height, Action<SKCanvas> draw)
    {
        if (!Place(width + 2, height + 2, out var page, out var x, out var y)) return default;
        using var surface = SKSurface.Create(new SKImageInfo(width + 2, height + 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Translate(1, 1);
        surface.Canvas.ClipRect(new(0, 0, width, height));
        draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        var first = (void*)pixels.GetPixels();
        Frame(new(first, (width + 2) * (height + 2)), width + 2);
        Rlgl.UpdateTexture(textures[page], x, y, width + 2, height + 2, PixelFormat.UncompressedR8G8B8A8, first);
        return new(page, x + 1, y + 1, width, height);
    }

    static void Frame(Span<uint> pixels, int width)
    {
        for (var row = pixels; row.Length > 0; row = row[width..]) (row[0], row[width - 1]) = (row[1], row[width - 2]);
        pixels.Slice(width, width).CopyTo(pixels);
        pixels[^(2 * width)..^width].CopyTo(pixels[^width..]);
    }

    bool Place(int width, int height, out int page, out int x, out int y)
    {
        for (page = 0; page < MaxPages; page++)
        {
            if (page == pages.Count) pages.Add(new(Side));
            if (page == textures.Count) textures.Add(NewTexture());
            if (pages[page].Place(width, height, out x, out y)) return true;
        }
        (x, y, full) = (0, 0, true);
        return false;
    }

    static uint NewTexture()
    {
        var texture = Rlgl.LoadTexture(null, Side, Side, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return texture;
    }
}

/// <summary>Places rectangles on a square, on shelves of like heights.</summary>
sealed class Shelves(int side)
{
    readonly List<(int Y, int Height, int Used)> shelves = [];
    int top;

    public bool Place(int width, int height, out int x, out int y)
    {
        var best = -1;
        for (var i = 0; i < shelves.Count; i++)
            if (shelves[i] is var shelf && shelf.Height >= height && shelf.Height <= height * 5 / 4 + 4 && shelf.Used + width <= side
                && (best < 0 || shelf.Height < shelves[best].Height)) best = i;
        if (best < 0 && top + height <= side)
        {
            best = shelves.Count;
            shelves.Add((top, height, 0));
            top += height;
        }
        (x, y) = best < 0 ? (0, 0) : (shelves[best].Used, shelves[best].Y);
        if (best >= 0) shelves[best] = shelves[best] with { Used = x + width };
        return best >= 0;
    }
}
