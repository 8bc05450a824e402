using com.bcv.qx.entity.GameData;

namespace Gallery;

/// <summary>Captures a shopkeeper in all animations: one row for idling, and one for each way of working.</summary>
static class Shopkeepers
{
    /// <summary>The part of the window that shows the shopkeeper, in pixels.</summary>
    const int CropLeft = 290;
    const int CropTop = 110;
    const int CropWidth = 460;
    const int CropHeight = 350;
    const int PicturesPerRow = 6;

    /// <summary>Captures the shopkeeper of a shop. Null if the name is not "keeper-" and a shop, as in "keeper-bakery".</summary>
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

    /// <summary>An item that the shopkeeper makes in the shop's ordinary way, without special animations.</summary>
    static string FindOrdinaryGood(ShopKind shop) =>
        AppModel.GameData.getBuildings().OfType<ProductionGameData>()
            .First(shopData => Pictures.GetViewId(shopData) == shop.ViewId).getCraftItems()
            .Select(Pictures.GetItemViewId).First(good => shop.GetCraft(good).Goods.Length == 0);
}
