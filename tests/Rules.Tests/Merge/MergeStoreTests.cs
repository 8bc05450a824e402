/*
 * Tests the store of the merge game, which sells energy producers and a changing list of pieces
 * for cash, and can renew its offers after a wait or for a price. The constructor sets prices and
 * limits in the game data, then passes the current offers through the store's own command, so
 * every test starts with four offers. Purchases end up in the merge stack, while the store state
 * counts adverts and bought amounts. A table covers refused commands, and two longer tests run
 * several commands on one zoo to check their combined effect.
 */
using static Rules.Tests.MergeZoo;

namespace Rules.Tests;

public class MergeStoreTests
{
    readonly MergeZoo zoo = new();

    public MergeStoreTests()
    {
        // Energy offers carry their own price, but pieces on offer are looked up by id in the item
        // prices. The 51 cash for "light_1" is one more than the player's 50.
        zoo.MergeData.setMergeStore(new VerOrozoStoreGameData()
            .setBuyableItems([OfferWithPrice("battery_1", 3), OfferWithPrice("win_1", 0)])
            .setItemPrices([OfferWithPrice("eggs_3", 4), OfferWithPrice("box_2", 5), OfferWithPrice("light_1", 51)])
            .setMaxAmount(2).setRefreshPrice(TestZoo.Cash(6)).setRefreshTimer(10 * Minute)
            .setRewardedItem(new RewardedMergeStoreItemGameData().setId("battery_1").setMaxAds(3)));
        // "hay_1" has no entry in the item prices, which lets a test check that a missing price is
        // refused like a price of zero.
        zoo.Zoo.AssertSucceeds(zoo.Store.setStoreItems([Offer("eggs_3", 3), Offer("box_2", 2), Offer("light_1", 1), Offer("hay_1", 1)]));
    }

    VerOrozoStorePlayerState StoreState => zoo.MergeState.getMergeStore();

    /// <summary>
    /// Indexes count from 0, so energy offer 2 lies behind the last of two. An offer is sold out
    /// when its amount equals the maximum of 2. The refresh timer needs more than its ten minutes:
    /// a start exactly ten minutes ago is still refused, and one more millisecond is enough.
    /// </summary>
    public static TheoryData<string, Action<MergeStoreTests>, Func<VerOrozoStore, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown energy offer", t => { }, s => s.buyEnergy(2), WRONG_INPUT, "Index is incorrect." },
        { "energy offer without a price", t => { }, s => s.buyEnergy(1), WRONG_ITEM_PRICE, "Price from user should not be zero." },
        { "too little cash for energy", t => t.zoo.Zoo[CurrencyType.CASH] = 2, s => s.buyEnergy(0), LOW_COINS,
            "Not enough cash. Needs 3[1] but have 2" },
        { "all adverts watched", t => t.StoreState.setAdsWatched(3), s => s.buyEnergyAd(), MAX_AD_MERGE_STORE_FOR_REFRESH,
            "You reach max ad times for today!" },
        { "too little cash for the advert offer", t => t.zoo.Zoo[CurrencyType.CASH] = 1, s => s.buyEnergyAd(), LOW_COINS,
            "Not enough cash. Needs 2[1] but have 1" },
        { "unknown offer", t => { }, s => s.buyItem(-1), WRONG_INPUT, "Index is incorrect." },
        { "offer that is sold out", t => t.StoreState.getBuyableItems()[0].setAmount(2), s => s.buyItem(0),
            WRONG_INPUT, "Max amount bought." },
        { "too little cash for an offer", t => { }, s => s.buyItem(2), LOW_COINS, "Not enough cash. Needs 51[1] but have 50" },
        { "offer without a price", t => { }, s => s.buyItem(3), WRONG_ITEM_PRICE, "Price from user should not be zero." },
        { "new offers 1 ms too early", t => t.StoreState.setRefreshTimestamp(TestZoo.Now - 10 * Minute), s => s.refreshStore(), WRONG_TIMER,
            "Timer is not ready to refresh." },
        { "new offers without a price", t => t.zoo.MergeData.getMergeStore().setRefreshPrice(TestZoo.Cash(0)),
            s => s.speedupRefreshStore(), WRONG_SPEEDUP_PRICE, "Price from user should not be zero." },
        { "setting no offers", t => { }, s => s.setStoreItems(null), ELEMENT_NOT_EXISTS, "Store items list is null" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<MergeStoreTests> arrange, Func<VerOrozoStore, SessionHandlerResult> command, int code,
        string message)
    {
        arrange(this);
        zoo.Zoo.AssertRefuses(_ => command(zoo.Store), code, message);
    }

    [Fact]
    public void Bought_pieces_go_to_the_stack_even_when_it_is_full()
    {
        // With 99 pieces waiting, a service building would add nothing more, but purchases must
        // still arrive because the player has paid for them.
        zoo.MergeState.getMergeItemsStack().AddRange(Enumerable.Repeat(Piece("light", 1), 99));
        var types = TestZoo.CollectEvents("purchase", "purchase_type", () =>
        {
            zoo.Zoo.AssertSucceeds(zoo.Store.buyEnergy(0));
            zoo.Zoo.AssertSucceeds(zoo.Store.buyEnergyAd());
            zoo.Zoo.AssertSucceeds(zoo.Store.buyItem(0));
            zoo.Zoo.AssertSucceeds(zoo.Store.buyItem(1));
        });
        Assert.Equal(["buy_energy_battery_1", "buy_energy_ads", "buy_item_eggs_3", "buy_item_box_2"], types);
        // "eggs_3" becomes a piece "eggs" of level 3, as "eggs" is a chain of pieces. "box_2" is
        // the id of a producer, so it keeps its whole name.
        Assert.Equal(["battery_1 1", "battery_1 1", "eggs 3", "box_2 2"], zoo.MergeState.getMergeItemsStack().Skip(99).Select(Describe));
        // A bought producer must arrive as its own type and with the two taps from its game data,
        // or it could not be used on the board.
        Assert.Equal(2, Assert.IsType<DisposableMergeProducerPlayerState>(zoo.MergeState.getMergeItemsStack()[99]).getCurrentTap());
        Assert.Equal((50 - 3 - 2 - 4 - 5, 1, 1),
            (zoo.Zoo[CurrencyType.CASH], StoreState.getAdsWatched(), StoreState.getBuyableItems()[0].getAmount()));
        // The list has one entry per level of the chain, so the third entry stands for level 3.
        Assert.Equal([0, 0, 1, 0], zoo.MergeState.getOneOfCreatedMergeItems("eggs")!.getCreatedList());
    }

    [Fact]
    public void New_offers_make_the_advert_offer_available_again()
    {
        // Three watched adverts are the maximum, so the advert purchase below succeeds only if the
        // refresh has reset the count.
        StoreState.setAdsWatched(3).setRefreshTimestamp(TestZoo.Now - 10 * Minute - 1);
        zoo.Zoo.AssertSucceeds(zoo.Store.refreshStore());
        zoo.Zoo.AssertSucceeds(zoo.Store.buyEnergyAd());
        zoo.Zoo.AssertSucceeds(zoo.Store.speedupRefreshStore());
        // An empty list is accepted, unlike null.
        zoo.Zoo.AssertSucceeds(zoo.Store.setStoreItems([]));
        // The advert offer costs 2 cash and the early refresh 6, while the refresh after the wait
        // is free. The count is 0 again although an advert was watched in between.
        Assert.Equal((0, TestZoo.Now, 50 - 2 - 6),
            (StoreState.getAdsWatched(), StoreState.getRefreshTimestamp(), zoo.Zoo[CurrencyType.CASH]));
    }

    static BuyableMergeStoreItemGameData OfferWithPrice(string id, int cash) => new BuyableMergeStoreItemGameData()
        .setId(id).setPrice(TestZoo.Cash(cash));
    static BuyableMergeStoreItemPlayerState Offer(string id, int level) => new BuyableMergeStoreItemPlayerState().setId(id).setLevel(level);
}
