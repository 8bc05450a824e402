namespace Rules.Tests;

public class ProfileTests
{
    readonly TestZoo zoo = new();

    public ProfileTests()
    {
        zoo.Data.getProfile()
            .setAvatars([new PlayerAvatarGameData().setId("cat").setRequiredLevel(5),
                new PlayerAvatarGameData().setId("owl").setRequiredLevel(6)])
            .setCountries([new CountryPrivacyGameData().setId("OTHER").setChildAge(13).setAnalytics(2),
                new CountryPrivacyGameData().setId("DE").setChildAge(16).setGdpr(true).setAnalytics(1)]);
        zoo.Data.setPurchases([new CoinsPurchaseGameData().setCoinsAmount(500).setId("sack").setPrice(10),
            new BasicPurchaseGameData().setId("hat")]);
        zoo.AddBuilding(new HabitatPlayerState(), "lion_rock");
        UserInfo.setUserGroup(UserTools.ADMIN_TITLE);
    }

    PrivateUserInfoPlayerState UserInfo => zoo.State.getPrivateState().getPrivateUserInfo();
    Profile Profile => new(zoo.Data, zoo.State);
    UserTools UserTools => new(zoo.Data, zoo.State);

    public static TheoryData<string, Func<ProfileTests, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown avatar", t => t.Profile.setAvatar("elk"), WRONG_GAMEDATA, "such object type not exists" },
        { "avatar of the next level", t => t.Profile.setAvatar("owl"), LOW_EXP, "This action require higher level to execute" },
        { "name that is too short and has bad characters", t => t.Profile.setZooName("€€"), ZOO_NAME_TOO_SHORT, "Zoo name is too short" },
        { "name with 15 letters", t => t.Profile.setZooName(new string('a', 15)), ZOO_NAME_TOO_LONG, "Zoo name is too long" },
        { "name with a bad character", t => t.Profile.setZooName("Zoo€"), ZOO_NAME_BAD_SYMBOLS, "Zoo name can not contain bad symbols" },
        { "setting the current level", t => t.UserTools.setLevel(5), LEVEL_UP_DID_NOT_HAPPEN, "This level not exist" },
        { "setting the last level", t => t.UserTools.setLevel(10), LEVEL_UP_DID_NOT_HAPPEN, "This level not exist" },
        { "buying an unknown product", t => t.Buy("moon"), WRONG_GAMEDATA, "such purchase (moon) does not exist" },
        { "buying a product that is no currency", t => t.Buy("hat"), 0, "not supported type of purchase" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<ProfileTests, SessionHandlerResult> command, int code, string message) =>
        zoo.AssertRefuses(_ => command(this), code, message);

    [Fact]
    public void Only_admins_can_use_the_shortcuts()
    {
        UserInfo.setUserGroup(31);
        Func<SessionHandlerResult>[] commands =
            [() => UserTools.gainExperience(1), () => UserTools.addCurrencyAmount(1, 0), () => UserTools.setLevel(7),
                () => UserTools.skipTime(1)];
        foreach (var command in commands)
            zoo.AssertRefuses(_ => command(), NOT_ENOUGHT_ACCESS_RIGHT, "Your player group can't do it");

        UserInfo.setUserGroup(UserTools.ADMIN_USER);
        Assert.All(commands, command => zoo.AssertSucceeds(command()));
        Assert.Equal((7, 1001, TestZoo.Now + 1),
            (zoo.State.getPublicState().getPlayerLevelExp().getCurrentLevel(), zoo[CurrencyType.COINS], UserTools.getCurrentTimestamp()));
    }

    [Fact]
    public void The_zoo_name_and_the_avatar_are_public()
    {
        const string LongestName = "Zoo_de 1234567";
        zoo.AssertSucceeds(Profile.setZooName(LongestName));
        zoo.AssertSucceeds(Profile.setAvatar("cat"));
        var profile = zoo.State.getPublicState().getPlayerProfile();
        Assert.Equal((LongestName, "cat"), (profile.getZooName(), profile.getPlayerAvatar()));
    }

    [Theory]
    [InlineData("DE", 0, true, false)]
    [InlineData("DE", 15, true, false)]
    [InlineData("DE", 16, false, true)]
    [InlineData("FR", 12, true, true)]
    [InlineData("FR", 13, false, true)]
    public void Data_collection_depends_on_country_and_age(string country, int age, bool child, bool analytics)
    {
        UserInfo.setCountry(country).setAge(age);
        var privacy = new Privacy(zoo.Data, zoo.State);
        Assert.Equal((child, analytics, country == "DE", false),
            (privacy.isChild(), privacy.isAnalyticsEnabled(), privacy.isGDPR(), privacy.isTrackerEnabled()));
    }

    [Fact]
    public void A_purchase_is_credited_reported_and_recorded()
    {
        Assert.Equal([1], TestZoo.CollectEvents("getCurrency", "purchased", () => zoo.AssertSucceeds(Buy("sack"))));
        Assert.Equal([7f], TestZoo.CollectEvents("payment", "payment_price", () => zoo.AssertSucceeds(Buy("sack"))));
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
    public void The_tutorial_stores_all_choices_before_the_first_invalid_one(int y, int age, string name, int code,
        string message, int storedAge)
    {
        var tuning = new InitialZooTuningGameData().setBPosX(3).setBPosY(y).setAngle(1).setAge(age).setZooName(name).setCountry("DE");
        var result = new Tutorial(zoo.Data, zoo.State).finish(tuning);
        Assert.Equal((message == "", code, message), (result.getState(), result.getErrorCode(), result.getErrorMessage()));
        Assert.Equal((y < 0 ? 0 : 3, storedAge), (zoo.State.getPublicState().getBuildings()[0].getPosX(), UserInfo.getAge()));
        Assert.Equal(message == "" ? ("Zoo", "DE") : ("", ""),
            (zoo.State.getPublicState().getPlayerProfile().getZooName(), UserInfo.getCountry()));
    }

    SessionHandlerResult Buy(string product) => new Purchase(zoo.Data, zoo.State).purchase(product, "tx");
}
