using SkiaSharp;

namespace Art.Tests;

public class ModelPictureTests
{
    /// <summary>The tips of ears and horns are as thin as this.</summary>
    [Fact]
    public void The_white_edge_around_a_single_pixel_has_no_gaps()
    {
        using var result = AddEdgeAroundPixel(SKColors.Red);
        Assert.Equal(SKColors.Red, result.GetPixel(Middle, Middle));
        for (var x = 0; x < Size; x++)
            for (var y = 0; y < Size; y++)
            {
                var distance = MathF.Sqrt((x - Middle) * (x - Middle) + (y - Middle) * (y - Middle));
                if (distance < Size * 0.02f) Assert.Equal(255, result.GetPixel(x, y).Alpha);
                if (distance > Size * 0.04f) Assert.Equal(0, result.GetPixel(x, y).Alpha);
            }
    }

    [Fact]
    public void A_leaf_that_is_hardly_visible_from_its_side_leaves_neither_a_smear_nor_a_scratch()
    {
        using var result = AddEdgeAroundPixel(SKColors.Red.WithAlpha(64));
        Assert.DoesNotContain(result.Pixels, pixel => pixel.Alpha > 0);
    }

    const int Size = 400, Middle = Size / 2;

    /// <summary>A picture with its white edge in which only the pixel in the middle has a color.</summary>
    static SKBitmap AddEdgeAroundPixel(SKColor color)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        bitmap.SetPixel(Middle, Middle, color);
        using var picture = ModelPictures.AddEdge(SKImage.FromBitmap(bitmap), drawsImage: true);
        return SKBitmap.FromImage(picture);
    }
}
