namespace Rules.Tests;

public class BarnTests
{
    readonly Zoo zoo = new();

    Barn Barn => new(zoo.Data, zoo.State);

    public static TheoryData<string, Func<Barn, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "no room", b => b.put("wheat", 51), NO_PLACE_IN_BARN, "there is no spare place in barn" },
        { "nothing there", b => b.use("bread"), NO_SUCH_ITEM_IN_BARN, "no such item in barn" },
        { "not enough there", b => b.use("wheat", 4), NOT_ENOUGH_ITEMS_IN_BARN, "no such amount of items in barn" },
        { "negative sale", b => b.sell("wheat", -1), WRONG_INPUT, "amount can't be negative" },
        { "sale of too many", b => b.sell("wheat", 4), NOT_ENOUGH_ITEMS_IN_BARN, "Can't sell such amount of items" },
        { "no boards", b => b.upgradeBarn(), NOT_ENOUGH_ITEMS_IN_BARN, "not enough items to upgrade" },
        { "unknown goods last", b => b.buyItems(0, [Zoo.Need("wheat", 1), Zoo.Need("gold", 1)]), WRONG_GAMEDATA,
            "Item with id gold isn't exist" },
        { "less than nothing among others", b => b.buyItems(0, [Zoo.Need("wheat", 9), Zoo.Need("bread", -3)]), WRONG_INPUT,
            "amount can't be negative" },
        { "so many that their price has no number", b => b.buyItems(0, [Zoo.Need("wheat", int.MaxValue), Zoo.Need("wheat", 3)]), LOW_COINS,
            "Not enough coins" },
        { "too dear", b => b.buyItems(0, [Zoo.Need("wheat", 26)]), LOW_COINS, "Not enough coins" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<Barn, SessionHandlerResult> command, int code, string message)
    {
        zoo["wheat"] = 3;
        zoo.Refuses(_ => command(Barn), code, message);
    }

    [Fact]
    public void Buying_pays_each_currency_once_and_stores_beyond_the_barns_room()
    {
        zoo["wheat"] = 50;
        zoo.Accepts(Barn.buyItems(BuyItemType.SEND_ORDER, [Zoo.Need("_Coins", 5), Zoo.Need("wheat", 3)]));
        Assert.Equal((1005, 44, 15, 53), (zoo[CurrencyType.COINS], zoo[CurrencyType.CASH], zoo[CurrencyType.TOKEN], zoo["wheat"]));
        Assert.Equal(-3, Barn.getBarnFreeSpace());
        Assert.Equal(3, zoo.State.getPrivateState().getAnalyticsStatistics().getOneOfBoughtForOrder("wheat")!.getAmount());
    }

    public static TheoryData<string, Action<Barn>> CardsCome => new()
    {
        { "by a helicopter", b => b.skipSpacePut(new AnimalCardPlayerState().setId("card_lion").setAmount(2)) },
        { "by an order, a quest or a deal", b => b.skipSpacePut("card_lion", 2) },
        { "from the stand", b => b.put("card_lion", 2) },
        { "for cash", b => b.buyItems(BuyItemType.BUY_ANIMAL, [Zoo.Need("card_lion", 2)]) },
    };

    [Theory, MemberData(nameof(CardsCome))]
    public void Cards_take_no_room_whatever_way_they_come(string _, Action<Barn> come)
    {
        zoo["wheat"] = 50;
        come(Barn);
        Assert.Equal((2, 0), (zoo["card_lion"], Barn.getBarnFreeSpace()));
    }

    [Theory]
    [InlineData(0, 9, 5, 5)]
    [InlineData(4, 3, 5, 1)]
    [InlineData(5, 3, 5, 0)]
    public void Care_items_stop_at_their_cap_and_take_no_room(int held, int given, int has, int announced)
    {
        if (held > 0)
            zoo["food"] = held;
        var heard = Zoo.Heard("Barn.put", "food", () => Barn.skipSpacePut(new CareItemPlayerState().setId("food").setAmount(given)));
        Assert.Equal(has, zoo["food"]);
        Assert.Equal(announced > 0 ? [announced] : [], heard);
        Assert.Equal(50, Barn.getBarnFreeSpace());
    }

    [Fact]
    public void Selling_the_last_one_empties_its_place()
    {
        zoo["bread"] = 2;
        zoo.Accepts(Barn.sell("bread", 2));
        Assert.Equal(1024, zoo[CurrencyType.COINS]);
        Assert.Empty(zoo.State.getPrivateState().getGameItems());
    }
}
