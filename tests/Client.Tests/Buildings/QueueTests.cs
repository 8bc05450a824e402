namespace Client.Tests.Buildings;

/// <summary>The picture of a shop depends on the clock alone.</summary>
public class QueueTests : ClientTest
{
    const long Minute = 60000;

    static ProductionPlayerState CreateBakery(params (int Id, long Start, bool IsWaiting)[] items)
    {
        var shop = new ProductionPlayerState();
        foreach (var (id, start, isWaiting) in items)
        {
            var item = new ProductionItemPlayerState().setId(id).setItemDataId("bread");
            item.setTimer(start).setBusy(isWaiting);
            shop.addElementToProductionItems(item);
        }
        return shop;
    }

    /// <summary>Three loaves, one after the other, each takes a minute.</summary>
    [Theory]
    [InlineData(0, "", "1", "2 3")]
    [InlineData(59, "", "1", "2 3")]
    [InlineData(60, "1", "2", "3")]
    [InlineData(150, "1 2", "3", "")]
    [InlineData(180, "1 2 3", "", "")]
    [InlineData(100000, "1 2 3", "", "")]
    public void Bread_moves_from_the_queue_to_the_shelf(int seconds, string finished, string making, string waiting)
    {
        var queue =
            ShopQueue.Create(CreateBakery((1, 1000, false), (2, 1000 + Minute, false), (3, 1000 + 2 * Minute, false)),
                1000 + seconds * 1000);
        Assert.Equal((finished, making, waiting), (string.Join(' ', queue.Finished.Select(item => item.Id)), $"{queue.Making?.Id}",
            string.Join(' ', queue.Waiting.Select(item => item.Id))));
        Assert.False(queue.IsStuck);
    }

    [Fact]
    public void A_full_shelf_stops_the_shop() =>
        Assert.True(ShopQueue.Create(CreateBakery((1, 1000, false), (2, 0, true)), 1000 + Minute).IsStuck);

    public static TheoryData<string> Shops => [.. ShopKind.All.Select(shop => shop.ViewId)];

    /// <summary>The time from which seconds count, while a shop makes two pieces of a good, one after the other.</summary>
    enum Origin { FirstStart, FirstEnd, SecondEnd }

    /// <summary>
    /// What the shopkeeper does at each time, and how many pieces are finished, being made and waiting. The shopkeeper begins when the
    /// orders have moved up.
    /// </summary>
    static readonly (Origin Origin, float Seconds, string Activity, int Finished, int Making, int Waiting)[] schedule =
    [
        (Origin.FirstStart, 0.9f, "rests", 0, 1, 1),
        (Origin.FirstStart, 1.1f, "begins", 0, 1, 1),
        (Origin.FirstStart, 6, "works", 0, 1, 1),
        (Origin.FirstEnd, -4, "works", 0, 1, 1),
        (Origin.FirstEnd, -0.5f, "finishes", 0, 1, 1),
        (Origin.FirstEnd, 0.9f, "rests", 1, 1, 0),
        (Origin.FirstEnd, 1.1f, "begins", 1, 1, 0),
        (Origin.SecondEnd, -4, "works", 1, 1, 0),
        (Origin.SecondEnd, -0.1f, "finishes", 1, 1, 0),
        (Origin.SecondEnd, 0.1f, "rests", 2, 0, 0),
        (Origin.SecondEnd, 90000, "rests", 2, 0, 0),
    ];

    [Theory, MemberData(nameof(Shops))]
    public void The_view_of_a_shop_depends_on_the_clock_alone(string view)
    {
        var shop = ShopKind.All.First(kind => kind.ViewId == view);
        new Node("screen").Interior(view, out var shopkeeper);
        foreach (var good in AppModel.GameData.getBuildings().OfType<ProductionGameData>()
            .First(buildingData => Pictures.GetViewId(buildingData) == view).getCraftItems().Select(ShopQueue.GetGood))
        {
            const long Start = 1000;
            var (length, craft) = (good.getCraftingTime(), shop.GetCraft(Pictures.GetItemViewId(good.getId())));
            var state = new ProductionPlayerState();
            foreach (var id in (int[])[1, 2])
                state.addElementToProductionItems(new ProductionItemPlayerState()
                    .setId(id).setItemDataId(good.getId()).setTimer(Start + (id - 1) * length).setBusy(false));
            foreach (var (origin, seconds, activity, finished, making, waiting) in schedule)
            {
                var originTime = Start + origin switch { Origin.FirstStart => 0, Origin.FirstEnd => length, _ => 2 * length };
                var now = originTime + (long)(seconds * 1000);
                var queue = ShopQueue.Create(state, now);
                var animation = ShopkeeperSchedule.GetActivity(shop, queue, shopkeeper.Data, now, 0);
                var isExpected = activity switch
                {
                    "begins" => animation.Clip == (shop.HideBagAnimation ?? craft.Start),
                    "works" => animation.Clip == craft.Work || animation.Clip == craft.AlternateWork,
                    "finishes" => animation.Clip == craft.Finish,
                    _ => shop.IdleAnimations.Contains(animation.Clip),
                };
                Assert.True(isExpected && animation.Time >= 0, $"{good.getId()}, {origin} {seconds}: {animation}");
                // Animations that begin or end together with a piece are in step with the clock.
                if (!animation.Loop)
                    Assert.Equal(seconds + (seconds > 0 ? -ShopkeeperSchedule.MoveUpSeconds : shopkeeper.Data.GetLength(animation.Clip)),
                        animation.Time, 0.01f);
                Assert.Equal((finished, making, waiting), (queue.Finished.Count, queue.Making == null ? 0 : 1, queue.Waiting.Count));
            }
            // The work animation has played completely when the finishing begins.
            var handover = Start + length - (long)(shopkeeper.Data.GetLength(craft.Finish) * 1000) - 1;
            var lastWork = ShopkeeperSchedule.GetActivity(shop, ShopQueue.Create(state, handover), shopkeeper.Data, handover, 0);
            Assert.Equal(0, MathF.IEEERemainder(lastWork.Time, shopkeeper.Data.GetLength(lastWork.Clip)), 0.05f);
            state.addElementToProductionItems(new ProductionItemPlayerState().setId(3).setItemDataId(good.getId()).setBusy(true));
            Assert.Equal(shop.BarnFullAnimation,
                ShopkeeperSchedule.GetActivity(shop, ShopQueue.Create(state, Start + 2 * length), shopkeeper.Data,
                    Start + 2 * length, 0).Clip);
            Assert.True(shopkeeper.Data.Skins.ContainsKey(Pictures.GetItemViewId(good.getId()))
                && shopkeeper.Data.GetEvents(craft.Finish) is [(var hidden, _), ..] && hidden.Contains("Invisible"), good.getId());
        }
    }

    /// <summary>Recipes are data, and a server may have others.</summary>
    [Theory, InlineData(1, "fill-milk1"), InlineData(2, "fill-milk2"), InlineData(3, "fill-milk3"), InlineData(4, "pressing_start")]
    public void The_dairy_animation_depends_on_the_amount_of_milk(int milk, string clip)
    {
        new Node("screen").Interior("Farm_Dairy", out var shopkeeper);
        ShopQueue.GetGood("cheese").getRequiredItems()[0].setAmount(milk);
        var state = new ProductionPlayerState();
        state.addElementToProductionItems(new ProductionItemPlayerState().setId(1).setItemDataId("cheese").setTimer(1000));
        var shop = ShopKind.All.First(kind => kind.ViewId == "Farm_Dairy");
        Assert.Equal(clip, ShopkeeperSchedule.GetActivity(shop, ShopQueue.Create(state, 3500), shopkeeper.Data, 3500, 0).Clip);
    }
}
