namespace com.bcv.qx.shared_session.analytics;

/// <summary>
/// The names of the analytics events and of their parameters. In them, a community is a service building, and an expansion a plot of land.
/// </summary>
public static class AnalyticKeys
{
    public const string
        KEY_PURCHASE = "purchase",
        KEY_PAYMENT = "payment",
        KEY_LEVEL_UP = "levelUp",
        KEY_MILESTONE_UP = "milestoneUp",
        KEY_DAILY_BONUS = "collectDailyBonus",
        KEY_GET_CURRENCY = "getCurrency",
        KEY_UPGRADE_BARN = "upgradeBarn",
        KEY_START_COMMUNITY = "startCommunity",
        KEY_START_HABITAT = "startHabitat",
        KEY_FINISH_COMMUNITY = "finishCommunity",
        KEY_FINISH_HABITAT = "finishHabitat",
        KEY_UNLOCK_EXPANSION = "unlockExpansion",
        KEY_COMPLETE_ORDER = "completeOrder",
        KEY_COMPLETE_ORDER_ITEM = "completeOrderItem",
        KEY_CANCEL_ORDER = "cancelOrder",
        KEY_CANCEL_ORDER_ITEM = "cancelOrderItem",
        KEY_SETUP_ORDER = "newOrder",
        KEY_SETUP_ORDER_ITEM = "newOrderItem",
        KEY_BUY_ANIMAL = "getAnimal",
        KEY_COMPLETE_HELICOPTER = "completeHeli",
        KEY_COMPLETE_HELICOPTER_ITEM = "completeHeliItem",
        KEY_SETUP_HELICOPTER = "newHeli",
        KEY_SETUP_HELICOPTER_ITEM = "newHeliItem",
        KEY_SET_DEAL = "newAnimatorDeal",
        KEY_CANCEL_DEAL = "cancelAnimatorDeal",
        KEY_ACCEPT_DEAL = "acceptAnimatorDeal";

    public const string
        PARAM_PLAYER_LEVEL = "player_level",
        // 1 when the currency was bought for real money, else 0.
        PARAM_CURRENCY_PURCHASED = "purchased",
        PARAM_PLAYER_MILESTONE = "player_milestone",
        PARAM_COMMUNITY_ID = "community_id",
        // How much cash that was bought for real money was spent on the goods.
        PARAM_SPENT_BOUGHT_CASH = "spent_bought_cash",
        PARAM_HABITAT_ID = "habitat_id",
        // Tenths of the way to the player's next level, from 0 to 9.
        PARAM_EXP_GROUP = "exp_group",
        PARAM_EXPANSION_ID = "expansion_id",
        PARAM_PURCHASE_ID = "purchase_id",
        // How many plots the player had bought before.
        PARAM_EXPANSION_UNLOCK_NUM = "expansion_unlock_num",
        PARAM_PAYMENT_ID = "payment_id",
        PARAM_ALGORITHM_VERSION = "algo_ver",
        // The price of a payment without the app store's share.
        PARAM_PAYMENT_PRICE = "payment_price",
        PARAM_TEMPLATE_NAME = "template_name",
        // The id of the product that was paid for.
        PARAM_PAYMENT_NAME = "payment_name",
        PARAM_ITEM_NAME = "item_name",
        PARAM_PURCHASE_TYPE = "purchase_type",
        PARAM_ITEM_AMOUNT = "item_amount",
        PARAM_PURCHASE_AMOUNT = "purchase_amount",
        // How many of the item's pieces had been bought instead of produced.
        PARAM_ITEM_BOUGHT_AMOUNT = "item_bought_amount",
        PARAM_PURCHASE_PRICE = "purchase_price",
        PARAM_ANIMAL_ID = "animal_id",
        PARAM_PURCHASE_CURRENCY = "purchase_currency",
        PARAM_BOUGHT_ANIMAL_CARD_AMOUNT = "bought_card_amount",
        PARAM_UPGRADE_LEVEL = "upgrade_level",
        PARAM_REWARD_NAME = "reward_name",
        PARAM_CURRENCY = "currency",
        PARAM_REWARD_AMOUNT = "reward_amount",
        PARAM_AMOUNT = "amount",
        PARAM_REWARD_MIN = "reward_min_amount",
        PARAM_ANIMATOR_TYPE = "animator_type",
        PARAM_REWARD_MAX = "reward_max_amount",
        // Stands before the name of a currency: the part of it that was bought for real money.
        PREFIX_PARAM_BOUGHT = "bought_",
        PARAM_REWARD_CHANCE = "reward_drop_chance";
}
