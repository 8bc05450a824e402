namespace Client;

/// <summary>Over somebody else's zoo: whose it is, and the way home.</summary>
static class PlayerViewMenu
{
    const int Face = 132;

    public static readonly Template Template = new("Player_View_Menu", screen =>
    {
        screen.Add<Panel>();
        var zoo = AppModel.PlayerState.getPublicState();
        GoesHome(screen.Place(zoo.getPlayerProfile().getZooName(), Dye.Green));
        screen.GetDown<Label>()!.Markup = false;
        var host = screen.Corner(0, 0).Picture(FaceOf(zoo.getPlayerProfile().getPlayerAvatar()), Face / 2, Face / 2, Face, Face).Node;
        host.Level(zoo.getPlayerLevelExp().getCurrentLevel(), 52, -44, 72);
        if (Relation != "") host.BubbleBeside(right: true, Face / 2 + 24, 10, 300, 76).Text(Relation, 0, 0, 260, 60, 26);
        GoesHome(screen.Corner(1, 0)
            .Medal(Studio.Picture("Zoo_Gate", from: new(0.3f, 0.2f, -1)), "UI/Player_View_Menu/Home", -60, 60, 120, Dye.Green));
    });

    static string Relation => AppModel.mainPlayerState.getPrivateState() is var own && own.getOneOfFriendsList(AppModel.UserId!) != null
        ? "UI/Player_View_Menu/Friends"
        : own.getOneOfFriendsRequestsOut(AppModel.UserId!) != null ? "UI/Player_View_Menu/Waiting" : "";

    static Picture FaceOf(string avatar) =>
        PictureTables.All[SpriteTableType.PlayerAvatars] is var faces && faces.Names.Contains(avatar)
            ? faces.Picture(avatar) : faces.Picture("avatar_default");

    static void GoesHome(Button button) => button.Clicks.Add(() => AppMain.Instance!.BackHome());
}
