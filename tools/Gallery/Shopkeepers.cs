using com.bcv.qx.entity.GameData;

namespace Gallery;

/// <summary>Captures a shopkeeper in all animations: one row for idling, and one for each way of working.</summary>
static class Shopkeepers
{
    const int PicturesPerRow = 6;
    /// <summary>The part of the window that shows the shopkeeper, in pixels.</summary>
    static readonly SKRectI shopkeeperArea = SKRectI.Create(290, 110, 460, 350);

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
        var (width, height) = (shopkeeperArea.Width / 2, shopkeeperArea.Height / 2);
        using var sheet = SKSurface.Create(new SKImageInfo(PicturesPerRow * width, rows.Length * height));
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
                sheet.Canvas.DrawImage(picture, shopkeeperArea, SKRect.Create(i * width, row * height, width, height),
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
