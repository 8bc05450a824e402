namespace Art;

/// <summary>The first thing that a visitor reads.</summary>
public static class Greeting
{
    static readonly Picture lion = Studio.Picture("Lion_Big_Male");

    public static readonly Template Dialog = new("Greeting", screen =>
    {
        var popup = screen.Popup("UI/Greeting/Title", 660, 420, Dye.Red);
        var window = popup.Node;
        window.Picture(lion, -185, 44, 215, 215);
        window.Text("UI/Greeting/Text", 105, 40, 340, 130, 28);
        window.Button("UI/Greeting/Later", -130, -118, Dye.Orange).Clicks.Add(popup.Close);
        window.Button("UI/Greeting/Go", 130, -118, Dye.Green).Clicks.Add(popup.Close);
        popup.CloseButton();
    });
}
