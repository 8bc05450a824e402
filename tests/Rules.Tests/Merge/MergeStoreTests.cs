using static Rules.Tests.MergeZoo;

namespace Rules.Tests;

public class MergeStoreTests
{
    readonly MergeZoo zoo = new();

    public MergeStoreTests()
    {
        zoo.Plan.setMergeStore(new VerOrozoStoreGameData()
            .setBuyableItems([Priced("battery_1", 3), Priced("win_1", 0)])
            .setItemPrices([Priced("eggs_3", 4), Priced("box_2", 5), Priced("light_1", 51)])
            .setMaxAmount(2).setRefreshPrice(Zoo.Cash(6)).setRefreshTimer(10 * Minute)
            .setRewardedItem(new RewardedMergeStoreItemGameData().setId("battery_1").setMaxAds(3)));
        zoo.Zoo.Accepts(zoo.Store.setStoreItems([Offer("eggs_3", 3), Offer("box_2", 2), Offer("light_1", 1), Offer("hay_1", 1)]));
    }

    VerOrozoStorePlayerState Stock => zoo.Game.getMergeStore();

    public static TheoryData<string, Action<MergeStoreTests>, Func<VerOrozoStore, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "no energy offer", t => { }, s => s.buyEnergy(2), WRONG_INPUT, "Index is incorrect." },
        { "free energy", t => { }, s => s.buyEnergy(1), WRONG_ITEM_PRICE, "Price from user should not be zero." },
        { "energy too dear", t => t.zoo.Zoo[CurrencyType.CASH] = 2, s => s.buyEnergy(0), LOW_COINS,
            "Not enough cash. Needs 3[1] but have 2" },
        { "all advertisements seen", t => t.Stock.setAdsWatched(3), s => s.buyEnergyAd(), MAX_AD_MERGE_STORE_FOR_REFRESH,
            "You reach max ad times for today!" },
        { "advertisement without cash", t => t.zoo.Zoo[CurrencyType.CASH] = 1, s => s.buyEnergyAd(), LOW_COINS,
            "Not enough cash. Needs 2[1] but have 1" },
        { "no offer", t => { }, s => s.buyItem(-1), WRONG_INPUT, "Index is incorrect." },
        { "bought out", t => t.Stock.getBuyableItems()[0].setAmount(2), s => s.buyItem(0), WRONG_INPUT, "Max amount bought." },
        { "too dear", t => { }, s => s.buyItem(2), LOW_COINS, "Not enough cash. Needs 51[1] but have 50" },
        { "no price", t => { }, s => s.buyItem(3), WRONG_ITEM_PRICE, "Price from user should not be zero." },
        { "not due", t => t.Stock.setRefreshTimestamp(Zoo.Now - 10 * Minute), s => s.refreshStore(), WRONG_TIMER,
            "Timer is not ready to refresh." },
        { "free refresh", t => t.zoo.Plan.getMergeStore().setRefreshPrice(Zoo.Cash(0)), s => s.speedupRefreshStore(), WRONG_SPEEDUP_PRICE,
            "Price from user should not be zero." },
        { "no stock", t => { }, s => s.setStoreItems(null), ELEMENT_NOT_EXISTS, "Store items list is null" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<MergeStoreTests> arrange, Func<VerOrozoStore, SessionHandlerResult> command, int code,
        string message)
    {
        arrange(this);
        zoo.Zoo.Refuses(_ => command(zoo.Store), code, message);
    }

    [Fact]
    public void What_is_bought_joins_the_stack_even_a_full_one()
    {
        zoo.Game.getMergeItemsStack().AddRange(Enumerable.Repeat(Piece("light", 1), 99));
        var types = Zoo.Heard("purchase", "purchase_type", () =>
        {
            zoo.Zoo.Accepts(zoo.Store.buyEnergy(0));
            zoo.Zoo.Accepts(zoo.Store.buyEnergyAd());
            zoo.Zoo.Accepts(zoo.Store.buyItem(0));
            zoo.Zoo.Accepts(zoo.Store.buyItem(1));
        });
        Assert.Equal(["buy_energy_battery_1", "buy_energy_ads", "buy_item_eggs_3", "buy_item_box_2"], types);
        Assert.Equal(["battery_1 1", "battery_1 1", "eggs 3", "box_2 2"], zoo.Game.getMergeItemsStack().Skip(99).Select(Short));
        Assert.Equal(2, Assert.IsType<DisposableMergeProducerPlayerState>(zoo.Game.getMergeItemsStack()[99]).getCurrentTap());
        Assert.Equal((50 - 3 - 2 - 4 - 5, 1, 1),
            (zoo.Zoo[CurrencyType.CASH], Stock.getAdsWatched(), Stock.getBuyableItems()[0].getAmount()));
        Assert.Equal([0, 0, 1, 0], zoo.Game.getOneOfCreatedMergeItems("eggs")!.getCreatedList());
    }

    [Fact]
    public void A_stock_that_is_due_opens_the_limited_offer_again()
    {
        Stock.setAdsWatched(3).setRefreshTimestamp(Zoo.Now - 10 * Minute - 1);
        zoo.Zoo.Accepts(zoo.Store.refreshStore());
        zoo.Zoo.Accepts(zoo.Store.buyEnergyAd());
        zoo.Zoo.Accepts(zoo.Store.speedupRefreshStore());
        zoo.Zoo.Accepts(zoo.Store.setStoreItems([]));
        Assert.Equal((0, Zoo.Now, 50 - 2 - 6), (Stock.getAdsWatched(), Stock.getRefreshTimestamp(), zoo.Zoo[CurrencyType.CASH]));
    }

    static BuyableMergeStoreItemGameData Priced(string id, int cash) => new BuyableMergeStoreItemGameData()
        .setId(id).setPrice(Zoo.Cash(cash));
    static BuyableMergeStoreItemPlayerState Offer(string id, int level) => new BuyableMergeStoreItemPlayerState().setId(id).setLevel(level);
}
