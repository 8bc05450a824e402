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

/// <summary>Six loaves fill the shelf of the bakery, and two orders wait.</summary>
public class FullShelfTests : ClientTest
{
    protected override string StartingZoo => "1C";

    [Fact]
    public void Waiting_orders_never_move_away_from_the_shopkeeper()
    {
        var bakery = BuildingsController.I.GetBuildings<ProductionGridElement>().First(shop => shop.type == "bakery");
        bakery.Shop.setProductionItems([.. Enumerable.Range(0, 8).Select(id => new ProductionItemPlayerState().setId(id)
            .setItemDataId(id < 6 ? "bread" : id == 6 ? "cookie" : "pizza").setTimer(id < 6 ? 1 + id : 0).setBusy(id >= 6))]);
        Gallery.Scene.Reset();
        StatesController.I.state!.Activate(bakery);
        Wait(2, 0.1f);
        var (cookieX, pizzaX) = (FindOrderX("cookie"), FindOrderX("pizza"));
        Assert.True(GameRules.Production.finishProduction(bakery.id, 0).getState());
        for (var i = 0; i < 30; i++)
        {
            Host.Step(0.05f);
            Assert.Equal(cookieX, FindOrderX("cookie"), 0.5f);
            // The slot of the order that is being made is a little larger.
            Assert.InRange(FindOrderX("pizza"), pizzaX - 0.5f, pizzaX + 20.5f);
        }

        static float FindOrderX(string good) => Ui.Root.ToLocal(Ui.Root.GetInChildren<ShopScreen>()!.Node.FindChild("orders")!
            .GetAllInChildren<Sprite>().Find(sprite => sprite.Picture == Pictures.OfItem(good))!.Node.Position).X;
    }
}
