using Client.PlayerActions;
using Client.Widgets;

namespace Client.Screens;

/// <summary>The popup for an upgrade. It shows the result above, and the required materials below.</summary>
static class UpgradeMenu
{
    public static ScreenDefinition CreateScreen(Upgrade upgrade) => new(GameScenes.Upgrade_Menu, CreateTemplate(upgrade), ScreenKind.Popup);

    static Template CreateTemplate(Upgrade upgrade) => new("Upgrade_Menu", screen =>
    {
        var popup = screen.Popup(upgrade.Title, 780, 580, UiColor.Green);
        var window = popup.Node;
        window.Picture(upgrade.Scene, 0, 128);
        upgrade.AddToScene(window);
        window.Text(upgrade.Info, 0, -26, 680, 50, 22);
        var shortage = new Shortage(upgrade.PurchaseType, upgrade.RequiredItems, () => screen.CloseMenu(upgrade.Confirmed))
        {
            HasEverythingElse = () => upgrade.Price == null || GameRules.Balance.enough(upgrade.Price),
        };
        RequiredMaterials.Show(popup, -126, upgrade.Button, shortage, upgrade.Price);
        popup.CloseButton();
    });
}
