namespace Rules.Tests;

public class DecorationsTests
{
    readonly TestZoo zoo = new();

    public DecorationsTests()
    {
        zoo.AddBuilding(new DecorationPlayerState(), "bench", id: 1);
        zoo.AddBuilding(new DecorationPlayerState(), "bench", id: 2).setPosX(1);
        zoo.AddBuilding(new HabitatPlayerState(), "lion_rock", id: 3);
        zoo.State.getPrivateState().getIdGenerator().setBuildingUniqueId(4);
    }

    Decorations Rules => new(zoo.Data, zoo.State);
    DecorationsInventory Inventory => new(zoo.Data, zoo.State);

    public static TheoryData<string, Func<DecorationsTests, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "storing an unknown decoration", t => t.Rules.storeDecoration(9), WRONG_PLAYERSTATE, "such decoration object not exists" },
        { "storing a habitat", t => t.Rules.storeDecoration(3), WRONG_PLAYERSTATE, "such decoration object not exists" },
        { "selling a habitat", t => t.Rules.sellDecoration(3), WRONG_PLAYERSTATE, "such decoration object not exists" },
        { "placing an unknown decoration", t => t.Rules.placeStoredDecoration("moon", 5, 5, 0), WRONG_GAMEDATA,
            "such decoration type not exists" },
        { "placing a decoration that is not stored", t => t.Rules.placeStoredDecoration("bench", 5, 5, 0), WRONG_PLAYERSTATE,
            "such decoration not exists in inventory" },
        { "taking out a decoration that is not stored", t => t.Inventory.popItem("bench"), ELEMENT_NOT_EXISTS,
            "no such item in decoration inventory" },
        { "looking for a decoration that is not stored", t => t.Inventory.itemExists("bench"), ELEMENT_NOT_EXISTS,
            "Decoration item not exists in inventory" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<DecorationsTests, SessionHandlerResult> command, int code, string message) =>
        zoo.AssertRefuses(_ => command(this), code, message);

    [Fact]
    public void Stored_decorations_are_placed_one_by_one_with_new_ids()
    {
        zoo.AssertSucceeds(Rules.storeDecoration(1));
        zoo.AssertSucceeds(Rules.storeDecoration(2));
        var storedBenches = Assert.Single(zoo.State.getPrivateState().getDecorationStorage().getDecorations());
        Assert.Equal(2, storedBenches.getAmount());

        zoo.AssertSucceeds(Rules.placeStoredDecoration("bench", 5, 5, 3));
        zoo.AssertRefuses(_ => Rules.placeStoredDecoration("bench", 5, 5, 0), POS_NOT_AVAIL, "poisition is not available to build at");
        zoo.AssertSucceeds(Rules.placeStoredDecoration("bench", 6, 5, 0));

        Assert.Empty(zoo.State.getPrivateState().getDecorationStorage().getDecorations());
        Assert.Equal([(3, 0), (4, 3), (5, 0)], zoo.State.getPublicState().getBuildings().Select(b => (b.getId(), b.getRotation())));
    }

    [Fact]
    public void A_sold_decoration_disappears_and_earns_its_sell_price()
    {
        zoo.AssertSucceeds(Rules.sellDecoration(1));
        Assert.Equal((1025, null), (zoo[CurrencyType.COINS], zoo.State.getPublicState().getOneOfBuildings(1)));
    }
}
