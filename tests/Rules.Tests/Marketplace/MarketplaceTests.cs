namespace Rules.Tests;

public class MarketplaceTests
{
    readonly TestZoo zoo = new();
    readonly MarketplacePlayerState marketplaceState;

    public MarketplaceTests()
    {
        zoo.AddBuilding(new MarketplaceBuildingPlayerState(), "stand");
        zoo.Data.getMarketplace().setInitialSlots(3).setMaxSlots(6).setItemsPriceCoef(1.5f).setRefreshPrice(TestZoo.Cash(10))
            .setRefreshTimer(1000)
            .setAddSlotsPrice([new MarketplaceSlotGameData().setSlotNumber(3).setPrice(TestZoo.Cash(7)),
                new MarketplaceSlotGameData().setSlotNumber(4).setPrice(TestZoo.Cash(9))]);
        marketplaceState = zoo.State.getPrivateState().getMarketplace().setMarketplaceItems([Offer(5)])
            .setSpareItems([Offer(5), Offer(5).setAmount(8).setAvailable(false)])
            .setIndexes(["1", "0"]).setTimestamp(TestZoo.Now - 1000);
    }

    Marketplace Rules => new(zoo.Data, zoo.State);

    public static TheoryData<string, Action<MarketplaceTests>, Func<Marketplace, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "buying a slot without a stand", t => t.RemoveStand(), m => m.buyMarketplaceSlot(), WRONG_PLAYERSTATE, "No such object exist." },
        { "new offers without a stand", t => t.RemoveStand(), m => m.refreshItems(), WRONG_PLAYERSTATE, "No such object exist." },
        { "paying for new offers without a stand", t => t.RemoveStand(), m => m.speedupRefreshItems(), WRONG_PLAYERSTATE,
            "No such object exist." },
        { "buying more slots than there are", t => t.marketplaceState.setUpgradedSlots(3), m => m.buyMarketplaceSlot(),
            MAX_NUMBER_OF_SLOTS_REACHED, "max number of slots reached." },
        { "too little cash for a slot", t => t.zoo[CurrencyType.CASH] = 6, m => m.buyMarketplaceSlot(), LOW_COINS,
            "not enough cash to buy marketplace slot." },
        { "buying a slot with an empty reserve queue", t => t.marketplaceState.setIndexes([]),
            m => m.buyMarketplaceSlot(), ELEMENT_NOT_EXISTS, "no spare item for marketplace slot." },
        { "buying a slot with an outdated reserve queue", t => t.marketplaceState.setIndexes(["2"]),
            m => m.buyMarketplaceSlot(), ELEMENT_NOT_EXISTS, "no spare item for marketplace slot." },
        { "buying an offer with a negative index", t => { }, m => m.buyMarketplaceItem(-1), WRONG_INPUT,
            "Incorrect input to buy item from marketplace." },
        { "buying an offer that does not exist", t => { }, m => m.buyMarketplaceItem(1), WRONG_INPUT,
            "Incorrect index for marketplace item." },
        { "buying an offer twice", t => t.Rules.buyMarketplaceItem(0), m => m.buyMarketplaceItem(0), WRONG_INPUT, "Item already bought." },
        { "one token too few for an offer", t => t.zoo[CurrencyType.TOKEN] = 4, m => m.buyMarketplaceItem(0), LOW_COINS,
            "not enough token. needs 5[2] but have 4" },
        { "buying an offer with a full barn", t => t.zoo["wheat"] = 49, m => m.buyMarketplaceItem(0), NO_PLACE_IN_BARN,
            "no place for item in barn" },
        { "new offers 1 ms too early", t => { }, m => m.refreshItems(), WRONG_TIMER, "Timer is not ready to refresh." },
        { "new offers without a price", t => t.zoo.Data.getMarketplace().setRefreshPrice(new()),
            m => m.speedupRefreshItems(), WRONG_SPEEDUP_PRICE, "Price from user should not be zero." },
        { "too little cash for new offers", t => t.zoo[CurrencyType.CASH] = 9, m => m.speedupRefreshItems(), LOW_COINS,
            "Not enough cash. Needs 10[1] but have 9" },
        { "setting no reserve", t => { }, m => m.setItemsList([], null), ELEMENT_NOT_EXISTS, "items list is null" },
        { "setting an offer with a wrong price", t => { }, m => m.setItemsList([Offer(5)], [Offer(5), Offer(4)]), WRONG_INPUT,
            "Marketplace item 1 price is not correct" },
        { "setting no reserve queue", t => { }, m => m.setIndexes(null), ELEMENT_NOT_EXISTS, "Items list is null" },
        { "completing the tutorial twice", t => t.Rules.completeMarketplaceTutorial(), m => m.completeMarketplaceTutorial(),
            MARKETPLACE_TUTORIAL_ALREADY_COMPLETED, "Marketplace tutorial is already completed" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<MarketplaceTests> arrange, Func<Marketplace, SessionHandlerResult> command, int code,
        string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void New_slots_show_the_next_offers_of_the_queue_and_cost_more_each_time()
    {
        zoo.AssertSucceeds(Rules.buyMarketplaceSlot());
        zoo.AssertSucceeds(Rules.buyMarketplaceSlot());
        Assert.Equal([(2, true), (8, true), (2, true)],
            marketplaceState.getMarketplaceItems().Select(o => (o.getAmount(), o.getAvailable())));
        Assert.Equal(50 - 7 - 9, zoo[CurrencyType.CASH]);
        Assert.Empty(marketplaceState.getIndexes());

        marketplaceState.setIndexes(["0"]);
        zoo.AssertSucceeds(Rules.buyMarketplaceSlot());
        Assert.Equal(50 - 7 - 9, zoo[CurrencyType.CASH]);
    }

    [Theory, InlineData("7 1 0", "0"), InlineData("x 0", ""), InlineData("1 9", "9")]
    public void A_new_slot_skips_entries_without_an_offer(string queue, string remainingQueue)
    {
        marketplaceState.setIndexes([.. queue.Split(' ')]);
        zoo.AssertSucceeds(Rules.buyMarketplaceSlot());
        Assert.Equal((2, remainingQueue), (marketplaceState.getMarketplaceItems().Count, string.Join(' ', marketplaceState.getIndexes())));
    }

    [Fact]
    public void Offers_cost_tokens_and_are_replaced_after_a_while()
    {
        zoo.AssertSucceeds(Rules.buyMarketplaceItem(0));
        Assert.Equal((15, 2, false), (zoo[CurrencyType.TOKEN], zoo["milk"], marketplaceState.getMarketplaceItems()[0].getAvailable()));

        SessionTools.setTimestampBase(TestZoo.Now + 1);
        zoo.AssertSucceeds(Rules.refreshItems());
        zoo.AssertSucceeds(Rules.setItemsList([Offer(5), Offer(5)], []));
        Assert.Equal((2, TestZoo.Now + 1), (marketplaceState.getMarketplaceItems().Count, marketplaceState.getTimestamp()));
    }

    [Theory]
    [InlineData("", "0 1 0 1 0 1 0", "0 1 0 1 0 1 0")]
    [InlineData("1 1", "0 0 1 1 1", "1 1 0 0 1")]
    [InlineData("1 1", "0", "1 1 0")]
    [InlineData("1 0 1 0 1", "0", "1 0 1 0 1")]
    [InlineData("7 8 1 9 7", "0", "1 0")]
    public void The_queue_is_filled_up_to_five_entries(string oldQueue, string addedEntries, string newQueue)
    {
        marketplaceState.setIndexes([.. oldQueue.Split(' ', StringSplitOptions.RemoveEmptyEntries)]);
        zoo.AssertSucceeds(Rules.setIndexes([.. addedEntries.Split(' ')]));
        Assert.Equal(newQueue, string.Join(' ', marketplaceState.getIndexes()));
    }

    void RemoveStand() => zoo.State.getPublicState().getBuildings().Clear();

    static MarketplaceItemPlayerState Offer(int price) => new MarketplaceItemPlayerState()
        .setId("milk").setAmount(2).setPrice(price).setAvailable(true);
}
