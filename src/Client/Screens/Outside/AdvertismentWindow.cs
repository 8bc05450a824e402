using Client.Widgets;

namespace Client.Screens;

/// <summary>A short film for a favour. Where there are no films, nobody offers any.</summary>
static class AdvertismentWindow
{
    /// <param name="term">What the player gets.</param>
    /// <param name="onWatched">Runs when he has watched it to its end.</param>
    public static void Offer(string term, Action onWatched) =>
        FabricUIController.Open(new(GameScenes.Advertisement, new("Advertisement", screen =>
        {
            var popup = screen.Popup("UI/Advertisement/Title", 700, 430, Dye.Orange);
            var window = popup.Node;
            window.Picture(stage, 0, 46);
            window.Text(term, 0, -108, 600, 70, 26);
            var no = window.Button("UI/Advertisement/Cancel", -165, -211, Dye.Blue, 310).Closes();
            popup.Main = window.Button("UI/Advertisement/Watch", 165, -211, Dye.Green, 310);
            popup.Main.Clicks.Add(() =>
            {
                no.Node.Active = popup.Main.Node.Active = false;
                Services.Films!.Play(watched =>
                {
                    if (!screen.Exists()) return;
                    if (watched) onWatched();
                    screen.CloseMenu();
                });
            });
        }), ScreenKind.Popup));

    static readonly Picture stage = Studio.Scene("film", 620, 220, place =>
    {
        place.Stand("Monkey_Small", new(-1.9f, 0, 0), 24, 1);
        place.Stand("Lion_Small", new(0, 0, 0.3f), 0, 1);
        place.Stand("Raccoon_Small", new(1.8f, 0, 0), -24, 1);
    }, new(0, 1.5f, 5), new(0, 0.75f, 0), Backdrop.Meadow);
}
