namespace com.bcv.qx.shared_session.handlers;

/// <summary>Tells a season pass what the player does. There is no season pass yet, so all methods are empty.</summary>
public class ZooPass : SessionHandler
{
    public ZooPass(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public ZooPass(SessionHandler parent) : base(parent) { }

    public void updateCompleteOrderProgress() { }
    public void updateCompleteOrderWithBoxProgress() { }
    public void updateGetFromOrderMaterialProgress(string materialId) { }
    public void updateRescuePutItexToBoxProgress() { }
    public void updateRescueSendHelicopterProgress() { }
    public void updateRescueCollectHelicopterProgress() { }
    public void updateRescueAskHelpProgress() { }
    public void updateRescueHelpFriendProgress() { }
    public void updateFarmCollectProgress(string itemId) { }
    public void updateProductionCollectProgress(string itemId) { }
    public void updateFieldCollectProgress(string itemId) { }
    public void updateFeedAnimalProgress(string itemToCraft) { }
    public void updateStartProductionProgress(string itemToCraft) { }
    public void updateStartFieldProgress(string itemToCraft) { }
    public void updateGotProductionFromProgress(string buildingId) { }
    public void updateFarmCollectProgress() { }
    public void updateFieldCollectProgress() { }
    public void updateGotCareProgress(string careId) { }
    public void updateUseCareProgress(string careId) { }
    public void updateCareAnimalProgress(string buildingId) { }
    public void updateOpenTerritoryProgress() { }
    public void updatePlaceDecorationProgress() { }
    public void updatePlaceRoadProgress() { }
    public void updateCompleteAnimatorDealProgress() { }
    public void updateVisitFriendProgress() { }
    public void updateSellSomeItemsFromBarnProgress() { }
    public void updateSpentCoinsProgress(int amount) { }
    public void updateGainCoinsProgress(int amount) { }
    public void updateGainFertilizerProgress(int amount) { }
    public void updateUseFertilizerProgress(int amount) { }
}
