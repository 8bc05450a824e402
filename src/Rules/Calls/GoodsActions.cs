using static com.bcv.qx.shared_session.realtime.RpcErrors;

namespace com.bcv.qx.shared_session.realtime;

/// <summary>
/// Takes items out of the player's barn. Refused when there are too few. An item of which none is left stays listed with amount 0.
/// </summary>
public class RemoveItemFromBarnAction : QxPlayerStateInteraction
{
    /// <summary>The item's id.</summary>
    public string item { get; set; } = "";
    /// <summary>How many pieces are taken.</summary>
    public int qty { get; set; }

    /// <summary>The barn's record of the item; null when there is none.</summary>
    GameItemPlayerState? BarnItem => PrivateState.getOneOfGameItems(item);

    /// <summary>Sets the item's id.</summary>
    public RemoveItemFromBarnAction setItem(string item) { this.item = item; return this; }

    /// <summary>Sets how many pieces are taken.</summary>
    public RemoveItemFromBarnAction setQty(int qty) { this.qty = qty; return this; }

    public override void perform() => BarnItem?.setAmount(BarnItem.getAmount() - qty);

    public override SessionHandlerResult validate()
    {
        if (BarnItem is not { } barnItem)
            return new(SessionErrors.NO_SUCH_ITEM_IN_BARN, "no item found to withdraw");
        if (barnItem.getAmount() < qty)
            return new(SessionErrors.NOT_ENOUGH_ITEMS_IN_BARN, "no item found to withdraw");
        return Done;
    }
}

/// <summary>Fills a box of the player's helicopter on behalf of a friend. Nothing is taken from the friend's barn here.</summary>
public class HelpPutItemIntoBoxAction : QxPlayerStateInteraction
{
    /// <summary>How many last helpers the save keeps. The oldest one is removed for a new one.</summary>
    const int MaxStoredHelpers = 20;

    /// <summary>When the friend helped, in Unix milliseconds.</summary>
    public long time { get; set; }
    /// <summary>The helicopter's unique id, not its index.</summary>
    public int helicopter_id { get; set; }
    /// <summary>The box's index in the helicopter.</summary>
    public int box_id { get; set; }
    /// <summary>The id of the item that the friend puts in. It must be the one that the box requires.</summary>
    public string item_to_put { get; set; } = "";

    /// <summary>The box to fill; null when the helicopter or the box does not exist.</summary>
    RescueItemRequiredPlayerState? Box => Helicopter?.getRequireItems().ElementAtOrDefault(box_id);
    /// <summary>The player's helicopter with this id; null when it has left.</summary>
    RescueHelicopterPlayerState? Helicopter =>
        State.getPublicState().getRescueCenter().getHelicopters().Find(h => h?.getUniqueId() == helicopter_id);

    /// <summary>When the friend helped, in Unix milliseconds.</summary>
    public long getTime() => time;

    /// <summary>The helicopter's unique id, not its index.</summary>
    public int getHelicopter_id() => helicopter_id;

    /// <summary>The box's index in the helicopter.</summary>
    public int getBox_id() => box_id;

    /// <summary>The id of the item that the friend puts in.</summary>
    public string getItem_to_put() => item_to_put;

    /// <summary>Sets when the friend helped, in Unix milliseconds.</summary>
    public HelpPutItemIntoBoxAction setTime(long time) { this.time = time; return this; }

    /// <summary>Sets the helicopter's unique id, not its index.</summary>
    public HelpPutItemIntoBoxAction setHelicopterId(int id) { helicopter_id = id; return this; }

    /// <summary>Sets the box's index in the helicopter.</summary>
    public HelpPutItemIntoBoxAction setBoxId(int id) { box_id = id; return this; }

    /// <summary>Sets the id of the item that the friend puts in.</summary>
    public HelpPutItemIntoBoxAction setItemToPut(string item) { item_to_put = item; return this; }

    /// <summary>Always succeeds: when help comes too late, the call is valid but changes nothing.</summary>
    public override SessionHandlerResult validate() => Done;

    /// <summary>Succeeds when the box still needs this item, and is refused otherwise. Changes nothing.</summary>
    public SessionHandlerResult validateReal()
    {
        if (Helicopter == null)
            return new(PRECONDITIONS_NOT_MET, "No such heli found");
        if (Box is not { } box)
            return new(PRECONDITIONS_NOT_MET, "No such box found");
        if (box.getCompleteStatus())
            return new(OP_ALREADY_EXECUTED, "Box already filled, can't");
        if (box.getId() != item_to_put)
            return new(PRECONDITIONS_NOT_MET, "Item which is going to be put into box is not the same which is required");
        return Done;
    }

    /// <summary>
    /// Marks the box as full and adds the friend to the list of the player's last helpers. Does nothing if the box no longer needs this
    /// item.
    /// </summary>
    public override void perform()
    {
        if (!validateReal().getState())
            return;
        Box!.setCompleteStatus(true).setHelpedBy(sender_id);
        var helpers = PrivateState.getLastHelpers();
        if (helpers.Count >= MaxStoredHelpers)
            helpers.RemoveAt(0);
        helpers.Add(new UserHelpPlayerState().setId(sender_id).setHelped(time));
    }
}
