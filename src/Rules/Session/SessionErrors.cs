namespace com.bcv.qx.shared_session;

/// <summary>The reasons for which rules refuse commands. The server uses the same codes.</summary>
public static class SessionErrors
{
    public const int
        NONE = 2000,
        // Too little of any currency, not only of coins.
        LOW_COINS = 2001,
        POS_NOT_AVAIL = 2002,
        // The player's level is too low.
        LOW_EXP = 2003,
        // The game data lacks the id, or has no valid value for it.
        WRONG_GAMEDATA = 2004,
        // The save lacks the id, or does not allow the command now.
        WRONG_PLAYERSTATE = 2005,
        // It is too early or too late for the command.
        WRONG_TIMER = 2006,
        WRONG_INPUT = 2007,
        BATCH_ELEMENT_NOT_EXISTS = 2008,
        // The price differs from the one that the player saw, or the game data has none.
        WRONG_SPEEDUP_PRICE = 2009,
        ELEMENT_NOT_EXISTS = 2010,
        MAX_FARM_ANIMALS = 2011,
        NO_FEED = 2012,
        NO_PLACE_IN_BARN = 2013,
        NO_SUCH_ITEM_IN_BARN = 2014,
        MAX_UPGRADE_LEVEL_REACHED = 2015,
        // There are no more slots to buy, or the merge board is full.
        MAX_NUMBER_OF_SLOTS_REACHED = 2016,
        NO_SPARE_BREEDING_SLOT_AVAILABLE = 2017,
        // The habitat has all its animals.
        NO_SUCH_ZOO_ANIMAL = 2018,
        ANIMALS_NOT_BREEDABLE = 2019,
        // The player's level, not the animal's, is too low.
        ANIMAL_LOW_EXP = 2020,
        NO_SUCH_BREEDING_PAIR = 2021,
        NO_PLACE_IN_HABITAT = 2022,
        ANIMAL_MAX_LEVEL_REACHED = 2023,
        // The building's queue or the merge board's storage is full.
        NO_SPARE_SLOT = 2024,
        RESCUE_TEAM_NOT_EXISTS = 2025,
        RESCUE_TEAM_NOT_SENT = 2026,
        ITEM_CANNOT_BE_CRAFTED_HERE = 2027,
        NOT_ENOUGH_ITEMS_IN_BARN = 2028,
        NO_ITEM_FROM_RECIPE_FOUND = 2029,
        QUEUE_IS_EMPTY = 2030,
        NO_SUCH_ITEM_IN_QUEUE = 2031,
        // There is nothing to speed up.
        QUEUE_IS_NOT_READY = 2032,
        // The zoo has too few visitors.
        LOW_POPULATION = 2033,
        UNREACHABLE_EXPANSION = 2034,
        // There would be a gap before this slot of the order center.
        UNREACHABLE_ORDER = 2035,
        UNAVAILABLE_METHOD = 2036,
        ACHIEVEMENT_NOT_READY = 2037,
        ACHIEVEMENT_MAX_STAGE = 2038,
        QUEST_WAS_COMPLETED = 2039,
        // The quest is not ready.
        QUEST_INST_READY = 2040,
        HELICOPTER_NOT_SET = 2041,
        HELI_BOX_COMPLETED_ALREADY = 2042,
        MAX_FIELDS_BUILT = 2043,
        LEVEL_UP_DID_NOT_HAPPEN = 2044,
        ZOO_NAME_TOO_LONG = 2045,
        ZOO_NAME_BAD_SYMBOLS = 2046,
        ZOO_NAME_TOO_SHORT = 2047,
        HELI_BOXES_NOT_COMPLETED = 2048,
        NOT_ENOUGHT_ACCESS_RIGHT = 2049,
        // An entertainer's deal is still open.
        OBJECT_NOT_NULL = 2050,
        // This and the next one are about the tutorial for entertainers' deals.
        FEATURE_TUTORIAL_NOT_COMPLETED = 2051,
        FEATURE_TUTORIAL_ALREADY_COMPLETED = 2052,
        // The two merge pieces have different levels.
        WRONG_LEVEL = 2053,
        HINT_NO_MORE_RETRIES = 2054,
        MILESTONE_ALREADY_COMPLETED = 2055,
        NOT_ENOUGHT_VISITORS_FOR_MILESTONE = 2056,
        MILESTONE_TUTORIAL_ALREADY_COMPLETED = 2057,
        DAILY_FOR_TODAY_ALREADY_COLLECTED = 2058,
        NOTIFICATION_TYPE_NOT_EXISTS = 2059,
        MAX_AD_IN_RESCUE_FOR_TODAY = 2060,
        FERTILIZER_TUTORIAL_ALREADY_COMPLETED = 2061,
        ENERGY_MAXED = 2062,
        NO_SUCH_ITEM_ON_BOARD = 2063,
        BOARD_CELL_OCCUPIED = 2064,
        // The merge board's store has sold its limited offer of energy.
        MAX_AD_MERGE_STORE_FOR_REFRESH = 2065,
        MARKETPLACE_TUTORIAL_ALREADY_COMPLETED = 2066,
        MERGE_TUTORIAL_ALREADY_COMPLETED = 2067,
        // The tutorial about feeding farm animals.
        SOW_TUTORIAL_ALREADY_COMPLETED = 2068,
        WRONG_ITEM_PRICE = 2069;
}
