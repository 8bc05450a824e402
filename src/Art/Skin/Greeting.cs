using Engine;

namespace Art;

/// <summary>The first thing that a visitor reads.</summary>
public static class Greeting
{
    public static readonly Template Dialog = new("Greeting", screen =>
    {
        var popup = screen.Popup("Welcome!", 640, 400, Dye.Red);
        var window = popup.Node;
        window.Text("The gates are open and the lion is awake. Shall we look around?", 0, 50, 500, 110, 28);
        window.Button("Later", -125, -110, Dye.Orange).Clicks.Add(popup.Close);
        window.Button("Let's go!", 125, -110, Dye.Green).Clicks.Add(popup.Close);
        window.RoundButton(Marks.Cross, 302, 178, Dye.Red, 64).Clicks.Add(popup.Close);
    });
}
