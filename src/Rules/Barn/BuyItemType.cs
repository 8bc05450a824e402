namespace com.bcv.qx.shared_session;

/// <summary>
/// The purpose for which missing items are bought. It decides how analytics name the purchase, and whether the items are counted as bought
/// until they are used. The boxes are those of the first, second and third helicopter.
/// </summary>
public static class BuyItemType
{
    public const int
        // Feed, ingredients, and items for a friend's helicopter.
        UNTRACKABLE = 0,
        BUY_ANIMAL = 1,
        BARN_UPGRADE = 2,
        FINISH_BUILDING = 3,
        UNLOCK_EXPANSION = 4,
        SEND_ORDER = 5,
        PUT_RESCUE_1_BOX = 6,
        PUT_RESCUE_2_BOX = 7,
        PUT_RESCUE_3_BOX = 8,
        FINISH_CARE = 9,
        UPGRADE_FERTILIZER_FACTORY = 10;
}
