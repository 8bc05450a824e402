namespace Client;

/// <summary>What a decoration brings. It is gone only after a second tap.</summary>
static class SellDecoration
{
    public static void Ask(BuildingGridElement decoration, Action sell) => FabricUIController.Show(new("SellDecoration", screen =>
    {
        var price = ((DecorationGameData)decoration.data).getSellPrice();
        var popup = screen.Popup($"Buildings/{decoration.ViewId}", 520, 420, Dye.Blue);
        popup.Node.Picture(Backdrop.Meadow.Picture(450, 290), 0, -6);
        popup.Node.Picture(Pictures.OfBuilding(decoration.data), 0, -6, 230, 230);
        popup.MainButton("UI/Barn/Sell", Dye.Green, $"+{Numbers.Grouped(price.getAmount())}",
            Pictures.OfCurrency(price.getCurrencyId())).Clicks.Add(() =>
                screen.CloseMenu(sell));
        popup.CloseButton();
    }));
}
