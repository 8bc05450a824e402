using com.bcv.qx.entity.Dto;

namespace Client.Net;

/// <summary>
/// Reports player actions at the marketplace, the order center, the rescue center and with the entertainer to the server, after the rules
/// have carried them out. In local play, nothing is sent. A helicopter index is the position among the player's helicopters, a box index
/// that among its boxes, both from 0.
/// </summary>
public sealed partial class AppNetwork
{
    /// <summary>The player has bought one more shelf at the marketplace.</summary>
    public void BuyMarketplaceSlot() => Send(new BuyMarketplaceSlotRequestDto());

    /// <summary>The player has bought what lies on a shelf.</summary>
    /// <param name="index">The shelf, counted from 0.</param>
    public void BuyMarketplaceItem(int index) => Send(new BuyMarketplaceItemRequestDto().setIndex(index));

    /// <summary>The player has seen how the marketplace works.</summary>
    public void CompleteMarketplaceTutorial() => Send(new CompleteMarketplaceTutorialRequestDto());

    /// <summary>The player has made the first deal with the entertainer, which is free and the same for everybody.</summary>
    public void AnimatorCompleteLocalDealTutorial() => Send(new CompleteLocalDealTutorialRequestDto());

    /// <summary>The player has refused the entertainer's offer while visiting another zoo.</summary>
    public void CancelVisitorAnimator() => Send(new CancelVisitorDealRequestDto());

    /// <summary>The player has refused the entertainer's offer in the own zoo.</summary>
    public void CancelLocalAnimator() => Send(new CancelLocalDealRequestDto());

    /// <summary>The player has paid to end the waiting time for a new order.</summary>
    /// <param name="index">The order's slot, counted from 0.</param>
    public void OrderCenterSpeedUpOrder(int index) => Send(new SpeedUpSearchOrderRequestDto().setOrderIndex(index));

    /// <summary>The player has filled a box with items from the barn. The last box sends the helicopter off.</summary>
    public void RescueCenterPutItemToBox(int helicopterIndex, int boxIndex) =>
        Send(new PutItemToBoxRequestDto().setBoxIndex(boxIndex).setHelicopterIndex(helicopterIndex));

    /// <summary>The player has sent off a helicopter whose boxes are full. Nothing is put into a box.</summary>
    public void RescueCenterPutItemToBox(int helicopterIndex) => Send(new SendHelicopterRequestDto().setHelicopterIndex(helicopterIndex));

    /// <summary>The player has paid to end a flight at once. The helicopter must still be unloaded.</summary>
    public void RescueCenterSpeedUp(int helicopterIndex) => Send(new SpeedUpHelicopterRequestDto().setHelicopterIndex(helicopterIndex));

    /// <summary>The player has watched an advert to shorten a flight.</summary>
    public void RescueCenterSpeedUpAd(int helicopterIndex) => Send(new SpeedUpHelicopterAdRequestDto().setHelicopterIndex(helicopterIndex));

    /// <summary>The player has asked friends to fill a box.</summary>
    public void RescueCenterRequestHelp(int helicopterIndex, int boxIndex) =>
        Send(new RequestHelpRequestDto().setHelicopterIndex(helicopterIndex).setBoxIndex(boxIndex));

    /// <summary>The player has filled a friend's box with items from the own barn.</summary>
    /// <param name="helicopterIndex">The unique id of the friend's flight, not an index.</param>
    public void RescueCenterHelpFriend(string friendId, int helicopterIndex, int boxIndex) =>
        Send(new HelpFriendRequestDto().setFriendId(friendId).setHelicopterUniqueId(helicopterIndex).setBoxIndex(boxIndex));

    /// <summary>Asks for the state of a friend's flight. The game does not use this request, and ignores the answer.</summary>
    /// <param name="helicopterIndex">The unique id of the friend's flight, not an index.</param>
    public void RescueCenterGetHelicopterStatus(string friendId, int helicopterIndex) =>
        Send(new GetHelicopterStatusRequestDto().setFriendId(friendId).setHelicopterUniqueId(helicopterIndex));
}
