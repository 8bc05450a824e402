using com.bcv.sdk.events;
using static com.bcv.qx.shared_session.analytics.AnalyticKeys;
using EventArgs = com.bcv.sdk.events.EventArgs;

namespace com.bcv.qx.shared_session.analytics;

/// <summary>
/// Base class of analytics services. A service overrides the <c>on…</c> methods of the events that it reports. They are called after
/// <see cref="subscribe()"/>, and get buildings, plots, animals and items by their ids in the game data.
/// </summary>
public class IntegratedAnalytic(AllGameData data)
{
    /// <summary>The id of the subscription to each event, by the event's name.</summary>
    readonly Dictionary<string, string> subscriptions = new(StringComparer.Ordinal);

    /// <summary>Names of the parameters that hold balances: each currency, and the part of it that was bought.</summary>
    readonly HashSet<string> balanceParams =
        [.. data.getCurrencies().SelectMany(c => new[] { c.getName(), PREFIX_PARAM_BOUGHT + c.getName() })];

    /// <summary>Subscribes to all analytics events. From then on, each of them calls its <c>on…</c> method.</summary>
    public void subscribe()
    {
        subscribe(KEY_PURCHASE, purchaseHandle);
        subscribe(KEY_PAYMENT, paymentHandle);
        subscribe(KEY_LEVEL_UP, levelUpHandle);
        subscribe(KEY_MILESTONE_UP, milestoneUpHandle);
        subscribe(KEY_DAILY_BONUS, collectDailyBonusHandle);
        subscribe(KEY_GET_CURRENCY, getCurrencyHandle);
        subscribe(KEY_UPGRADE_BARN, upgradeBarnHandle);
        subscribe(KEY_START_COMMUNITY, startCommunityHandle);
        subscribe(KEY_START_HABITAT, startHabitatHandle);
        subscribe(KEY_FINISH_COMMUNITY, finishCommunityHandle);
        subscribe(KEY_FINISH_HABITAT, finishHabitatHandle);
        subscribe(KEY_UNLOCK_EXPANSION, unlockExpansionHandle);
        subscribe(KEY_COMPLETE_ORDER, completeOrderHandle);
        subscribe(KEY_COMPLETE_ORDER_ITEM, completeOrderItemHandle);
        subscribe(KEY_CANCEL_ORDER, cancelOrderHandle);
        subscribe(KEY_CANCEL_ORDER_ITEM, cancelOrderItemHandle);
        subscribe(KEY_SETUP_ORDER, setupOrderHandle);
        subscribe(KEY_SETUP_ORDER_ITEM, setupOrderItemHandle);
        subscribe(KEY_BUY_ANIMAL, buyAnimalHandle);
        subscribe(KEY_COMPLETE_HELICOPTER, completeHelicopterHandle);
        subscribe(KEY_COMPLETE_HELICOPTER_ITEM, completeHelicopterItemHandle);
        subscribe(KEY_SETUP_HELICOPTER, setupHelicopterHandle);
        subscribe(KEY_SETUP_HELICOPTER_ITEM, setupHelicopterItemHandle);
        subscribe(KEY_SET_DEAL, newDealHandle);
        subscribe(KEY_CANCEL_DEAL, cancelDealHandle);
        subscribe(KEY_ACCEPT_DEAL, acceptDealHandle);
    }

    /// <summary>Subscribes to an event, and replaces this service's earlier subscription to the same one.</summary>
    /// <param name="key">The event's name.</param>
    public void subscribe(string key, EventCallback callback)
    {
        if (subscriptions.TryGetValue(key, out var earlierId))
            Event.unsubscribe(key, earlierId);
        subscriptions[key] = Event.subscribe(key, callback);
    }

    /// <summary>Ends all subscriptions of this service.</summary>
    public void unsubscribe()
    {
        foreach (var (key, id) in subscriptions)
            Event.unsubscribe(key, id);
        subscriptions.Clear();
    }

    // Each …Handle method reads an event, and passes its parameters to the on… method of the same name. Those with Item in their name
    // are about one of the items that an order or a helicopter asks for.
    protected virtual void purchaseHandle(EventArgs e) =>
        onPurchase(e.asString(PARAM_PURCHASE_ID), e.asString(PARAM_PURCHASE_TYPE), e.asInt(PARAM_PURCHASE_AMOUNT),
            e.asInt(PARAM_PURCHASE_PRICE), e.asString(PARAM_PURCHASE_CURRENCY));
    /// <summary>Reads the event of a purchase for real money, and calls <see cref="onPayment"/>.</summary>
    protected virtual void paymentHandle(EventArgs e) =>
        onPayment(e.asString(PARAM_PAYMENT_ID), e.asFloat(PARAM_PAYMENT_PRICE), e.asString(PARAM_PAYMENT_NAME));
    protected virtual void levelUpHandle(EventArgs e) => onLevelUp(ReadProgress(e), ReadBalances(e));
    protected virtual void milestoneUpHandle(EventArgs e) => onMilestoneUp(e.asInt(PARAM_PLAYER_MILESTONE), ReadBalances(e));
    protected virtual void collectDailyBonusHandle(EventArgs e) => onCollectDailyBonus(e.asInt(PARAM_PLAYER_LEVEL), ReadBalances(e));
    protected virtual void getCurrencyHandle(EventArgs e) =>
        onGetCurrency(e.asString(PARAM_CURRENCY), e.asInt(PARAM_AMOUNT), e.asInt(PARAM_CURRENCY_PURCHASED) == 1);
    protected virtual void upgradeBarnHandle(EventArgs e) =>
        onUpgradeBarn(e.asInt(PARAM_UPGRADE_LEVEL), ReadBoughtAmounts(e, GameItemsBoughtMapping.BARN), ReadProgress(e));
    protected virtual void startCommunityHandle(EventArgs e) => onStartCommunity(e.asString(PARAM_COMMUNITY_ID), ReadProgress(e));
    protected virtual void startHabitatHandle(EventArgs e) => onStartHabitat(e.asString(PARAM_HABITAT_ID), ReadProgress(e));
    protected virtual void finishCommunityHandle(EventArgs e) =>
        onFinishCommunity(e.asString(PARAM_COMMUNITY_ID), ReadBoughtAmounts(e, GameItemsBoughtMapping.SUPPORT), ReadProgress(e));
    protected virtual void finishHabitatHandle(EventArgs e) =>
        onFinishHabitat(e.asString(PARAM_HABITAT_ID), ReadBoughtAmounts(e, GameItemsBoughtMapping.HABITAT), ReadProgress(e));
    protected virtual void unlockExpansionHandle(EventArgs e) =>
        onUnlockExpansion(e.asString(PARAM_EXPANSION_ID), e.asInt(PARAM_EXPANSION_UNLOCK_NUM),
            ReadBoughtAmounts(e, GameItemsBoughtMapping.EXPANSION), ReadProgress(e));
    protected virtual void completeOrderHandle(EventArgs e) =>
        onCompleteOrder(ReadSource(e), ReadProgress(e), e.asInt(PARAM_SPENT_BOUGHT_CASH));
    protected virtual void completeOrderItemHandle(EventArgs e) =>
        onCompleteOrderItem(ReadSource(e), ReadItemAmount(e), e.asInt(PARAM_ITEM_BOUGHT_AMOUNT), ReadProgress(e),
            e.asInt(PARAM_SPENT_BOUGHT_CASH));
    protected virtual void cancelOrderHandle(EventArgs e) => onCancelOrder(ReadSource(e), ReadProgress(e));
    protected virtual void cancelOrderItemHandle(EventArgs e) => onCancelOrderItem(ReadSource(e), ReadItemAmount(e), ReadProgress(e));
    protected virtual void setupOrderHandle(EventArgs e) => onSetupOrder(ReadSource(e), ReadProgress(e));
    protected virtual void setupOrderItemHandle(EventArgs e) => onSetupOrderItem(ReadSource(e), ReadItemAmount(e), ReadProgress(e));
    protected virtual void buyAnimalHandle(EventArgs e) =>
        onBuyAnimal(e.asString(PARAM_ANIMAL_ID), e.asInt(PARAM_BOUGHT_ANIMAL_CARD_AMOUNT), ReadProgress(e));
    protected virtual void completeHelicopterHandle(EventArgs e) =>
        onCompleteHelicopter(ReadSource(e), ReadProgress(e), e.asInt(PARAM_SPENT_BOUGHT_CASH));
    protected virtual void completeHelicopterItemHandle(EventArgs e) =>
        onCompleteHelicopterItem(ReadSource(e), ReadItemAmount(e), e.asInt(PARAM_ITEM_BOUGHT_AMOUNT), ReadProgress(e),
            e.asInt(PARAM_SPENT_BOUGHT_CASH));
    protected virtual void setupHelicopterHandle(EventArgs e) => onSetupHelicopter(ReadSource(e), ReadProgress(e));
    protected virtual void setupHelicopterItemHandle(EventArgs e) =>
        onSetupHelicopterItem(ReadSource(e), ReadItemAmount(e), ReadProgress(e));
    /// <summary>Reads the event of an entertainer's new deal, and calls <see cref="onNewDealHandle"/>.</summary>
    protected virtual void newDealHandle(EventArgs e) => onNewDealHandle(ReadDeal(e), ReadProgress(e));
    /// <summary>Reads the event of an entertainer's deal that was rejected, and calls <see cref="onCancelDealHandle"/>.</summary>
    protected virtual void cancelDealHandle(EventArgs e) => onCancelDealHandle(ReadDeal(e), ReadProgress(e));
    /// <summary>Reads the event of an entertainer's deal that was accepted, and calls <see cref="onAcceptDealHandle"/>.</summary>
    protected virtual void acceptDealHandle(EventArgs e) =>
        onAcceptDealHandle(ReadDeal(e), new(e.asString(PARAM_REWARD_NAME), e.asInt(PARAM_REWARD_AMOUNT)), ReadProgress(e));

    // Services override these methods.
    /// <summary>Called when the player has bought something with a currency of the game.</summary>
    /// <param name="id">The id of the thing that was bought.</param>
    /// <param name="type">The kind of purchase, such as "sow_field".</param>
    /// <param name="amount">How many pieces were bought.</param>
    /// <param name="price">The price of all pieces together.</param>
    /// <param name="currency">
    /// The currency's name. It begins with "bought_" when the player still had some that was bought for real money.
    /// </param>
    protected virtual void onPurchase(string id, string type, int amount, int price, string currency) { }
    /// <summary>Called when the player has bought something for real money.</summary>
    /// <param name="id">The id of the payment.</param>
    /// <param name="price">The price without the store's share.</param>
    /// <param name="name">The id of the product.</param>
    protected virtual void onPayment(string id, float price, string name) { }
    /// <summary>Called when the player has reached a level.</summary>
    /// <param name="balances">
    /// The amount of each currency by its name, and how much of it was bought for real money by "bought_" and its name.
    /// </param>
    protected virtual void onLevelUp(PlayerProgress progress, Dictionary<string, int> balances) { }
    /// <summary>Called when the player has reached a milestone.</summary>
    /// <param name="balances">
    /// The amount of each currency by its name, and how much of it was bought for real money by "bought_" and its name.
    /// </param>
    protected virtual void onMilestoneUp(int milestone, Dictionary<string, int> balances) { }
    /// <summary>Called when the player has collected the daily bonus.</summary>
    /// <param name="level">The player's level.</param>
    /// <param name="balances">
    /// The amount of each currency by its name, and how much of it was bought for real money by "bought_" and its name.
    /// </param>
    protected virtual void onCollectDailyBonus(int level, Dictionary<string, int> balances) { }
    /// <summary>Called when the player has got money of the game.</summary>
    /// <param name="currency">The currency's name.</param>
    /// <param name="purchased">True if it was bought for real money.</param>
    protected virtual void onGetCurrency(string currency, int amount, bool purchased) { }
    /// <summary>Called when the barn has a higher capacity.</summary>
    /// <param name="upgrade">The number of upgrades that the barn has now.</param>
    /// <param name="bought">How many of the materials used had been bought, by item id.</param>
    protected virtual void onUpgradeBarn(int upgrade, Dictionary<string, int> bought, PlayerProgress progress) { }
    /// <summary>Called when the construction of a service building begins.</summary>
    protected virtual void onStartCommunity(string building, PlayerProgress progress) { }
    /// <summary>Called when the construction of a habitat begins.</summary>
    protected virtual void onStartHabitat(string building, PlayerProgress progress) { }
    /// <summary>Called when a service building is finished.</summary>
    /// <param name="bought">How many of the materials used had been bought, by item id.</param>
    protected virtual void onFinishCommunity(string building, Dictionary<string, int> bought, PlayerProgress progress) { }
    /// <summary>Called when a habitat is finished.</summary>
    /// <param name="bought">By item id, how many of the materials used had been bought. Always 0: the game does not count them.</param>
    protected virtual void onFinishHabitat(string building, Dictionary<string, int> bought, PlayerProgress progress) { }
    /// <summary>Called when the player has bought a plot of land.</summary>
    /// <param name="unlockIndex">How many plots the player had bought before.</param>
    /// <param name="bought">How many of the materials used had been bought, by item id.</param>
    protected virtual void onUnlockExpansion(string plot, int unlockIndex, Dictionary<string, int> bought, PlayerProgress progress) { }
    /// <summary>Called when an order is delivered, after the calls for its items.</summary>
    /// <param name="boughtCash">How much cash that was bought for real money was spent on the order's goods.</param>
    protected virtual void onCompleteOrder(RequestSource source, PlayerProgress progress, int boughtCash) { }
    /// <summary>Called for each item of a delivered order.</summary>
    /// <param name="bought">How many of the item's pieces had been bought.</param>
    /// <param name="boughtCash">How much cash that was bought for real money was spent on them.</param>
    protected virtual void onCompleteOrderItem(RequestSource source, ItemAmount item, int bought,
        PlayerProgress progress, int boughtCash)
    { }
    /// <summary>Called when the player has rejected an order, before the calls for its items.</summary>
    protected virtual void onCancelOrder(RequestSource source, PlayerProgress progress) { }
    /// <summary>Called for each item of a rejected order.</summary>
    protected virtual void onCancelOrderItem(RequestSource source, ItemAmount item, PlayerProgress progress) { }
    /// <summary>Called when a new order has come, before the calls for its items.</summary>
    protected virtual void onSetupOrder(RequestSource source, PlayerProgress progress) { }
    /// <summary>Called for each item of a new order.</summary>
    protected virtual void onSetupOrderItem(RequestSource source, ItemAmount item, PlayerProgress progress) { }
    /// <summary>Called when the player has got a zoo animal for cards.</summary>
    /// <param name="boughtCards">How many of the cards used had been bought.</param>
    protected virtual void onBuyAnimal(string animal, int boughtCards, PlayerProgress progress) { }
    /// <summary>Called when a helicopter is sent off, after the calls for its items.</summary>
    /// <param name="boughtCash">How much cash that was bought for real money was spent on the load.</param>
    protected virtual void onCompleteHelicopter(RequestSource source, PlayerProgress progress, int boughtCash) { }
    /// <summary>Called for each item that a helicopter takes along.</summary>
    /// <param name="bought">How many of the item's pieces had been bought.</param>
    /// <param name="boughtCash">How much cash that was bought for real money was spent on them.</param>
    protected virtual void onCompleteHelicopterItem(RequestSource source, ItemAmount item, int bought,
        PlayerProgress progress, int boughtCash)
    { }
    /// <summary>Called when a new helicopter has come, before the calls for its items.</summary>
    protected virtual void onSetupHelicopter(RequestSource source, PlayerProgress progress) { }
    /// <summary>Called for each item that a new helicopter asks for.</summary>
    protected virtual void onSetupHelicopterItem(RequestSource source, ItemAmount item, PlayerProgress progress) { }
    /// <summary>Called when an entertainer offers a new deal.</summary>
    protected virtual void onNewDealHandle(EntertainerDeal deal, PlayerProgress progress) { }
    /// <summary>Called when the player has rejected an entertainer's deal.</summary>
    protected virtual void onCancelDealHandle(EntertainerDeal deal, PlayerProgress progress) { }
    /// <summary>Called when the player has accepted an entertainer's deal.</summary>
    /// <param name="reward">The reward that the player has got.</param>
    protected virtual void onAcceptDealHandle(EntertainerDeal deal, ItemAmount reward, PlayerProgress progress) { }

    /// <summary>The player's level, and tenths of the way to the next one (0 to 9).</summary>
    public readonly record struct PlayerProgress(int Level, int ExpGroup);

    /// <summary>The version of the algorithm and the template that an order or a flight was made from.</summary>
    public readonly record struct RequestSource(string Algorithm, string Template);

    /// <summary>An item of an order, a flight or a reward, and its amount.</summary>
    public readonly record struct ItemAmount(string Id, int Amount);

    /// <summary>An entertainer's deal: the algorithm's version, the type (the player's own zoo or a friend's), and the price.</summary>
    public readonly record struct EntertainerDeal(string Algorithm, string Animator, string Currency, int Price);

    static PlayerProgress ReadProgress(EventArgs e) => new(e.asInt(PARAM_PLAYER_LEVEL), e.asInt(PARAM_EXP_GROUP));
    static RequestSource ReadSource(EventArgs e) => new(e.asString(PARAM_ALGORITHM_VERSION), e.asString(PARAM_TEMPLATE_NAME));
    static ItemAmount ReadItemAmount(EventArgs e) => new(e.asString(PARAM_ITEM_NAME), e.asInt(PARAM_ITEM_AMOUNT));
    static EntertainerDeal ReadDeal(EventArgs e) =>
        new(e.asString(PARAM_ALGORITHM_VERSION), e.asString(PARAM_ANIMATOR_TYPE), e.asString(PARAM_CURRENCY), e.asInt(PARAM_AMOUNT));

    /// <summary>For each of these materials, by item id: how many of the pieces used had been bought. 0 if none.</summary>
    static Dictionary<string, int> ReadBoughtAmounts(EventArgs e, IReadOnlyList<(string Item, string Param)> materials) =>
        materials.ToDictionary(m => m.Item, m => e.asInt(m.Param));

    /// <summary>
    /// The event's parameters that hold amounts of currencies, by name. A name with "bought_" holds the part bought for real money.
    /// </summary>
    Dictionary<string, int> ReadBalances(EventArgs e) =>
        e.All.Where(p => balanceParams.Contains(p.getName())).ToDictionary(p => p.getName(), p => p.getAs<int>());
}
