namespace Fixtures;

static partial class GrownConfiguration
{
    public static readonly string[] Crops =
    [
        "wheat", "corn", "carrot", "cotton", "raspberry", "orange", "tomato", "strawberry", "potato", "apple", "lemon", "olives",
        "rice", "blackberry", "cherry", "cacao", "banana", "fish", "lobster", "shrimp", "moss_arctic",
    ];

    /// <summary>The shops, with the items that they make.</summary>
    public static readonly (string Building, string[] Products)[] Shops =
    [
        ("feedmill", ["chicken_feed", "cow_feed", "pig_feed", "sheep_feed"]),
        ("bakery", ["bread", "bread_corn", "baguette", "cookie", "pizza", "bread_banana"]),
        ("beverage", ["fresh_apple", "fresh_orange", "smoothie_berry", "smoothie_chocolate", "cocktail_vitamin", "milkshake"]),
        ("dairy", ["cream", "butter", "cheese", "yougurt_orange", "yougurt_berry"]),
        ("fastfood", ["salad", "sushi", "burger_black", "sandwich", "fries_french", "cheeseburger", "bacon_eggs"]),
        ("clothes", ["shirt", "t_shirt", "sweater", "scarf", "hat"]),
        ("icecream", ["icecream_strawberry", "popsicle_cherry", "icecream_chocolate", "icecream_banana", "icecream_rasberry_stick",
            "icecream_vanilla", "icecream_multivitamin_stick"]),
    ];

    /// <summary>Each farm has several sizes (tiers), and each size has a breed of its own.</summary>
    public static readonly (string Family, string Breed, int Tiers, string Product, string Feed)[] Farms =
    [
        ("farm_chicken", "chicken_", 3, "egg", "chicken_feed"), ("farm_cow", "cow_", 3, "milk", "cow_feed"),
        ("farm_pig", "pig_", 3, "bacon", "pig_feed"), ("farm_sheep", "sheep_", 2, "wool", "sheep_feed"),
    ];

    static List<GameItemGameData> Items()
    {
        List<GameItemGameData> made =
        [
            .. Crops.Select((id, n) =>
                Item(new BasicGoodGameData(), id, n + 1).setCraftingTime((n + 1) * Minute).setRequiredCoins(Price(1 + n / 3))),
            .. Shops.SelectMany((shop, s) => shop.Products.Select((id, n) =>
                Crafted(id, (5 * s + 2 * n) % Crops.Length, (n + 1) * 10 * Minute))),
            .. Farms.Select(farm => Product(farm.Product, Need(farm.Feed, 1), 20 * Minute, level: 10)),
            .. ItemIds("card_").Select(id => Item(new AnimalCardGameData(), id, 1)),
            .. CareItems.Select(id => Item(new CareItemGameData(), id, 1).setMaxAmount(50)),
        ];
        // The rest: materials, and items that were added to the game's tables later.
        return [.. made, .. ItemIds("").Except(made.Select(item => item.getId())).Select(id => Item(new GameItemGameData(), id, 1))];
    }

    /// <summary>An item that a shop makes from two of a crop.</summary>
    /// <param name="crop">The index in <see cref="Crops"/>.</param>
    /// <param name="time">Milliseconds.</param>
    static FinishedGoodGameData Crafted(string id, int crop, long time) => Product(id, Need(Crops[crop], 2), time, level: crop + 1);

    /// <summary>An item that is made from another one.</summary>
    /// <param name="time">Milliseconds.</param>
    static FinishedGoodGameData Product(string id, RequiredItemGameData input, long time, int level) =>
        Item(new FinishedGoodGameData(), id, level).setCraftedAmount(1).setCraftingTime(time).setRequiredItems([input]);

    /// <summary>
    /// Sets the values that all items have, and returns the item. Those of higher levels have higher prices and give more experience.
    /// </summary>
    static T Item<T>(T item, string id, int level) where T : GameItemGameData
    {
        item.setId(id).setRequiredLevel(level).setBonusExp(2 + level).setHeliExp(1 + level)
            .setBuynowPrice(Price(1 + level / 5, Cash)).setSellPrice(Price(5 * level));
        return item;
    }

    /// <summary>A level of the fertilizer building, from 0. Higher ones hold more and fill faster.</summary>
    static FertilizerGameData FertilizerLevel(int level) => new FertilizerGameData()
        .setMaxAmount(5 + 5 * level).setPlayerLevel(10 + 5 * level).setRechargeTime((8 - level) * Hour)
        .setRequiredCurrency(Price(1000 * level)).setRequiredMaterials(Materials("support", 2 * level).getRequiredItems());

    static MarketplaceGameData Marketplace() => new MarketplaceGameData()
        .setInitialSlots(4).setMaxSlots(12).setItemsPriceCoef(0.5f).setRefreshPrice(Price(5, Cash)).setRefreshTimer(6 * Hour)
        .setAddSlotsPrice(Many(8, n => new MarketplaceSlotGameData().setSlotNumber(4 + n).setPrice(Price(10 + 5 * n, Cash))));
}
