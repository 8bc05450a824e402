namespace Client.Tests.Buildings;

/// <summary>What one sees in a shop is a matter of the clock alone.</summary>
public class QueueTests : ClientTest
{
    const long Minute = 60000;

    static ProductionPlayerState Bakery(params (int Id, long Start, bool Waits)[] items)
    {
        var shop = new ProductionPlayerState();
        foreach (var (id, start, waits) in items)
        {
            var item = new ProductionItemPlayerState().setId(id).setItemDataId("bread");
            item.setTimer(start).setBusy(waits);
            shop.addElementToProductionItems(item);
        }
        return shop;
    }

    /// <summary>Three loaves, one after another, each a minute long.</summary>
    [Theory]
    [InlineData(0, "", "1", "2 3")]
    [InlineData(59, "", "1", "2 3")]
    [InlineData(60, "1", "2", "3")]
    [InlineData(150, "1 2", "3", "")]
    [InlineData(180, "1 2 3", "", "")]
    [InlineData(100000, "1 2 3", "", "")]
    public void Loaves_move_from_the_queue_to_the_shelf(int seconds, string finished, string making, string waiting)
    {
        var queue = ShopQueue.At(Bakery((1, 1000, false), (2, 1000 + Minute, false), (3, 1000 + 2 * Minute, false)), 1000 + seconds * 1000);
        Assert.Equal((finished, making, waiting), (string.Join(' ', queue.Finished.Select(job => job.Id)), $"{queue.Making?.Id}", string.Join(' ', queue.Waiting.Select(job => job.Id))));
        Assert.False(queue.IsStuck);
    }

    [Fact]
    public void A_full_shelf_makes_the_keeper_wait() => Assert.True(ShopQueue.At(Bakery((1, 1000, false), (2, 0, true)), 1000 + Minute).IsStuck);

    public static TheoryData<string> Shops => [.. ShopKind.All.Select(shop => shop.View)];

    /// <summary>Hides the bag, begins, works and finishes; then takes turns at doing nothing. He is never too late for his own clips.</summary>
    [Theory, MemberData(nameof(Shops))]
    public void A_keeper_works_in_step_with_his_queue(string view)
    {
        var shop = ShopKind.All.First(kind => kind.View == view);
        new Node("screen").Interior(view, out var keeper);
        var clips = new List<string>();
        for (var now = 1000L; now < 1000 + Minute + 40000; now += 100)
        {
            var moment = KeeperDay.At(shop, ShopQueue.At(Bakery((1, 1000, false)), now), keeper.Data, now);
            Assert.True(moment.Time >= 0 && (moment.Loop || moment.Time <= keeper.Data.Length(moment.Clip) + 0.11f), $"{moment}");
            if (clips.Count == 0 || clips[^1] != moment.Clip) clips.Add(moment.Clip);
        }
        var craft = shop.CraftOf("Bread");
        Assert.Equal([.. shop.Bag == null ? Array.Empty<string>() : [shop.Bag], craft.Start, craft.Work, craft.Finish], clips.Take(shop.Bag == null ? 3 : 4));
        Assert.All(clips[(shop.Bag == null ? 3 : 4)..], clip => Assert.Contains(clip, shop.Idle));
    }

    [Theory]
    [InlineData(-5, 90, 1)]
    [InlineData(0, 90, 1)]
    [InlineData(29, 90, 1)]
    [InlineData(30, 90, 2)]
    [InlineData(60, 90, 3)]
    [InlineData(89, 90, 3)]
    [InlineData(90, 90, 4)]
    [InlineData(5000, 90, 4)]
    [InlineData(1, 0, 4)]
    public void Crops_grow_in_thirds(long grown, long whole, int stage) => Assert.Equal(stage, FieldGridElement.GrowthStage(grown, whole));
}
