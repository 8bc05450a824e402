namespace Client;

/// <summary>What an enlargement or an opening takes, and the button that does it.</summary>
public sealed record Upgrade(string Title, string Info, string Button, int Kind, List<RequiredItemGameData> Needs, Action Do);

static class UpgradeMenu
{
    static Upgrade asked = null!;

    public static void Open(Upgrade upgrade)
    {
        asked = upgrade;
        FabricUIController.LoadUI(GameScenes.Upgrade_Menu);
    }
}
