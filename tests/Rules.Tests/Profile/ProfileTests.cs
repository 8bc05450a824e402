namespace Rules.Tests;

public class ProfileTests
{
    readonly Zoo zoo = new();

    public ProfileTests()
    {
        zoo.Data.getProfile()
            .setAvatars([new PlayerAvatarGameData().setId("cat").setRequiredLevel(5),
                new PlayerAvatarGameData().setId("owl").setRequiredLevel(6)])
            .setCountries([new CountryPrivacyGameData().setId("OTHER").setChildAge(13).setAnalytics(2),
                new CountryPrivacyGameData().setId("DE").setChildAge(16).setGdpr(true).setAnalytics(1)]);
        zoo.Data.setPurchases([new CoinsPurchaseGameData().setCoinsAmount(500).setId("sack").setPrice(10),
            new BasicPurchaseGameData().setId("hat")]);
        zoo.Place(new HabitatPlayerState(), "lion_rock");
        User.setUserGroup(UserTools.ADMIN_TITLE);
    }

    PrivateUserInfoPlayerState User => zoo.State.getPrivateState().getPrivateUserInfo();
    Profile Profile => new(zoo.Data, zoo.State);
    UserTools Tools => new(zoo.Data, zoo.State);

    public static TheoryData<string, Func<ProfileTests, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown avatar", t => t.Profile.setAvatar("elk"), WRONG_GAMEDATA, "such object type not exists" },
        { "avatar of the next level", t => t.Profile.setAvatar("owl"), LOW_EXP, "This action require higher level to execute" },
        { "short name of bad symbols", t => t.Profile.setZooName("€€"), ZOO_NAME_TOO_SHORT, "Zoo name is too short" },
        { "15 letters", t => t.Profile.setZooName(new string('a', 15)), ZOO_NAME_TOO_LONG, "Zoo name is too long" },
        { "bad symbol", t => t.Profile.setZooName("Zoo€"), ZOO_NAME_BAD_SYMBOLS, "Zoo name can not contain bad symbols" },
        { "the level one has", t => t.Tools.setLevel(5), LEVEL_UP_DID_NOT_HAPPEN, "This level not exist" },
        { "the last level", t => t.Tools.setLevel(10), LEVEL_UP_DID_NOT_HAPPEN, "This level not exist" },
        { "unknown product", t => t.Buy("moon"), WRONG_GAMEDATA, "such purchase (moon) does not exist" },
        { "product without money in it", t => t.Buy("hat"), 0, "not supported type of purchase" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<ProfileTests, SessionHandlerResult> command, int code, string message) =>
        zoo.Refuses(_ => command(this), code, message);

    [Fact]
    public void Shortcuts_are_for_admins()
    {
        User.setUserGroup(31);
        Func<SessionHandlerResult>[] commands =
            [() => Tools.gainExperience(1), () => Tools.addCurrencyAmount(1, 0), () => Tools.setLevel(7), () => Tools.skipTime(1)];
        foreach (var command in commands)
            zoo.Refuses(_ => command(), NOT_ENOUGHT_ACCESS_RIGHT, "Your player group can't do it");

        User.setUserGroup(UserTools.ADMIN_USER);
        Assert.All(commands, command => zoo.Accepts(command()));
        Assert.Equal((7, 1001, Zoo.Now + 1),
            (zoo.State.getPublicState().getPlayerLevelExp().getCurrentLevel(), zoo[CurrencyType.COINS], Tools.getCurrentTimestamp()));
    }

    [Fact]
    public void A_name_and_an_avatar_are_shown_to_all()
    {
        zoo.Accepts(Profile.setZooName("Zoo_de 1"));
        zoo.Accepts(Profile.setAvatar("cat"));
        var shown = zoo.State.getPublicState().getPlayerProfile();
        Assert.Equal(("Zoo_de 1", "cat"), (shown.getZooName(), shown.getPlayerAvatar()));
    }

    [Theory]
    [InlineData("DE", 0, true, false)]
    [InlineData("DE", 15, true, false)]
    [InlineData("DE", 16, false, true)]
    [InlineData("FR", 12, true, true)]
    [InlineData("FR", 13, false, true)]
    public void The_law_of_the_country_protects_children(string country, int age, bool child, bool analytics)
    {
        User.setCountry(country).setAge(age);
        var privacy = new Privacy(zoo.Data, zoo.State);
        Assert.Equal((child, analytics, country == "DE", false),
            (privacy.isChild(), privacy.isAnalyticsEnabled(), privacy.isGDPR(), privacy.isTrackerEnabled()));
    }

    [Fact]
    public void A_purchase_is_credited_counted_and_receipted()
    {
        Assert.Equal([1], Zoo.Heard("getCurrency", "purchased", () => zoo.Accepts(Buy("sack"))));
        Assert.Equal([7f], Zoo.Heard("payment", "payment_price", () => zoo.Accepts(Buy("sack"))));
        Assert.Equal((2000, 1000),
            (zoo[CurrencyType.COINS], zoo.State.getPrivateState().getAnalyticsStatistics().getOneOfPurchasedCurrency(0)!.getAmount()));
        Assert.Equal([(0, "sack", "tx"), (1, "sack", "tx")],
            zoo.State.getPrivateState().getPlayerPurchases().Select(p => (p.getId(), p.getDataId(), p.getTransactionId())));
    }

    [Theory]
    [InlineData(-1, 30, "Zoo", 0, "Error moving a building :position is not available to move at", 0)]
    [InlineData(4, 0, "Zoo", 1, "User age should be positive number", 0)]
    [InlineData(4, 30, "", 2, "Zoo name should not be empty", 30)]
    [InlineData(4, 30, "Zoo", 0, "", 30)]
    public void The_tutorial_keeps_the_choices_up_to_the_first_bad_one(int y, int age, string name, int code, string message, int storedAge)
    {
        var choices = new InitialZooTuningGameData().setBPosX(3).setBPosY(y).setAngle(1).setAge(age).setZooName(name).setCountry("DE");
        var result = new Tutorial(zoo.Data, zoo.State).finish(choices);
        Assert.Equal((message == "", code, message), (result.getState(), result.getErrorCode(), result.getErrorMessage()));
        Assert.Equal((y < 0 ? 0 : 3, storedAge), (zoo.State.getPublicState().getBuildings()[0].getPosX(), User.getAge()));
        Assert.Equal(message == "" ? ("Zoo", "DE") : ("", ""),
            (zoo.State.getPublicState().getPlayerProfile().getZooName(), User.getCountry()));
    }

    SessionHandlerResult Buy(string product) => new Purchase(zoo.Data, zoo.State).purchase(product, "tx");
}
