namespace Client;

/// <summary>Over somebody else's zoo: whose it is, and the way home.</summary>
static class PlayerViewMenu
{
    public static readonly Template Template = new("Player_View_Menu", screen =>
    {
        screen.Add<Panel>();
        var zoo = AppModel.PlayerState.getPublicState();
        GoesHome(screen.Place(zoo.getPlayerProfile().getZooName(), Dye.Green));
        screen.GetDown<Label>()!.Markup = false;
        screen.Corner(0, 1).Level(zoo.getPlayerLevelExp().getCurrentLevel(), 44, Build.Line - 8, 92);
        GoesHome(screen.Corner(1, 0).Medal(Studio.Picture("Zoo_Gate", from: new(0.3f, 0.2f, -1)), "UI/Player_View_Menu/Home", -60, 60, 120, Dye.Green));
    });

    static void GoesHome(Button button) => button.Clicks.Add(() => AppMain.Instance!.BackHome());
}
