using com.bcv.qx.entity.Dto;

namespace Client.Net;

/// <summary>Player actions at the marketplace, the order center, the rescue center and with the entertainer.</summary>
public sealed partial class AppNetwork
{
    public void BuyMarketplaceSlot() => Send(new BuyMarketplaceSlotRequestDto());
    public void BuyMarketplaceItem(int index) => Send(new BuyMarketplaceItemRequestDto().setIndex(index));
    public void CompleteMarketplaceTutorial() => Send(new CompleteMarketplaceTutorialRequestDto());

    public void AnimatorCompleteLocalDealTutorial() => Send(new CompleteLocalDealTutorialRequestDto());

    /// <summary>The player has refused the entertainer's offer while visiting another zoo.</summary>
    public void CancelVisitorAnimator() => Send(new CancelVisitorDealRequestDto());

    /// <summary>The player has refused the entertainer's offer in the own zoo.</summary>
    public void CancelLocalAnimator() => Send(new CancelLocalDealRequestDto());

    public void OrderCenterSpeedUpOrder(int index) => Send(new SpeedUpSearchOrderRequestDto().setOrderIndex(index));

    public void RescueCenterPutItemToBox(int helicopterIndex, int boxIndex) =>
        Send(new PutItemToBoxRequestDto().setBoxIndex(boxIndex).setHelicopterIndex(helicopterIndex));

    /// <summary>Sends off a helicopter whose boxes are full.</summary>
    public void RescueCenterPutItemToBox(int helicopterIndex) => Send(new SendHelicopterRequestDto().setHelicopterIndex(helicopterIndex));
    public void RescueCenterSpeedUp(int helicopterIndex) => Send(new SpeedUpHelicopterRequestDto().setHelicopterIndex(helicopterIndex));
    public void RescueCenterSpeedUpAd(int helicopterIndex) => Send(new SpeedUpHelicopterAdRequestDto().setHelicopterIndex(helicopterIndex));

    /// <summary>The player has asked friends to fill a box.</summary>
    public void RescueCenterRequestHelp(int helicopterIndex, int boxIndex) =>
        Send(new RequestHelpRequestDto().setHelicopterIndex(helicopterIndex).setBoxIndex(boxIndex));

    /// <summary>The player has filled a friend's box.</summary>
    /// <param name="helicopterIndex">The unique id of the friend's flight, not an index.</param>
    public void RescueCenterHelpFriend(string friendId, int helicopterIndex, int boxIndex) =>
        Send(new HelpFriendRequestDto().setFriendId(friendId).setHelicopterUniqueId(helicopterIndex).setBoxIndex(boxIndex));

    /// <summary>Asks for the state of a friend's flight. The game does not use this request, and ignores the answer.</summary>
    /// <param name="helicopterIndex">The unique id of the friend's flight, not an index.</param>
    public void RescueCenterGetHelicopterStatus(string friendId, int helicopterIndex) =>
        Send(new GetHelicopterStatusRequestDto().setFriendId(friendId).setHelicopterUniqueId(helicopterIndex));
}
