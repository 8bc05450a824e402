using com.bcv.qx.entity.GameData;

namespace Gallery;

/// <summary>A shop's keeper in all that he does, moment beside moment: one row for doing nothing, one for each way of working.</summary>
static class Shopkeepers
{
    const int CropLeft = 290;
    const int CropTop = 110;
    const int CropWidth = 460;
    const int CropHeight = 350;
    const int PicturesPerRow = 6;

    public static SKImage? Capture(string name, Host host)
    {
        if (Array.Find(ShopKind.All, shop => $"keeper-{shop.Scene}".Equals(name, StringComparison.OrdinalIgnoreCase)) is not { } shop)
            return null;
        TrackPlayer shopkeeper = null!;
        new Scene(name, () => FabricUIController.OpenWindow(new(name, screen =>
        {
            screen.Add<Panel>();
            screen.Interior(shop.ViewId, out shopkeeper);
        }))).Capture(host);

        (string Clip, float From, float To)[][] rows =
        [
            [(shop.IdleAnimations[0], 0, 1), (shop.IdleAnimations[^1], 0, 1), (shop.BarnFullAnimation, 0, 1)],
            .. shop.Crafts.Select(craft =>
                ((string, float, float)[])[(craft.Start, 0.3f, 1.2f), (craft.Work, 0.1f, 0.9f), (craft.Finish, 0.25f, 0.9f)]),
        ];
        using var sheet = SKSurface.Create(new SKImageInfo(PicturesPerRow * CropWidth / 2, rows.Length * CropHeight / 2));
        for (var row = 0; row < rows.Length; row++)
        {
            shopkeeper.Skin = row > 0 && shop.Crafts[row - 1].Goods is [var good, ..] ? good : FindOrdinaryGood(shop);
            for (var i = 0; i < PicturesPerRow; i++)
            {
                var (clip, from, to) = rows[row][i / 2];
                shopkeeper.Play(0, clip, false).Time = shopkeeper.Data.GetLength(clip)
                    * (i % 2 == 0 ? from + (to - from) * 0.35f : from + (to - from) * 0.85f);
                shopkeeper.Play(1, ShopInteriors.ProgressClip, false).Time = i / (PicturesPerRow - 1f);
                using var picture = Scene.CaptureWindow(host, frames: 2);
                sheet.Canvas.DrawImage(picture, new SKRect(CropLeft, CropTop, CropLeft + CropWidth, CropTop + CropHeight),
                    SKRect.Create(i * CropWidth / 2, row * CropHeight / 2, CropWidth / 2, CropHeight / 2),
                    new SKSamplingOptions(SKCubicResampler.Mitchell));
            }
        }
        return sheet.Snapshot();
    }

    /// <summary>Something that is made in the shop's usual way.</summary>
    static string FindOrdinaryGood(ShopKind shop) =>
        AppModel.GameData.getBuildings().OfType<ProductionGameData>().First(shopData =>
            Pictures.GetViewId(shopData) == shop.ViewId).getCraftItems()
            .Select(Pictures.GetItemViewId).First(good => shop.GetCraft(good).Goods.Length == 0);
}
