namespace Tallowmere;

/// <summary>Tells what a house is, and what one gets there.</summary>
static class Signboard
{
    public static Template Of(string house, string[] goods) => new("Signboard", screen =>
    {
        var popup = screen.Popup($"Buildings/{house}", 640, 500, Dye.Red);
        var window = popup.Node;
        window.Picture(Studio.Picture(house), goods.Length > 0 ? -140 : 0, 30, 290, 290);
        for (var i = 0; i < goods.Length; i++) window.Cell(Studio.Picture(goods[i]), 90 + i % 2 * 124, 92 - i / 2 * 124, size: 112);
        window.Button("UI/Signboard/Close", 0, -170, Dye.Green).Clicks.Add(popup.Close);
        popup.CloseButton();
    });
}
