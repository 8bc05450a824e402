namespace Client.Tests.Buildings;

public class ShopTests
{
    [Theory, MemberData(nameof(QueueTests.Shops), MemberType = typeof(QueueTests))]
    public void Every_shopkeeper_has_all_animations_that_the_shop_uses(string view)
    {
        var shop = ShopKind.All.First(kind => kind.ViewId == view);
        var screen = new Node("screen");
        screen.Interior(view, out var shopkeeper);
        string[] clips = [.. shop.IdleAnimations, shop.BarnFullAnimation,
            .. shop.Crafts.SelectMany(craft => new[] { craft.Start, craft.Work, craft.Finish }),
            .. shop.HideBagAnimation == null ? Array.Empty<string>() : [shop.HideBagAnimation]];
        Assert.All(clips, clip => Assert.True(shopkeeper.Data.GetLength(clip) > 0));
    }
}
