using Client.Widgets;

namespace Client.Screens;

/// <summary>This device knows one account and the cloud another. The player keeps one of them.</summary>
static class MergeView
{
    public static readonly Template Template = new("accounts", screen =>
    {
        var popup = screen.Popup("UI/Cloud/Title", 700, 440, Dye.Blue);
        Card("UI/Cloud/Current", CrossplatformCloud.Here, -160, () => RoutineUtils.Play(CrossplatformCloud.ForceSave()));
        Card("UI/Cloud/Cloud", CrossplatformCloud.There, 160, CrossplatformCloud.Follow);

        void Card(string label, MergeItem account, float x, Action keep)
        {
            const int Shown = 5;
            var card = popup.Node.Picture(Papers.Card, x, -10, 290, 320).Node;
            card.Text(label, 0, 118, 250, 40, 28);
            card.Level(account.lvl, 0, 34, 110);
            card.Text(account.userId[..Math.Min(Shown, account.userId.Length)], 0, -46, 250, 34, 22);
            card.Button("UI/Cloud/Keep", 0, -106, Dye.Green, 220).Clicks.Add(() => screen.CloseMenu(keep));
        }
    });
}
