using Client.Widgets;

namespace Client.Screens;

/// <summary>Tells a player whose save could not be read what he has now, and where the old file is.</summary>
static class DamagedSave
{
    public static void Tell()
    {
        if (LocalDataSaver.Damage is not { } damage) return;
        LocalDataSaver.Damage = null;
        FabricUIController.Show(new("damaged save", screen =>
        {
            var popup = screen.Trouble("UI/Saving/Damaged", Dye.Blue, "Raccoon_Small", damage.Told, out var words);
            words.With("FILE", damage.Kept);
            popup.MainButton("UI/Saving/GoOn", Dye.Green).Closes();
        }));
    }
}
