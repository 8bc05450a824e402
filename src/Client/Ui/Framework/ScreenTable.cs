namespace Client;

/// <summary>Menus lie over the zoo and stay. Places take the zoo's menu away until one leaves them. Popups open over anything.</summary>
public enum ScreenKind { Menu, Place, Popup }

public sealed record ScreenRow(GameScenes Scene, Template Template, ScreenKind Kind = ScreenKind.Place);

/// <summary>All screens that stand.</summary>
public static class ScreenTable
{
    static readonly ScreenRow[] rows =
    [
        new(GameScenes.Main_Menu, MainMenu.Template, ScreenKind.Menu),
        new(GameScenes.Main_Menu_Header, Header.Template, ScreenKind.Menu),
        .. ShopKind.All.Select(shop => new ScreenRow(shop.Scene, ShopScreen.TemplateOf(shop))),
        new(GameScenes.Edit_Mode, EditMode.Template, ScreenKind.Menu),
        new(GameScenes.Edit_Mode_Roads, DrawTray.Template, ScreenKind.Menu), new(GameScenes.Edit_Mode_Walls, DrawTray.Template, ScreenKind.Menu),
        new(GameScenes.Settings, SettingsScreen.Template, ScreenKind.Popup), new(GameScenes.Notifications, SettingsScreen.Notifications, ScreenKind.Popup),
        new(GameScenes.Zoo_Name, ZooName.Template), new(GameScenes.Speed_Up, SpeedUpWindow.Template, ScreenKind.Popup),
        new(GameScenes.Build_Menu, BuildMenu.Template), new(GameScenes.Clear_Ground, ClearGround.Template), new(GameScenes.Visitors_Info, VisitorsInfo.Template, ScreenKind.Popup),
        new(GameScenes.Field_Bar, FieldBar.Template),
        new(GameScenes.Animal_Farm, FarmScreen.Template, ScreenKind.Menu), new(GameScenes.Habitat, HabitatScreen.Template, ScreenKind.Menu),
        new(GameScenes.Barn, BarnScreen.Template), new(GameScenes.Barn_Full, BarnUpgrade.Full, ScreenKind.Popup),
        new(GameScenes.Upgrade_Menu, UpgradeMenu.Template, ScreenKind.Popup), new(GameScenes.Not_Enough_Items, MissingItems.Template, ScreenKind.Popup),
        new(GameScenes.Not_Enough_Money, NoMoney.Template, ScreenKind.Popup), new(GameScenes.In_App, MoneyShop.Template, ScreenKind.Popup),
        new(GameScenes.Order_Center, OrderCenter.Template), new(GameScenes.Animal_Rescue_Center, RescueScreen.Template),
        new(GameScenes.Quests, QuestBoard.Template), new(GameScenes.Milestones_Menu, Milestones.Template, ScreenKind.Popup),
        new(GameScenes.Milestones_Reward_Menu, Milestones.Reward, ScreenKind.Popup), new(GameScenes.Daily_Bonus, DailyBonusScreen.Template, ScreenKind.Popup),
        new(GameScenes.Offline_Mode, OfflineModeScreen.Template, ScreenKind.Popup), new(GameScenes.Level_New, LevelUp.Template, ScreenKind.Popup), new(GameScenes.Lvl_Info, NextLevel.Template, ScreenKind.Popup),
    ];

    public static ScreenRow? Find(GameScenes scene) => Array.Find(rows, row => row.Scene == scene);

    /// <summary>Those that a player could only meet through a gap.</summary>
    public static IEnumerable<GameScenes> Missing => Enum.GetValues<GameScenes>().Where(scene => scene < GameScenes.Last && Find(scene) == null);
}
