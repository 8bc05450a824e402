using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>The kinds of notifications. Their names are stored in the save.</summary>
public enum NotificationEnum { All, AnimalRescueCenter, Production, Farms, Buildings, Harvest, FriendHelp, Fertilizer }

/// <summary>Small features: rating the game, hints, notifications, neighbors' events, and compensation.</summary>
public class Extras : SessionHandler
{
    /// <summary>The cash that <see cref="receiveCompensation"/> pays.</summary>
    public const int CompensationCash = 100;

    public Extras(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    /// <summary>The part of the save that visitors do not get.</summary>
    PrivateStatePlayerState PrivateState => state.getPrivateState();

    /// <summary>Remembers that the player has agreed to rate the game, so that it does not ask again.</summary>
    public SessionHandlerResult rateGame()
    {
        PrivateState.setGameRated(true);
        return Done;
    }

    /// <summary>Counts that the player has followed a hint.</summary>
    /// <param name="id">The hint's id in the game data. It is not checked.</param>
    public SessionHandlerResult completeHint(string id)
    {
        if (PrivateState.getOneOfHints(id) is not { } hint)
            PrivateState.addElementToHints(hint = new HintPlayerState().setDataId(id));
        hint.setCompletedTimes(hint.getCompletedTimes() + 1);
        return Done;
    }

    /// <summary>
    /// Stores that the player wants this kind of notification, and forgets when the player was last asked about it. Refused when there is
    /// no such kind.
    /// </summary>
    /// <param name="notification_type">A name from <see cref="NotificationEnum"/>.</param>
    public SessionHandlerResult enableNotification(string notification_type) =>
        UpdateNotification(notification_type, record => record.setEnabled(true).setTimestamp(0));

    /// <summary>Stores that the player does not want this kind of notification. Refused when there is no such kind.</summary>
    /// <param name="notification_type">A name from <see cref="NotificationEnum"/>.</param>
    /// <param name="timestamp">The time of the decision, in Unix milliseconds.</param>
    public SessionHandlerResult disableNotification(string notification_type, long timestamp) =>
        UpdateNotification(notification_type, record => record.setEnabled(false).setTimestamp(timestamp));

    /// <summary>
    /// Stores that the player wants to be asked again later. Also counts how often that happened; after the number in the game data, the
    /// count starts again at 0.
    /// </summary>
    /// <param name="notification_type">A name from <see cref="NotificationEnum"/>.</param>
    /// <param name="timestamp">The time at which the player was asked, in Unix milliseconds.</param>
    public SessionHandlerResult notifyLater(string notification_type, long timestamp) =>
        UpdateNotification(notification_type, record => record.setTimestamp(timestamp)
            .setCounter(record.getCounter() < data.getNotificationCooldown().getLaterNotificationCounter() ? record.getCounter() + 1 : 0));

    /// <summary>Whether there is such a kind of notification. Also true for any number written as text.</summary>
    public bool notificationContains(string? notification) => Enum.TryParse<NotificationEnum>(notification, out _);

    /// <summary>Adds a new record for this kind of notification to the save, without checking whether there is one already.</summary>
    public NotificationPlayerState createNotification(string notification_type)
    {
        var notification = new NotificationPlayerState().setNotificationType(notification_type);
        PrivateState.addElementToNotifications(notification);
        return notification;
    }

    /// <summary>The neighbors' events that are going on now and whose reward the player has not collected.</summary>
    public List<NeighborEventGameData> getActiveNeighborEvents() =>
        data.getNeighborEvents().FindAll(e =>
            PrivateState.getOneOfNeighborEvents(e.getId()) == null && e.getStartDate() <= diffedTimestamp
                && diffedTimestamp <= e.getEndDate());

    /// <summary>
    /// Gives the reward of a neighbor's event, once: an item, coins and cash. Refused before and after the event, and when the barn is
    /// full.
    /// </summary>
    /// <param name="id">The event's id in the game data.</param>
    public SessionHandlerResult neighborEvent(int id)
    {
        if (data.getOneOfNeighborEvents(id) is not { } eventData)
            return Refused(WRONG_GAMEDATA, "such event object not exists");
        if (PrivateState.getOneOfNeighborEvents(id) != null)
            return Refused(WRONG_PLAYERSTATE, "event was complete before");
        if (diffedTimestamp < eventData.getStartDate())
            return Refused(WRONG_TIMER, "event still not started!");
        if (diffedTimestamp > eventData.getEndDate())
            return Refused(WRONG_TIMER, "event was finished before!");
        // The item comes first: when the barn is full, nothing is paid, and the player can collect the reward later. Some events give only
        // money.
        if (!string.IsNullOrWhiteSpace(eventData.getRewardId()) && new Barn(this).put(eventData.getRewardId(), 1).Refusal is { } refusal)
            return refusal;

        var balance = new Balance(this);
        if (eventData.getCoinsAmount() > 0)
            balance.addAmount(CurrencyType.COINS, eventData.getCoinsAmount());
        if (eventData.getCashAmount() > 0)
            balance.addAmount(CurrencyType.CASH, eventData.getCashAmount());
        PrivateState.addElementToNeighborEvents(new NeighborEventPlayerState().setId(id));
        return Done;
    }

    /// <summary>
    /// Pays <see cref="CompensationCash"/> to players who started when the game still needed a server. Refused the second time, and for new
    /// players.
    /// </summary>
    public SessionHandlerResult receiveCompensation()
    {
        if (PrivateState.getCompensationReceived())
            return Refused(WRONG_PLAYERSTATE, "Compensation is received");
        new Balance(this).addAmount(new PriceGameData().setCurrencyId(CurrencyType.CASH).setAmount(CompensationCash));
        return setCompensationReceived();
    }

    /// <summary>Prevents <see cref="receiveCompensation"/> from paying. New players get no compensation.</summary>
    public SessionHandlerResult setCompensationReceived()
    {
        PrivateState.setCompensationReceived(true);
        return Done;
    }

    /// <summary>
    /// Changes the record of a kind of notification, which is created if it is missing. Refused when there is no such kind.
    /// </summary>
    SessionHandlerResult UpdateNotification(string type, Action<NotificationPlayerState> update)
    {
        if (!notificationContains(type))
            return Refused(NOTIFICATION_TYPE_NOT_EXISTS, $"there is no such notification type {type}");
        update(PrivateState.getOneOfNotifications(type) ?? createNotification(type));
        return Done;
    }
}
