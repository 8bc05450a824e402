using Client.Widgets;
using Client.World;

namespace Client.Screens;

/// <summary>Draw or rub out, then yes or no.</summary>
static class DrawTray
{
    const int Step = 92;

    public static readonly Template Template = new("Edit_Mode_Roads", screen =>
    {
        screen.Add<Panel>();
        if (StatesController.I.state is not DrawState state) return;
        var tray = screen.Corner(0.5f, 0).Picture(Woodwork.Tray, 0, 46, 5 * Step + 42, 100).Solid().Spot("edit tray").Node;
        Node hint = null!;
        Show();
        state.Hurried += () =>
        {
            hint.LocalScale = new(1.35f);
            hint.ScaleTo(Vector3.One, 0.8f, hint);
        };

        void Show()
        {
            tray.DestroyChildren();
            hint = tray.Headline(state.Rubs ? "UI/Edit_Mode_Roads/RubHint" : "UI/Edit_Mode_Roads/Hint", 0, 74, 560, 26, Skin.Rim).Node;
            Put("cancel", Marks.Cross, -2, Dye.Red, 72, state.Cancel);
            Put("hideall", Marks.Eye, -1, Dye.Blue, 72, () => BuildingsController.I.LieFlat ^= true);
            Tool("draw", Items.Picture("Build"), 0, rubs: false);
            Tool("erase", Items.Picture("Shovel"), 1, rubs: true);
            Put("accept", Marks.Check, 2, Dye.Green, 96, state.Accept);
        }

        void Tool(string name, Picture picture, float place, bool rubs)
        {
            var chosen = state.Rubs == rubs;
            Put(name, picture, place, Dye.Blue, chosen ? 80 : 72, () =>
            {
                state.Rubs = rubs;
                Show();
            });
            if (chosen) tray.Picture(Skin.ChosenRound, place * Step, 4, 88, 88);
        }

        void Put(string name, Picture picture, float place, Dye dye, int size, Action does)
        {
            var button = tray.RoundButton(picture, place * Step, 4, dye, size);
            button.Node.Name = name;
            button.Tell($"UI/Edit_Mode/{name}").Spot($"edit {name}").Clicks.Add(does);
        }
    });
}
