namespace Client;

/// <summary>The piggy bank is empty, and the pig can't believe it.</summary>
static class NoMoney
{
    static readonly Picture empty = Studio.Scene("empty piggy bank", 400, 320, place =>
    {
        place.Stand("Pig", new(1.2f, 0, -1.2f), -24, 1.2f, ("Stand", 1.2f));
        place.Stand("Piggy_Bank", new(-1.1f, 0, 0.4f), 22, 0.92f);
        place.Stand("Coin", new(0.5f, 0, 1.6f), 0, 0.3f);
    }, new(0, 3.4f, 9.2f), new(0, 1.05f, 0), Backdrop.Meadow);

    /// <summary>What it is called, how one earns it, and where. What no shop sells has no pack.</summary>
    static readonly Dictionary<PlayerValueType, (string Title, string Text, string Source, Action ToSource, string Pack)> kinds = new()
    {
        [PlayerValueType.CurrenciesCoin] = ("Need_More_Money/Not enough coins", "Need_More_Money/You can get coins",
            "Orders", () => Go(GameScenes.Order_Center), "coins2"),
        [PlayerValueType.CurrenciesCash] = ("Need_More_Money/Not enough banknotes", "Need_More_Money/You can get banknotes",
            "Experience", () => FabricUIController.LoadUI(GameScenes.Lvl_Info), "cash2"),
        [PlayerValueType.CurrenciesToken] = ("Need_More_Money/Not enough tokens", "Need_More_Money/Do you want add tokens?",
            "Workshop", () => Go(GameScenes.Merge_Menu), ""),
        [PlayerValueType.CurrenciesEnergy] = ("Need_More_Money/Not enough energy", "Need_More_Money/Do you want add energy?",
            "Energy", () => Go(GameScenes.Merge_Menu), ""),
    };

    public static void Open(PlayerValueType currency) =>
        FabricUIController.Open(new(GameScenes.Not_Enough_Money, About(currency), ScreenKind.Popup));

    static Template About(PlayerValueType currency) => new("Not_Enough_Money", screen =>
    {
        var (title, text, source, toSource, pack) = kinds[currency];
        var isSold = pack != "";
        var popup = screen.Popup(title, 830, 430, Dye.Orange);
        var window = popup.Node;
        window.Picture(empty, -176, 4);
        window.Text(text, 206, 90, 285, 110, 25);
        window.Picture(Items.Picture(source), isSold ? 130 : 206, -52, 140, 140).AsButton().Clicks.Add(() => screen.CloseMenu(toSource));
        if (isSold) window.Picture(Items.Picture(pack), 280, -52, 150, 150).AsButton().Clicks.Add(ToShop);
        popup.MainButton($"UI/Not_Enough_Money/{(isSold ? "Store" : "Workshop")}", Dye.Green)
            .Clicks.Add(isSold ? ToShop : () => screen.CloseMenu(toSource));
        popup.CloseButton();

        void ToShop() => screen.CloseMenu(() => MoneyShop.Open(currency));
    });

    /// <summary>Out of wherever the player is.</summary>
    static void Go(GameScenes place)
    {
        StatesController.I.EnableDefaultState();
        FabricUIController.CloseMenu(GameScenes.Marketplace);
        FabricUIController.LoadUI(place);
    }
}
