using Brindlecove.UI;
using Tools.Data.Generation;

namespace Tools.Data.Checks;

/// <summary>The terms of all texts that the game looks up, except captions of screens: those are found in the source code.</summary>
static class Terms
{
    /// <summary>The parameters that the game fills in. A text contains them as {[ZOO_NAME]}.</summary>
    public static readonly string[] Parameters =
    [
        "REQUIRED_LEVEL", "PLAYER_LEVEL", "ITEMS_AMOUNT", "FRIEND_NAME", "MONEY_AMOUNT", "LETTERS_AMOUNT", "STORE_NAME",
        "ID", "FROM", "TO", "ZOO_NAME", "FILE", "FOLDER", "REASON",
    ];

    /// <summary>The characters who give orders, as the terms of their phrases name them.</summary>
    static readonly string[] customers = ["OldLady", "BlondeGirl", "Footballer", "BeardMan", "GeekGirl", "BusinessMan"];

    /// <summary>The merge task of the tutorial, which no table contains.</summary>
    const string TutorialTask = "r1";

    /// <summary>
    /// The steps at which the guide says something, by tutorial phase. At all other steps the guide is silent, as the player is busy or
    /// would have no time to read.
    /// </summary>
    static readonly (string Phase, int[] Steps)[] guideSteps =
    [
        ("MainMenu_Authorization", [1]), ("MainMenu_Building", [2, 3, 4, 6, 7]), ("BuildPanel", [1, 2]), ("EditMode", [1]),
        ("MainMenu_SowField", [2, 5, 6]), ("MainMenu_HarvestField", [1, 4, 7]),
        ("MainMenu_RescueCenter", [1, 2, 3]), ("TutorialRescueCenter", [2, 4, 6, 7, 8, 9, 11]),
        ("MainMenu_Habitat", [2, 4]), ("Habitat", [2, 3, 4, 6, 7]), ("MainMenu_Bakery", [2, 3]), ("Bakery", [1, 4, 6]),
        ("MainMenu_OrderCenter", [2, 4]), ("OrderCenter", [1, 3]),
        ("MainMenu_VerOrozo", [3, 5]), ("VerOrozo", [1, 3, 10, 12, 13, 14, 15]), ("MainMenu_Tasks", [1, 2, 3]),
        ("MainMenu_Farm", [1, 2]), ("MainMenu_Fertilizer", [2, 3]), ("MainMenu_LocalAnimator", [2, 3, 4]), ("LocalAnimator", [1, 2, 3]),
        ("MainMenu_VisitorAnimator", [2]), ("MainMenu_Milestone", [1, 2, 3]), ("MainMenu_Marketplace", [2, 3, 4, 5, 6]),
        ("Ingame_MainMenu_VerOrozo", [1]), ("Ingame_VerOrozo", [6, 7, 9, 10, 11, 12]),
    ];

    /// <summary>Terms that have no family before a slash.</summary>
    static readonly string[] termsWithoutFamily =
    [
        "Free", "Buy", "Get animal", "Success", "Not enough Animal Cards",
        "English letters allowed only", "Invalid Zoo Name",
        "Enter minimum {[LETTERS_AMOUNT]} letters in your Zoo name", "Enter maximum {[LETTERS_AMOUNT]} letters in your Zoo name",
        "You have succesfully bought {[MONEY_AMOUNT]} coins.", "You have succesfully bought {[MONEY_AMOUNT]} cash.",
        "sec", "min", "h", "d",
    ];

    /// <summary>Terms that do not depend on the game's data: "AnimalCare/Food" and so on.</summary>
    static readonly (string Family, string[] Names)[] fixedTerms =
    [
        ("AnimalCare", ["CareInfo", "Description", "NotEnoughInventory", "Food", "Water", "Medicine", "Clean"]),
        ("Animator", ["Reach_level"]),
        ("Barn", ["Upgrade"]),
        ("BuildingsDescriptions",
        [
            "Farm Description", "Production Description", "Decoration Description", "Habitat Description", "Buildings Description",
            "Marketplace Description", "Orders Description", "Field Description", "Fertilizer Description",
        ]),
        ("BuildingsTabs",
            ["Builds_Zoo_Animals", "BuildsBuildings", "BuildsFactories", "BuildsFarming", "BuildsAdministrations", "BuildsDecorating"]),
        ("Data",
        [
            "Link Data", "Restore Data",
            .. from cloud in new[] { "Google Play", "iCloud" }
               from action in new[] { "Link data to", "Link child data to", "Restore data to", "Restore child data to", "Connect data to",
                   "Data connected to" }
               select $"{action} {cloud}",
        ]),
        ("Format", ["Number", "Time", "Hour", "Percent", "Dollars"]),
        ("Merge",
        [
            "BlockedItemInfo", "Buy confirmation", "Buy item", "CareInventoryFull", "ItemInfo", "ItemNotFound", "MaxLevelItem",
            "MergeBoardFull", "MergeOrSell", "Refresh confirmation", "Refresh store", "SelectToInform", "StorageFull", "WaitForAd",
            "Watch the video",
        ]),
        ("Misc",
        [
            "Any available post app find.", "Network Error Header", "Session closed", "Technical Error Header",
            "Technical error", "Technical info", "Technical warning", "Watch the video", "can not connect", "connect from other device",
            "lost connection",
        ]),
        ("Need_More_Money",
        [
            "Not enough coins", "Not enough banknotes", "Not enough tokens", "Not enough energy", "You can get coins",
            "You can get banknotes", "Do you want add tokens?", "Do you want add energy?",
        ]),
        ("NotEnoughPanel",
        [
            "DefaultTitle", "DefaultInfo", "DefaultButton", "BuildingInfo", "GrowingInfo", "InProgressInfo", "QueueFullInfo", "SeveralInfo",
            "MaterialsTitle", "MaterialsInfo", "CardsInfo",
        ]),
        ("Production", ["Production full", "Production full, buy new slot"]),
        ("Settings", ["Language", "LanguageGlobal"]),
        ("Social",
        [
            "Accept", "Invite", "Already friends", "Avatar level completed", "Avatar required level", "Impossible Request",
            "Max Friend Request Sent", "Max Friends Reached", "Request Alredy Sent", "Request Sent", "User Not Found",
            "User Perform Action To You", "User Reached Max Inbound Requests",
        ]),
        ("Tutorials", ["How to sow fields", "How to harvest fields", "How to feed cows", "How to collect milk"]),
        ("UpgradePanel",
        [
            "BarnTitle", "BarnInfo", "BarnCropInfo", "BarnFarmInfo", "BarnProductionInfo", "BuildingInfo", "BuildingButton",
            "FertilizerInfo",
            .. from word in new[] { "Fertilizer", "Hour", "Minute" } from ending in Language.PluralEndings select word + ending,
        ]),
    ];

    /// <summary>The possible ends of captions that code composes, by how these captions begin.</summary>
    public static IReadOnlyDictionary<string, string[]> GetCaptionEndings(AllGameData data) => new Dictionary<string, string[]>
    {
        ["UI/Edit_Mode/"] = ["cancel", "hideall", "rotate", "sell", "store", "erase", "accept"],
        ["UI/Main_Menu/"] = ["Tasks", "Friends", "Workshop", "Rescue", "Orders"],
        ["UI/Player_View_Menu/"] = ["Friends", "Waiting"],
        ["UI/Rate_Us_Menu/"] = ["Question", "Like", "Dislike", "Liked", "Disliked", "Rate", "Write"],
        ["UI/Social_Menu/"] = ["Profile", "Requests", "HelpWanted", "Friends", "Find", "RecentHelp", "Help", "Visit"],
        ["UI/Social_Menu/No"] = ["Requests", "HelpWanted", "Friends", "Find", "RecentHelp"],
        ["UI/Tiles/"] = GetTileNames(data),
    };

    /// <summary>The names of all roads and walls that players can build. Other roads have an id below 0.</summary>
    static string[] GetTileNames(AllGameData data) =>
    [
        .. data.getRoad().Select(road => road.getId()).Where(id => id >= 0).Select(id => $"Road{id}"),
        .. data.getWalls().Select(wall => $"Wall{wall.getId()}"),
    ];

    /// <summary>All terms: those that follow from the game's data, and those that are fixed.</summary>
    public static IEnumerable<string> GetAll(AllGameData data, AlgorithmVariant tuning) =>
        GetFamilies(data, tuning).Concat(fixedTerms).SelectMany(f =>
            f.Names.Select(name => $"{f.Family}/{name}")).Concat(termsWithoutFamily);

    /// <summary>The terms that follow from the game's data, such as "Quests/" with the id of each quest.</summary>
    static IEnumerable<(string Family, string[] Names)> GetFamilies(AllGameData data, AlgorithmVariant tuning)
    {
        var items = GetViewIds(ItemsGameDataUtils.Table);
        string[] animals = [.. data.getAnimals().OfType<ZooAnimalGameData>().Select(a => a.getId())];
        string[] notificationTypes = [.. data.getNotifications().Select(n => n.getNotificationType())];
        return
        [
            ("GameItems", items),
            ("GameItemsDescriptions", items),
            ("Buildings", [.. GetViewIds(BuildingsGameDataUtils.Table), "Road", "Wall"]),
            ("AnimalNames", animals),
            ("AnimalsDescriptions", animals),
            ("TasksAnimalDescriptions", [.. data.getMainQuests().OfType<GetAnimalMainQuestGameData>().Select(q => q.getAnimalId())]),
            ("Quests", [.. data.getMainQuests().Select(q => q.getId())]),
            ("Openings", [.. data.getMainQuests().OfType<FinishBuildingMainQuestGameData>().Select(q => q.getId())]),
            ("AnimalName", [.. Enum.GetValues<PlayerValueType>().Select(t => t.AnimalNameId()).Where(id => id != "")]),
            ("OrderPhrases", [.. from customer in customers from phrase in Enumerable.Range(1, 5) select $"{customer}_{phrase}"]),
            ("Misc", [.. data.getMilestones().Select((_, rank) => PlayerValueTypeExtensions.GetMilestoneId(rank))]),
            ("Settings",
                [.. notificationTypes,
                    .. notificationTypes.Skip(1).SelectMany(type => new[] { $"{type}Notification", $"{type}RequestNotification" })]),
            ("Merge", [.. MergeItemsGameDataUtils.Families.Select(f => f.Family)]),
            ("MergeTasks",
                [.. tuning.getMergeTaskQueues().SelectMany(q => q.getMergeTasksByLevel()).SelectMany(l => l.getMergeTasksByCharacter())
                    .SelectMany(c => c.getMergeTasks()).Select(t => t.getId()).Distinct(), TutorialTask]),
            ("UI/Tiles", GetTileNames(data)),
            ("Tutorials", [.. guideSteps.SelectMany(phase => phase.Steps.Select(step => $"{phase.Phase}_{step}"))]),
        ];
    }

    /// <summary>The views in a table, each once.</summary>
    static string[] GetViewIds(DataTable table) => [.. table.Items.Select(i => i.viewId).Distinct()];
}
