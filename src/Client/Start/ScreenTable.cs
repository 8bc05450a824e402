namespace Client;

/// <summary>Menus lie over the zoo and stay. Places take the zoo's menu away until one leaves them. Popups open over anything.</summary>
public enum ScreenKind { Menu, Place, Popup }

public sealed record ScreenRow(GameScenes Scene, Template Template, ScreenKind Kind = ScreenKind.Place);

/// <summary>
/// The screens that open by their number alone. One that is about something has an <c>Open</c> of its own, which says what.
/// </summary>
public static class ScreenTable
{
    static readonly ScreenRow[] rows =
    [
        new(GameScenes.Main_Menu, MainMenu.Template, ScreenKind.Menu),
        new(GameScenes.Main_Menu_Header, Header.Template, ScreenKind.Menu),
        new(GameScenes.Player_View_Menu, PlayerViewMenu.Template, ScreenKind.Menu),
        new(GameScenes.Edit_Mode, EditMode.Template, ScreenKind.Menu),
        new(GameScenes.Edit_Mode_Roads, DrawTray.Template, ScreenKind.Menu),
        new(GameScenes.Edit_Mode_Walls, DrawTray.Template, ScreenKind.Menu),
        new(GameScenes.Settings, SettingsScreen.Template, ScreenKind.Popup),
        new(GameScenes.Notifications, NotificationRequest.Template, ScreenKind.Popup),
        new(GameScenes.Authorization, AgeQuestion.Template),
        new(GameScenes.Zoo_Name, ZooName.Template),
        new(GameScenes.Social_Menu, SocialMenu.Template),
        new(GameScenes.Choose_Avatar, ChooseAvatar.Template, ScreenKind.Popup),
        new(GameScenes.Build_Menu, BuildMenu.Template),
        new(GameScenes.Visitors_Info, VisitorsInfo.Template, ScreenKind.Popup),
        new(GameScenes.Barn, BarnScreen.Template),
        new(GameScenes.Barn_Full, BarnUpgrade.Full, ScreenKind.Popup),
        new(GameScenes.In_App, MoneyShop.Selling(PlayerValueType.CurrenciesCoin), ScreenKind.Popup),
        new(GameScenes.Order_Center, OrderCenter.Template),
        new(GameScenes.Marketplace, MarketStand.Template),
        new(GameScenes.Animator_Menu, Entertainer.Template),
        new(GameScenes.Animal_Rescue_Center, RescueScreen.Template),
        new(GameScenes.Quests, QuestBoard.Template),
        new(GameScenes.Merge_Menu, Workshop.Template),
        new(GameScenes.Milestones_Menu, Milestones.Template, ScreenKind.Popup),
        new(GameScenes.Milestones_Reward_Menu, Milestones.Reward, ScreenKind.Popup),
        new(GameScenes.Rate_Us_Menu, RateUs.Template, ScreenKind.Popup),
        new(GameScenes.Daily_Bonus, DailyBonusScreen.Template, ScreenKind.Popup),
        new(GameScenes.Offline_Mode, OfflineModeScreen.Template, ScreenKind.Popup),
        new(GameScenes.Level_New, LevelUp.Template, ScreenKind.Popup),
        new(GameScenes.Lvl_Info, NextLevel.Template, ScreenKind.Popup),
        new(GameScenes.Debug, DebugScreen.Template, ScreenKind.Popup),
    ];

    public static ScreenRow Of(GameScenes scene) => rows.First(row => row.Scene == scene);
}
