namespace Tallowmere;

/// <summary>Tells whose house it is.</summary>
static class Signboard
{
    public static Template Of(string house) => new("Signboard", screen =>
    {
        var popup = screen.Popup($"Buildings/{house}", 560, 440, Dye.Red);
        var window = popup.Node;
        window.Picture(Studio.Picture(house), 0, 24, 270, 270);
        window.Button("UI/Greeting/Go", 0, -150, Dye.Green).Clicks.Add(popup.Close);
    });
}
