namespace Art;

/// <summary>The first thing that a visitor reads.</summary>
public static class Greeting
{
    static readonly Picture lion = Studio.Picture("Lion_Big_Male");

    public static readonly Template Dialog = new("Greeting", screen =>
    {
        var popup = screen.Popup("Welcome!", 660, 420, Dye.Red);
        var window = popup.Node;
        window.Picture(lion, -185, 44, 215, 215);
        window.Text("The gates are open and the lion is awake. Shall we look around?", 105, 40, 340, 130, 28);
        window.Button("Later", -130, -118, Dye.Orange).Clicks.Add(popup.Close);
        window.Button("Let's go!", 130, -118, Dye.Green).Clicks.Add(popup.Close);
        window.RoundButton(Marks.Cross, 312, 188, Dye.Red, 64).Clicks.Add(popup.Close);
    });
}
