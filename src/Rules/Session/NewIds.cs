namespace com.bcv.qx.shared_session;

/// <summary>
/// Unique ids for new buildings, animals and so on. Each method returns the next id of its kind and uses it up in the save.
/// </summary>
public static class NewIds
{
    /// <summary>Takes an id for a new helicopter.</summary>
    public static int TakeHelicopterId(this IDGeneratorPlayerState ids) =>
        ids.setRescueUniqueId(ids.getRescueUniqueId() + 1).getRescueUniqueId() - 1;
    /// <summary>Takes an id for a new building or decoration.</summary>
    public static int TakeBuildingId(this IDGeneratorPlayerState ids) =>
        ids.setBuildingUniqueId(ids.getBuildingUniqueId() + 1).getBuildingUniqueId() - 1;
    /// <summary>Takes an id for a new animal.</summary>
    public static int TakeAnimalId(this IDGeneratorPlayerState ids) =>
        ids.setAnimalUniqueId(ids.getAnimalUniqueId() + 1).getAnimalUniqueId() - 1;
    /// <summary>Takes an id for a new road tile.</summary>
    public static int TakeRoadId(this IDGeneratorPlayerState ids) => ids.setRoadUniqueId(ids.getRoadUniqueId() + 1).getRoadUniqueId() - 1;
    /// <summary>Takes an id for a new wall tile.</summary>
    public static int TakeWallId(this IDGeneratorPlayerState ids) => ids.setWallUniqueId(ids.getWallUniqueId() + 1).getWallUniqueId() - 1;
    /// <summary>Takes an id for a plot that the player unlocks: the number of plots unlocked before it.</summary>
    public static int TakeExpansionId(this IDGeneratorPlayerState ids) =>
        ids.setExpansionUniqueId(ids.getExpansionUniqueId() + 1).getExpansionUniqueId() - 1;
    /// <summary>Takes an id for the receipt of a purchase for real money.</summary>
    public static int TakePurchaseId(this IDGeneratorPlayerState ids) => ids.setPurchaseId(ids.getPurchaseId() + 1).getPurchaseId() - 1;
    /// <summary>Takes an id for a new order.</summary>
    public static int TakeOrderId(this IDGeneratorPlayerState ids) =>
        ids.setOrderUniqueId(ids.getOrderUniqueId() + 1).getOrderUniqueId() - 1;
    /// <summary>Takes an id for an entertainer's deal.</summary>
    public static int TakeDealId(this IDGeneratorPlayerState ids) => ids.setAnimatorId(ids.getAnimatorId() + 1).getAnimatorId() - 1;
}
