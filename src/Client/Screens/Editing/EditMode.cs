using Client.Catalogues;
using Client.Widgets;
using Client.World;

namespace Client.Screens;

/// <summary>The toolbar while the player places a building: its price, and buttons to put it down, rotate it or cancel.</summary>
static class EditMode
{
    const int ButtonStep = 86;

    public static readonly Template Template = new("Edit_Mode", screen =>
    {
        screen.Add<Panel>();
        if (StatesController.I.state is not BuildingSelectedState state) return;
        var toolbar = screen.WindowAnchor(0.5f, 0).Picture(Woodwork.WoodPanel, 0, 46, state.Commands.Count * ButtonStep + 42, 100)
            .BlockTaps().WithKey("edit tray").Node;
        for (var i = 0; i < state.Commands.Count; i++)
        {
            // The last command puts the building down. Its button is larger.
            var command = state.Commands[i];
            var button = toolbar.RoundButton(command.Picture, (i - (state.Commands.Count - 1) / 2f) * ButtonStep, 4, command.Color,
                i < state.Commands.Count - 1 ? 72 : 96);
            button.Node.Name = command.Name;
            button.WithTooltip($"UI/Edit_Mode/{command.Name}").WithKey($"edit {command.Name}").Clicked.Add(() => command.Execute(state));
        }
        if (state is CreateBuildingState createState) createState.NextStarted += ShowPrice;
        ShowPrice();

        // Shows the price above the toolbar, or how many of this decoration are in the storage. Moving a building that already stands costs
        // nothing, so nothing is shown.
        void ShowPrice()
        {
            toolbar.FindChild("price")?.Destroy();
            var (price, priceNode) = (state.Element.data.getPrice(), new Node("price", toolbar));
            if (state.StoredCount > 0) priceNode.Counter(Items.Picture("Storage"), NumberFormat.Grouped(state.StoredCount), 0, 66, 120);
            if (state.StoredCount > 0 || state is not CreateBuildingState) return;
            var priceLabel =
                priceNode.Counter(Pictures.OfCurrency(price.getCurrencyId()), NumberFormat.Price(price.getAmount()), 0, 66, 136);
            priceNode.RunEveryFrame(() => priceLabel.MarkMissing(!GameRules.CanAfford(price)));
        }
    });
}
