using System.Reflection;
using SkiaSharp;

namespace Art.Tests;

public class ShadowTests
{
    /// <summary>Alpha from 0 to 255. Nobody sees a line where a fainter shadow ends.</summary>
    const int MaxShadowAtEdge = 8;

    /// <summary>From this alpha on, the shape itself touches the edge, as walls and shelves do that are repeated.</summary>
    const int MinShapeAlpha = 230;

    [Fact]
    public void No_shadow_is_cut_off_at_the_edge_of_its_picture()
    {
        var pictures = ((Type[])[typeof(Skin), typeof(Woodwork), typeof(Papers)])
            .SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static)).Select(field => field.GetValue(null))
            .Concat(typeof(UiColor).GetProperties().Select(property => property.GetValue(UiColor.Green)))
            .OfType<Picture>().Append(Woodwork.Crate(Palette.Wood)).Where(picture => picture != Skin.Cobweb).ToList();
        Assert.True(pictures.Count > 30);
        Assert.Equal([], pictures.Where(picture => GetHighestAlphaAtEdges(picture)
            .Any(alpha => alpha is > MaxShadowAtEdge and < MinShapeAlpha)).Select(picture => picture.Name));
    }

    /// <summary>The highest alpha at the left, right, upper and lower edge.</summary>
    static byte[] GetHighestAlphaAtEdges(Picture picture)
    {
        const int Scale = 2;
        using var bitmap = new SKBitmap(picture.Width * Scale, picture.Height * Scale);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(Scale);
        picture.Draw(canvas);
        var (rows, columns) = (Enumerable.Range(0, bitmap.Height).ToList(), Enumerable.Range(0, bitmap.Width).ToList());
        return [rows.Max(y => bitmap.GetPixel(0, y).Alpha), rows.Max(y => bitmap.GetPixel(bitmap.Width - 1, y).Alpha),
            columns.Max(x => bitmap.GetPixel(x, 0).Alpha), columns.Max(x => bitmap.GetPixel(x, bitmap.Height - 1).Alpha)];
    }
}
