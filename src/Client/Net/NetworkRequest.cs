using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Net;

/// <summary>A kind of request that the server knows. It contains no data: that is in the record that is sent with it.</summary>
/// <param name="Route">The path of its URL, beginning with a slash.</param>
/// <param name="Command">Its number in TCP messages; −1 if it has none.</param>
public sealed record NetworkRequest(string Route, short Command)
{
    // Player actions: features in alphabetical order, and for each action its number in TCP messages (−1 if it has none). The number of an
    // action never changes; the next free one is 375.
    static readonly (string Feature, (string Action, short Command)[] Actions)[] gameplayActions =
    [
        ("achievements", [("completeAchievement", -1)]),
        ("animalfarm", [("speedUpFeedFarmAnimals", 257), ("buyFarmAnimal", 258), ("feedFarmAnimals", 259), ("finishFeedFarmAnimals", 260),
            ("completeFarmTutorial", 373)]),
        ("animator", [("cancelLocalDeal", 316), ("cancelVisitorDeal", 317), ("acceptLocalDeal", 318), ("acceptVisitorDeal", 319),
            ("requestNewLocalDeal", 320), ("completeLocalDealTutorial", 321)]),
        ("barn", [("upgradeBarn", 255), ("sellItem", 256), ("buyItems", 297)]),
        ("breedingcenter", [("buyBreedingSlot", 261), ("finishBreeding", 262), ("wantBreeding", 263), ("speedUpBreeding", 264)]),
        ("buildings", [("buyBuilding", 265), ("finishBuilding", 266), ("moveBuilding", 267), ("speedUpBuilding", 268)]),
        ("daily", [("collectDailyBonus", 331)]),
        ("decorations", [("sellDecoration", 269), ("storeDecoration", 270), ("placeStoredDecoration", 271)]),
        ("expansion", [("speedUpExpansion", 272), ("unlockExpansion", 273), ("finishExpansion", 274)]),
        ("extras", [("rateGame", 324), ("completeHint", 325), ("enableNotification", 326), ("disableNotification", 327),
            ("notifyLater", 328), ("neighborEvent", 333)]),
        ("farmorder", [("sendOrder", 285), ("removeOrder", 286), ("speedUpSearchOrder", 287)]),
        ("fertilizer", [("collectFertilizer", 334), ("upgradeFertilizer", 335), ("completeFertilizerTutorial", 336)]),
        ("field", [("sowField", 275), ("harvestField", 276), ("speedUpHarvest", 277)]),
        ("habitat", [("buyZooAnimal", 278), ("animalCare", 314)]),
        ("levelup", [("collectLevelUpReward", 311)]),
        ("marketplace", [("buyMarketplaceSlot", 337), ("refreshItems", 338), ("buyMarketplaceItem", 339),
            ("completeMarketplaceTutorial", 340), ("getMarketplaceIndexesList", 341), ("speedupRefreshItems", 374)]),
        ("milestone", [("collectMilestoneReward", 329), ("completeMilestoneTutorial", 330)]),
        ("production", [("buyProductionSlot", 279), ("wantProduction", 280), ("speedUpProduction", 281), ("finishProduction", 282)]),
        ("profile", [("setZooName", 292), ("setAvatarIcon", 293)]),
        ("quests", [("completeMainQuest", 312), ("completeExtraQuest", 313)]),
        ("rescuecenter", [("buyHelicopter", 288), ("getRewards", 289), ("putItemToBox", 290), ("speedUpHelicopter", 291),
            ("requestHelp", 299), ("helpFriend", 300), ("getHelicopterStatus", 306), ("sendHelicopter", 307),
            ("speedUpHelicopterAd", 332)]),
        ("road", [("buildRoad", 283), ("removeRoad", 284)]),
        ("settings", [("setLanguage", 303), ("setSoundVolume", 304), ("setMusicVolume", 305)]),
        ("usertools", [("gainExperience", 308), ("addCurrencyAmount", 309), ("setLevel", 310), ("skipTime", 315)]),
        ("verorozo", [("collectSource", 343), ("getMergeItemsList", 344), ("getMergeTasks", 345), ("addItemToBoard", 346),
            ("putItemToStorage", 347), ("removeItemFromStorage", 348), ("buyStorageSlot", 349), ("buyStorageDoubleSlot", 350),
            ("addEnergy", 351), ("moveItem", 352), ("collectCurrency", 353), ("sellMergeItem", 354), ("mergeItems", 355),
            ("rechargeableProduceItem", 356), ("disposableProduceItem", 357), ("leftoverProduceItem", 358), ("selfProduceItem", 359),
            ("speedupProducer", 360), ("rechargeProducer", 361), ("completeTask", 362), ("skipBuyTask", 363), ("skipAdTask", 364),
            ("initTutorial", 365), ("completeTutorial", 366), ("getNextMergeTasks", 367)]),
        ("walls", [("buildWall", 322), ("removeWall", 323)]),
        ("zoomergestore", [("buyEnergy", 368), ("buyEnergyAd", 369), ("buyItem", 370), ("refreshStore", 371),
            ("speedupRefreshStore", 372)]),
    ];

    /// <summary>All other requests between the game and a server, without the slash before their route.</summary>
    static readonly (string Route, short Command)[] otherRoutes =
    [
        ("Auth/Signup", 1), ("Auth/GetSessionServer", 2), ("Session/Start", 3), ("Session/Stop", 4), ("Session/GameData", 5),
        ("Session/KeepAlive", 6), ("Session/PlayerState", 7), ("Social/ViewZoo", 8), ("Session/GetNewUsers", 9),
        ("Social/AddFriend", 10), ("Social/ConfirmFriendship", 11), ("Social/RemoveFriendship", 12), ("Tutorial/Finish", 13),
        ("Client/RpcCall", 14), ("Client/Disconnected", 15), ("Social/RejectFriendship", 16), ("Social/CancelRequest", 17),
        ("Internal/Ping", 18), ("User/AllowConnection", 139), ("User/ForceCloseSession", 141), ("User/GetUserId", 146),
        ("Internal/installPlugin", 147), ("Internal/reloadGameData", 150), ("User/SendRpcNotification", 152),
        ("Rpc/RequestUpcoming", 153), ("Rpc/Execute", 154), ("Internal/lostConnection", 155), ("Internal/graceShutdown", 159),
        ("Internal/getServerInfo", 164), ("Internal/closeSessions", 165), ("Internal/closeAllSessions", 166),
        ("PublicProfile/GetProfiles", 298), ("Social/RescueHelpInfo", 301), ("Social/FriendsSuggestions", 302),
        ("Social/correctFriendsList", 342), ("Session/Reconnect", -1),
    ];

    // Requests between servers. The game never sends them, but their names may appear in its log.
    static readonly (string Feature, (string Action, short Command)[] Actions)[] serverToServerActions =
    [
        ("User", [("GetData", 128), ("SetData", 129), ("InsertData", 130), ("Check", 131), ("InitData", 137), ("HasSession", 138),
            ("GoOffline", 140), ("InsertObject", 145), ("SendRpcNotifications", 151), ("Login", 167)]),
        ("Game", [("getData", 132), ("getState", 133)]),
        ("Server", [("RegSessionServer", 134), ("RegAuthServer", 135), ("Inactivate", 136), ("RegDatabase", 156)]),
        ("Sessions", [("Update", 142)]),
        ("Internal", [("Reconnect", 143), ("UpdateAuthServers", 144), ("FindObject", 148), ("UpdatePlayerState", 149),
            ("UpdateConfig", 157), ("Config", 158), ("InactivateSession", 160), ("ToSession", 163), ("UpdateDynamicConfig", 168),
            ("DynamicConfig", 169)]),
        ("Sync", [("Start", 161), ("End", 162)]),
        ("OrderAnalytics", [("NewOrder", 500), ("CancelOrder", 501), ("CompleteOrder", 502)]),
        ("RescueAnalytics", [("NewHeli", 503), ("CompleteHeli", 504)]),
        ("ExpansionAnalytics", [("UnlockExpansion", 505)]),
        ("BarnAnalytics", [("UpgradeBarn", 506)]),
        ("AnimalAnalytics", [("BuyAnimal", 507)]),
        ("HabitatAnalytics", [("StartHabitat", 508), ("FinishHabitat", 509)]),
        ("CommunityAnalytics", [("StartCommunity", 510), ("FinishCommunity", 511)]),
    ];

    /// <summary>All requests between the game and a server. Those between servers are left out.</summary>
    public static readonly IReadOnlyList<NetworkRequest> All =
    [
        .. from row in gameplayActions from action in row.Actions
           select new NetworkRequest($"/session/gameplay/{row.Feature}/{action.Action}", action.Command),
        .. otherRoutes.Select(row => new NetworkRequest("/" + row.Route, row.Command)),
    ];

    /// <summary>The requests by the class name of the record that they send.</summary>
    static readonly Dictionary<string, NetworkRequest> requestsByRecordName = All.ToDictionary(request => request.RecordName);

    /// <summary>The routes by command number, including those between servers.</summary>
    static readonly Dictionary<short, string> routesByCommand = All.Where(request => request.Command > 0)
        .Select(request => (request.Command, request.Route))
        .Concat(from row in serverToServerActions from action in row.Actions select (action.Command, $"/{row.Feature}/{action.Action}"))
        .ToDictionary(row => row.Item1, row => row.Item2);

    /// <summary>The route of a command number, for the log. An unknown number gets a text that says so.</summary>
    public static string GetRoute(short command) =>
        command == -1 ? "/Session/Reconnect" : routesByCommand.GetValueOrDefault(command) ?? $"Unknown command {command}";

    /// <summary>True for player actions, whose record is named after the action alone.</summary>
    bool IsGameplay => Route.StartsWith("/session/gameplay/", StringComparison.Ordinal);

    /// <summary>The class name of the record that is sent, such as "SowFieldRequestDto".</summary>
    public string RecordName => (IsGameplay && Route[(Route.LastIndexOf('/') + 1)..] is var action
        ? char.ToUpperInvariant(action[0]) + action[1..] : Route.Replace("/", "")) + "RequestDto";

    /// <summary>
    /// The type of the answer: <see cref="SuccessDto"/> if the request has none of its own. An answer of another type is refused.
    /// </summary>
    public RecordType AnswerType =>
        Registry.Find($"com.bcv.qx.entity.Dto.{AnswerName}") ?? Registry.Find($"com.bcv.sdk.dto.generated.{AnswerName}") ?? SuccessDto.Kind;

    /// <summary>The class name that an answer of this request's own would have. The class need not exist.</summary>
    string AnswerName => RecordName.Replace("RequestDto", "ResponseDto");

    /// <summary>
    /// The request that sends this record. A batch of player actions is sent with the same request as a single one. Throws if no request
    /// sends such a record.
    /// </summary>
    public static NetworkRequest ForRecord(IRecord record) =>
        requestsByRecordName[record.GetType() is { IsGenericType: true } batch ? batch.GenericTypeArguments[0].Name
            : record.GetType().Name];
}
