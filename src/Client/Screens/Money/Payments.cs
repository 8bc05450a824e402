using Client.PlayerActions;
using Client.Widgets;

namespace Client.Screens;

/// <summary>Gives the player what he has paid for in the app store: once for each payment, however often the store reports it.</summary>
static class Payments
{
    static readonly List<(string Product, string Id)> pending = [];

    static Payments() => Host.Starting += pending.Clear;

    /// <summary>The player has paid for something that he has not got yet.</summary>
    public static bool ArePending => pending.Count > 0;

    /// <summary>Asks the store for payments that were never confirmed: the game may have ended too early.</summary>
    public static void FindUnconfirmed() =>
        PlatformServices.AppStore?.FindUnconfirmed((product, payment) => pending.Add((product, payment)));

    /// <param name="onAnswer">Runs when the store has sold the product, or has not.</param>
    public static void Buy(string product, Action onAnswer) => PlatformServices.AppStore!.Buy(product, payment =>
    {
        onAnswer();
        if (payment == null) FabricUIController.OpenWindow(MoneyShop.FailedTemplate);
        else if (GameStatus.IsReady && !AppModel.IsTutorialZoo) Deliver(product, payment);
        else pending.Add((product, payment));
    });

    public static void DeliverNext()
    {
        var (product, payment) = pending[0];
        pending.RemoveAt(0);
        Deliver(product, payment);
    }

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
