namespace Client.Tests.Notifications;

/// <summary>Which notifications the player gets while away, and when. All timers that the zoo had are removed first.</summary>
public class NotificationTests : GameplayTest
{
    const long Minute = 60_000;

    protected override string StartingZoo => "level22";

    sealed class FakeNotifications : INotifications
    {
        public List<(DateTime Time, string Text)> Shown { get; } = [];

        public void Show(Notification notification) => Shown.Add((new(Clock.LocalTicks), notification.Text));
    }

    readonly FakeNotifications notifications = new();

    public NotificationTests()
    {
        CollectPendingRewards();
        foreach (var building in PublicSave.getBuildings())
        {
            building.setTimer(0);
            if (building is ProductionPlayerState shop) shop.setProductionItems([]);
            if (building is FieldPlayerState field) field.setCurrentCrop("").setGrowTimer(0);
            if (building is FertilizerBuildingPlayerState factory) factory.setCollectingTimestamp(0);
        }
        foreach (var animal in PublicSave.getFarmAnimals()) animal.setTimer(0);
        foreach (var helicopter in PublicSave.getRescueCenter().getHelicopters()) helicopter!.setTimer(0);
        PlatformServices.Notifications = notifications;
        foreach (var kind in Enum.GetNames<NotificationEnum>()) GameRules.Extras.enableNotification(kind);
    }

    static long Now => AppModel.GetTimestamp();

    static T GetBuilding<T>(int index = 0) where T : BuildObjectPlayerState => PublicSave.getBuildings().OfType<T>().ElementAt(index);

    /// <summary>Plants a crop that is ripe after this time.</summary>
    static void StartCrop(int minutes, int field = 0) =>
        GetBuilding<FieldPlayerState>(field).setCurrentCrop("orange").setGrowTimer(Now + (minutes - 45) * Minute);

    /// <param name="recipeMinutes">How long the product takes: below 30 it is a pizza, else a cake.</param>
    /// <param name="minutes">When it is ready.</param>
    static void StartBaking(int recipeMinutes, int minutes) => GetBuilding<ProductionPlayerState>().setProductionItems(
        [new ProductionItemPlayerState()
            .setItemDataId(recipeMinutes < 30 ? "pizza" : "bread_banana").setTimer(Now + (minutes - recipeMinutes) * Minute)]);

    static void StartFlight(int minutes, int helicopter = 0) =>
        PublicSave.getRescueCenter().getHelicopters()[helicopter]!.setTimeToWait(minutes * Minute).setTimer(Now + minutes * Minute);

    static void FeedCows(int minutes)
    {
        var cows = GetBuilding<AnimalFarmPlayerState>().getAnimals().Select(id => PublicSave.getOneOfFarmAnimals(id)!).ToList();
        var product = ((FarmAnimalGameData)AppModel.GameData.getOneOfAnimals(cows[0].getDataId())!).getCraftedItem();
        ((FinishedGoodGameData)AppModel.GameData.getOneOfItems(product)!).setCraftingTime(minutes * Minute);
        for (var i = 0; i < cows.Count; i++) cows[i].setTimer(Now + i * 1000);
    }

    /// <summary>Begins a construction that takes 40 minutes.</summary>
    static void StartBuilding(bool needsMaterials)
    {
        var site = GetBuilding<HabitatPlayerState>().setTimer(Now);
        var habitat = AppModel.GameData.getOneOfBuildings(site.getDataId())!.setBuildTime(40 * Minute);
        habitat.getRequiredMaterials().setRequiredItems(needsMaterials ? [new RequiredItemGameData().setItemId("rope").setAmount(1)] : []);
    }

    static void Disable(NotificationEnum kind) => GameRules.Extras.disableNotification($"{kind}", 0);

    /// <summary>The hour at which the player leaves, what was started before, and the notifications of the next 15 hours.</summary>
    public static TheoryData<string, double, Action, string> Scenarios => new()
    {
        { "nothing",                        12,    () => { },                                               "" },
        { "a crop",                         12,    () => StartCrop(40),                                     "Harvest 12:40" },
        { "a pizza is done too soon",       12,    () => StartBaking(25, 25),                               "" },
        { "a cake takes long enough",       12,    () => StartBaking(45, 45),                               "Production 12:45" },
        { "a recipe that waits for others", 12,
            () => { StartBaking(45, 45); GetBuilding<ProductionPlayerState>().getProductionItems()[0].setTimer(0); },
            "" },
        { "switched off",                   12,    () => { StartCrop(40); Disable(NotificationEnum.Harvest); },"" },
        { "shortly before night",           22,    () => StartCrop(40),                                     "Harvest 22:40" },
        { "exactly at 23:00",               22.5,  () => StartCrop(30),                                     "Harvest morning" },
        { "before dawn",                    4.5,   () => StartCrop(30),                                     "Harvest morning" },
        { "six fields sown together",       12,    () => { for (var i = 0; i < 6; i++) StartCrop(40, i); }, "Harvest 12:40" },
        { "what matters more goes first",   12,    () => { StartCrop(40); StartFlight(60); },
            "AnimalRescueCenter 13:00, Harvest 13:10" },
        { "what matters less comes later",  12,    () => { StartFlight(60); StartCrop(43); FeedCows(30); },
            "AnimalRescueCenter 13:00, Farms 13:10, Harvest 13:20" },
        { "a new building",                 12,    () => StartBuilding(needsMaterials: false),              "Buildings 12:40" },
        { "a building without materials",   12,    () => StartBuilding(needsMaterials: true),               "materials 12:40" },
        { "two flights",                    12,    () => { StartFlight(60); StartFlight(120, 1); },
            "AnimalRescueCenter 13:00, AnimalRescueCenter 14:10" },
    };

    [Theory, MemberData(nameof(Scenarios))]
    public void Notifications_come_one_by_one_and_never_at_night(string _, double hour, Action prepare, string expected)
    {
        TestClock.LocalTicks = new DateTime(2026, 5, 4).AddHours(hour).Ticks;
        prepare();
        AppModel.ChangeCount++;
        Host.Step();
        Host.SetPaused(true);
        for (var i = 0; i < 15 * 60 * 6; i++) Host.Step(10);
        Assert.Equal(expected,
            string.Join(", ", notifications.Shown.Select(notification => $"{GetKind(notification.Text)} {TimeOf(notification.Time)}")));

        static string GetKind(string text) => text == Texts.Get("UpgradePanel/BuildingInfo") ? "materials" : $"{KindOf(text)}";

        static string TimeOf(DateTime time) => time is { Hour: 9, Minute: > 0 } ? "morning" : $"{time:HH:mm}";
    }

    static NotificationEnum KindOf(string text) =>
        Enum.GetValues<NotificationEnum>().First(kind => Texts.Get($"Settings/{kind}Notification") == text);

    /// <summary>The player's actions before a notification is due.</summary>
    public static TheoryData<string, Action> Interruptions => new()
    {
        { "speeds it up",         () => GetBuilding<FieldPlayerState>().setGrowTimer(Now - 46 * Minute) },
        { "harvests it",          () => GetBuilding<FieldPlayerState>().setCurrentCrop("").setGrowTimer(0) },
        { "switches these off",   () => Disable(NotificationEnum.Harvest) },
        { "enters a tutorial",    () => AppModel.EnterTutorialZoo(AppModel.GameData, AppModel.mainPlayerState) },
    };

    [Theory, MemberData(nameof(Interruptions))]
    public void Outdated_notifications_are_cancelled(string _, Action interrupt)
    {
        StartCrop(40);
        AppModel.ChangeCount++;
        Wait(1);
        interrupt();
        AppModel.ChangeCount++;
        Wait(1);
        Host.SetPaused(true);
        for (var i = 0; i < 360; i++) Host.Step(10);
        Assert.Empty(notifications.Shown);
    }

    [Fact]
    public void Visiting_a_friend_changes_no_notification()
    {
        StartCrop(40);
        AppModel.ChangeCount++;
        Wait(1);
        ZooVisits.ViewUser("1D");
        Wait(3);
        AppModel.PlayerState.getPublicState().setTimeDelta(5 * 60 * Minute);
        AppModel.ChangeCount++;
        for (var i = 0; i < 240; i++) Host.Step(10);
        Assert.Equal([NotificationEnum.Harvest], notifications.Shown.Select(notification => KindOf(notification.Text)));
    }

    /// <summary>How often the player is asked for permission, and what follows from the answer.</summary>
    [Theory]
    [InlineData("UI/Notifications/Ok", "AnimalRescueCenter")]
    [InlineData("UI/Notifications/Later", "")]
    [InlineData("", "")]
    public void The_first_long_timer_asks_once_for_permission(string answer, string expected)
    {
        AppModel.mainPlayerState.getPrivateState().setNotifications([]);
        SendHelicopter(0, minutes: 15);
        Assert.False(IsRequestOpen);
        SendHelicopter(0, minutes: 60);
        Assert.True(IsRequestOpen);
        if (answer == "") Player.PressKeys(Key.Escape);
        else Assert.True(Hand.Press(answer));
        Hand.Wait(1);
        SendHelicopter(1, minutes: 300);
        Assert.False(IsRequestOpen);
        Host.SetPaused(true);
        for (var i = 0; i < 700; i++) Host.Step(10);
        Assert.Equal(expected, string.Join(", ", notifications.Shown.Select(notification => KindOf(notification.Text))));

        // The game has restarted by now, and must remember the answer.
        Host.SetPaused(false);
        Wait(5, 0.05f);
        SendHelicopter(1, minutes: 300);
        Assert.False(IsRequestOpen);
    }

    /// <summary>Only the first call for help leads to the question, also when the player has declined long ago.</summary>
    [Fact]
    public void The_player_is_asked_only_once_about_the_help_of_friends()
    {
        const long Year = 365 * 24 * 60 * Minute;
        foreach (var isFirstTime in (bool[])[true, false])
        {
            AppModel.mainPlayerState.getPrivateState().setNotifications(isFirstTime
                ? [] : [new NotificationPlayerState().setNotificationType("FriendHelp").setTimestamp(Clock.UtcMs - Year)]);
            EventUtils.Send(new FriendHelpEventMessage(0));
            Hand.Wait(2);
            Assert.Equal(isFirstTime, IsRequestOpen);
            Restart();
            PlatformServices.Notifications = notifications;
            Hand.Wait(1);
        }
    }

    [Fact]
    public void Notification_settings_are_kept_only_by_ok()
    {
        AppModel.mainPlayerState.getPrivateState().setNotifications([]);
        foreach (var (kind, answer, enabledCount) in ((string, string, int)[])[("All", "", 0), ("Farms", "UI/Settings/Ok", 1),
            ("All", "UI/Settings/Ok", 8)])
        {
            FabricUIController.OpenWindow(SettingsScreen.NotificationsTemplate);
            Hand.Wait(1);
            Assert.True(Hand.Press($"Settings/{kind}"));
            if (answer == "") Player.PressKeys(Key.Escape);
            else Assert.True(Hand.Press(answer));
            Hand.Wait(1);
            Assert.Equal(enabledCount,
                AppModel.mainPlayerState.getPrivateState().getNotifications().Count(notification => notification.getEnabled()));
        }
    }

    [Fact]
    public void Skipped_time_and_a_new_language_update_a_planned_notification()
    {
        StartCrop(40);
        AppModel.ChangeCount++;
        Wait(1);
        Cheat.All.First(cheat => cheat.Name == "minutes").Apply(30);
        Texts.Language = Languages.Selectable.Last();
        Wait(1);
        for (var i = 0; i < 70; i++) Host.Step(10);
        Assert.Equal([Texts.Get("Settings/HarvestNotification")], notifications.Shown.Select(notification => notification.Text));
    }

    static bool IsRequestOpen => FabricUIController.IsSceneLoaded(GameScenes.Notifications);

    void SendHelicopter(int helicopter, int minutes)
    {
        StartFlight(minutes, helicopter);
        AppModel.ChangeCount++;
        EventUtils.Send(new RescueStartedEventMessage(helicopter));
        Hand.Wait(2);
    }
}
