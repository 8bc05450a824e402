namespace Client;

/// <summary>What an enlargement or an opening takes, and the button that does it.</summary>
/// <param name="Scene">Shows what it will be.</param>
public sealed record Upgrade(string Title, string Info, string Button, Picture Scene, int Kind, List<RequiredItemGameData> Needs, Action Do)
{
    /// <summary>Puts more on the scene.</summary>
    public Action<Node> More { get; init; } = _ => { };

    /// <summary>The player has all that is not a thing, so that it makes sense to buy these.</summary>
    public Func<bool> IsRestThere { get; init; } = static () => true;
}

/// <summary>How it will look, and below what it takes. What is missing can be bought one by one.</summary>
static class UpgradeMenu
{
    /// <summary>The size of its scene.</summary>
    public const int Wide = 712, High = 250;

    public static void Open(Upgrade upgrade) => FabricUIController.Open(new(GameScenes.Upgrade_Menu, About(upgrade), ScreenKind.Popup));

    static Template About(Upgrade upgrade) => new("Upgrade_Menu", screen =>
    {
        var popup = screen.Popup(upgrade.Title, 780, 556, Dye.Green);
        var window = popup.Node;
        window.Picture(upgrade.Scene, 0, 116);
        upgrade.More(window);
        window.Text(upgrade.Info, 0, -38, 680, 50, 22);
        Needs.Show(popup, -138, upgrade.Button, new(upgrade.Kind, upgrade.Needs, () => screen.CloseMenu(upgrade.Do))
        {
            IsRestThere = upgrade.IsRestThere
        });
        popup.CloseButton();
    });
}
