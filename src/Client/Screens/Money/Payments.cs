using Client.PlayerActions;
using Client.Widgets;

namespace Client.Screens;

/// <summary>Delivers what the player has bought in the app store: once for each payment, however often the store reports it.</summary>
static class Payments
{
    /// <summary>Products that the player has paid for, but not received yet, with the ids of the payments.</summary>
    static readonly List<(string Product, string Id)> pending = [];

    static Payments() => Host.Starting += pending.Clear;

    /// <summary>True if the player has paid for something that was not delivered yet.</summary>
    public static bool ArePending => pending.Count > 0;

    /// <summary>
    /// Asks the store for payments that were never confirmed, since the game may have ended too early. They are delivered later, by
    /// <see cref="DeliverNext"/>.
    /// </summary>
    public static void FindUnconfirmed() =>
        PlatformServices.AppStore?.FindUnconfirmed((product, payment) => pending.Add((product, payment)));

    /// <summary>
    /// Lets the app store sell a product. The player receives it at once, or after the tutorial. If the store does not sell it, a popup
    /// says so.
    /// </summary>
    /// <param name="onAnswer">Runs when the store has answered, whether it sold the product or not.</param>
    public static void Buy(string product, Action onAnswer) => PlatformServices.AppStore!.Buy(product, payment =>
    {
        onAnswer();
        if (payment == null) FabricUIController.OpenWindow(MoneyShop.FailedTemplate);
        else if (GameStatus.IsReady && !AppModel.IsTutorialZoo) Deliver(product, payment);
        else pending.Add((product, payment));
    });

    /// <summary>Gives the player the first product that is still pending. There must be one.</summary>
    public static void DeliverNext()
    {
        var (product, payment) = pending[0];
        pending.RemoveAt(0);
        Deliver(product, payment);
    }

    /// <summary>
    /// Gives the player a product, saves the zoo and shows a popup. The payment is confirmed only after the product is saved: until then
    /// the store reports it again. A payment that was delivered before is only confirmed.
    /// </summary>
    static void Deliver(string product, string payment)
    {
        var isNew = !AppModel.OwnSave.getPrivateState().getPlayerPurchases().Exists(known => known.getTransactionId() == payment);
        if (isNew && !PlayerAction.Do(GameRules.Purchase, rule => rule.purchase(product, payment), _ => { })) return;
        LocalDataSaver.SaveState();
        Files.WaitForWrites();
        if (!LocalDataSaver.IsFailing) PlatformServices.AppStore!.Confirm(payment);
        if (isNew) FabricUIController.OpenWindow(MoneyShop.CreateBoughtWindow(AppModel.GameData.getOneOfPurchases(product)!));
    }
}
