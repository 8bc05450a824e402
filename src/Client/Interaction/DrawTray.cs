namespace Client;

/// <summary>Draw or rub out, then yes or no.</summary>
static class DrawTray
{
    const int Step = 92;

    public static readonly Template Template = new("Edit_Mode_Roads", screen =>
    {
        screen.Add<Panel>();
        if (StatesController.I.state is not DrawState state) return;
        var tray = screen.Corner(0.5f, 0).Picture(Woodwork.Tray, 0, 46, 4 * Step + 42, 100).Node;
        Show();

        void Show()
        {
            tray.DestroyChildren();
            tray.RoundButton(Marks.Cross, -1.5f * Step, 4, Dye.Red).Clicks.Add(state.Cancel);
            Tool(Items.Picture("Build"), -0.5f, rubs: false);
            Tool(Items.Picture("Shovel"), 0.5f, rubs: true);
            tray.RoundButton(Marks.Check, 1.5f * Step, 4, Dye.Green, 96).Clicks.Add(state.Accept);
        }

        void Tool(Picture picture, float place, bool rubs)
        {
            var chosen = state.Rubs == rubs;
            tray.RoundButton(picture, place * Step, chosen ? 8 : 4, chosen ? Dye.Orange : Dye.Blue, chosen ? 84 : 72).Clicks.Add(() =>
            {
                state.Rubs = rubs;
                Show();
            });
        }
    });
}
