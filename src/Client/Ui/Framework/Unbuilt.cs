namespace Client;

/// <summary>The card in place of a screen that is still to come. Nothing that a player taps should lead to it.</summary>
static class Unbuilt
{
    public static readonly Template Template = new("Unbuilt", screen =>
    {
        var popup = screen.Popup("UI/Unbuilt/Title", 560, 380, Dye.Blue);
        popup.Node.Picture(Studio.Picture("Construction_Mixer", 160, 160), 0, 40);
        popup.Node.Text("UI/Unbuilt/Text", 0, -80, 460, 60, 26);
        popup.CloseButton();
        popup.MainButton("UI/Unbuilt/Close", Dye.Green).Closes();
    });
}
