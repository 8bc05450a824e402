namespace com.bcv.qx.shared_session;

/// <summary>Numbers for new things; each is given out once.</summary>
public static class NewIds
{
    public static int NextHelicopter(this IDGeneratorPlayerState ids) =>
        ids.setRescueUniqueId(ids.getRescueUniqueId() + 1).getRescueUniqueId() - 1;
    public static int NextBuilding(this IDGeneratorPlayerState ids) =>
        ids.setBuildingUniqueId(ids.getBuildingUniqueId() + 1).getBuildingUniqueId() - 1;
    public static int NextAnimal(this IDGeneratorPlayerState ids) =>
        ids.setAnimalUniqueId(ids.getAnimalUniqueId() + 1).getAnimalUniqueId() - 1;
    public static int NextRoad(this IDGeneratorPlayerState ids) => ids.setRoadUniqueId(ids.getRoadUniqueId() + 1).getRoadUniqueId() - 1;
    public static int NextWall(this IDGeneratorPlayerState ids) => ids.setWallUniqueId(ids.getWallUniqueId() + 1).getWallUniqueId() - 1;
    public static int NextExpansion(this IDGeneratorPlayerState ids) =>
        ids.setExpansionUniqueId(ids.getExpansionUniqueId() + 1).getExpansionUniqueId() - 1;
    public static int NextPurchase(this IDGeneratorPlayerState ids) => ids.setPurchaseId(ids.getPurchaseId() + 1).getPurchaseId() - 1;
    public static int NextOrder(this IDGeneratorPlayerState ids) => ids.setOrderUniqueId(ids.getOrderUniqueId() + 1).getOrderUniqueId() - 1;
    public static int NextDeal(this IDGeneratorPlayerState ids) => ids.setAnimatorId(ids.getAnimatorId() + 1).getAnimatorId() - 1;
}
