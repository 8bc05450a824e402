namespace Client;

/// <summary>Tells a player whose save could not be read what he has now, and where the old file is.</summary>
static class DamagedSave
{
    public static void Tell()
    {
        if (LocalDataSaver.Damage is not { } damage) return;
        LocalDataSaver.Damage = null;
        FabricUIController.Show(new("damaged save", screen =>
        {
            var popup = screen.Popup("UI/Saving/Damaged", 720, 500, Dye.Blue);
            var window = popup.Node;
            window.Picture(Backdrop.Meadow.Picture(660, 240), 0, 88);
            window.Figure("Raccoon_Small", 0, 94, 300, 232, turn: -20);
            window.Text(damage.Told, 0, -104, 600, 110, 25).With("FILE", damage.Kept);
            popup.MainButton("UI/Saving/GoOn", Dye.Green).Closes();
        }));
    }
}
