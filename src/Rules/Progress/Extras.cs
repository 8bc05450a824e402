using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>What a player can be notified of. The names are stored in the save.</summary>
public enum NotificationEnum { All, AnimalRescueCenter, Production, Farms, Buildings, Harvest, FriendHelp, Fertilizer }

/// <summary>Small things that are done once or counted: ratings, hints, notifications, neighbours' events, compensation.</summary>
public class Extras : SessionHandler
{
    public const int Compensation = 100;

    public Extras(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    PrivateStatePlayerState Own => state.getPrivateState();

    public SessionHandlerResult rateGame()
    {
        Own.setGameRated(true);
        return Done;
    }

    public SessionHandlerResult completeHint(string id)
    {
        if (Own.getOneOfHints(id) is not { } hint)
            Own.addElementToHints(hint = new HintPlayerState().setDataId(id));
        hint.setCompletedTimes(hint.getCompletedTimes() + 1);
        return Done;
    }

    public SessionHandlerResult enableNotification(string notification_type) =>
        Notification(notification_type, record => record.setEnabled(true).setTimestamp(0));

    public SessionHandlerResult disableNotification(string notification_type, long timestamp) =>
        Notification(notification_type, record => record.setEnabled(false).setTimestamp(timestamp));

    /// <summary>Puts the question off. Its count starts anew behind the configured number.</summary>
    public SessionHandlerResult notifyLater(string notification_type, long timestamp) =>
        Notification(notification_type, record => record.setTimestamp(timestamp)
            .setCounter(record.getCounter() < data.getNotificationCooldown().getLaterNotificationCounter() ? record.getCounter() + 1 : 0));

    public bool notificationContains(string? notification) => Enum.TryParse<NotificationEnum>(notification, out _);

    public NotificationPlayerState createNotification(string notification_type)
    {
        var record = new NotificationPlayerState().setNotificationType(notification_type);
        Own.addElementToNotifications(record);
        return record;
    }

    public List<NeighborEventGameData> getActiveNeighborEvents() =>
        data.getNeighborEvents().FindAll(e =>
            Own.getOneOfNeighborEvents(e.getId()) == null && e.getStartDate() <= diffedTimestamp && diffedTimestamp <= e.getEndDate());

    public SessionHandlerResult neighborEvent(int id)
    {
        if (data.getOneOfNeighborEvents(id) is not { } reward)
            return Refused(WRONG_GAMEDATA, "such event object not exists");
        if (Own.getOneOfNeighborEvents(id) != null)
            return Refused(WRONG_PLAYERSTATE, "event was complete before");
        if (diffedTimestamp < reward.getStartDate())
            return Refused(WRONG_TIMER, "event still not started!");
        if (diffedTimestamp > reward.getEndDate())
            return Refused(WRONG_TIMER, "event was finished before!");
        // The item comes first: in a full barn nothing is paid, so that the event can be collected later. Some bring only money.
        if (!string.IsNullOrWhiteSpace(reward.getRewardId()) && new Barn(this).put(reward.getRewardId(), 1).Refusal is { } refusal)
            return refusal;

        var balance = new Balance(this);
        if (reward.getCoinsAmount() > 0)
            balance.addAmount(CurrencyType.COINS, reward.getCoinsAmount());
        if (reward.getCashAmount() > 0)
            balance.addAmount(CurrencyType.CASH, reward.getCashAmount());
        Own.addElementToNeighborEvents(new NeighborEventPlayerState().setId(id));
        return Done;
    }

    /// <summary>Cash for a player who comes from the time when the game needed a server.</summary>
    public SessionHandlerResult receiveCompensation()
    {
        if (Own.getCompensationReceived())
            return Refused(WRONG_PLAYERSTATE, "Compensation is received");
        new Balance(this).addAmount(new PriceGameData().setCurrencyId(CurrencyType.CASH).setAmount(Compensation));
        return setCompensationReceived();
    }

    public SessionHandlerResult setCompensationReceived()
    {
        Own.setCompensationReceived(true);
        return Done;
    }

    SessionHandlerResult Notification(string type, Action<NotificationPlayerState> answer)
    {
        if (!notificationContains(type))
            return Refused(NOTIFICATION_TYPE_NOT_EXISTS, $"there is no such notification type {type}");
        answer(Own.getOneOfNotifications(type) ?? createNotification(type));
        return Done;
    }
}
