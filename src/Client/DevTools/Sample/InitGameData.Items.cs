using System.Globalization;

namespace Client.DevTools;

sealed partial class InitGameData
{
    /// <summary>Farm animals, and the goods that they give.</summary>
    static readonly (string Id, string Product)[] farmAnimals =
        [("Cow", "Milk"), ("Pig", "Bacon"), ("Chicken", "Egg"), ("Sheep", "Wool")];

    /// <summary>
    /// Zoo animals: the level at which they are available, the visitors that they attract, and the number of cards that each costs.
    /// </summary>
    static readonly (string Id, int Level, int Visitors, string Card, int Cards)[] zooAnimals =
    [
        ("Bison", 5, 150, "card_bison", 5), ("Deer", 5, 150, "card_deer", 5), ("Fox", 5, 150, "card_fox", 5),
        ("Horse", 5, 150, "card_horse", 5), ("Raccoon", 5, 150, "card_raccoon", 5), ("Wolf", 5, 150, "card_wolf", 5),
        ("Elephant_Jungle", 5, 150, "card_elephant_jungle", 5), ("Gorilla", 5, 150, "card__gorilla", 5),
        ("Monkey", 5, 150, "card__monkey", 5), ("Tiger", 5, 150, "card_tiger", 5), ("Cougar", 5, 150, "card_cougar", 5),
        ("MountainGoat", 5, 150, "card__goat", 5), ("Elephant_Savanna", 1, 150, "card_elephant", 5),
        ("Gazelle", 5, 150, "card_gazelle", 5), ("Giraffe", 5, 150, "card_giraffe", 5), ("Hippo", 5, 150, "card_hippo", 5),
        ("Lion", 5, 150, "card_lion", 5), ("zebra1", 5, 15, "card_zebra", 5), ("zebra2", 5, 25, "card_zebra", 15),
        ("zebra3", 5, 35, "card_zebra", 25), ("zebra4", 5, 45, "card_zebra", 35),
    ];

    /// <summary>Crops: the prices in the barn, the time to grow in milliseconds, and the coins that sowing costs.</summary>
    static readonly (string Id, int Experience, int Buy, int Sell, int Level, long Time, int Coins)[] fieldItems =
    [
        ("apple", 7, 8, 15, 23, 10800000, 9), ("banana", 100, 10, 15, 8, 5000, 50), ("carrot", 250, 25, 30, 9, 5000, 30),
        ("wheat", 300, 30, 35, 10, 5000, 100), ("corn", 400, 40, 45, 11, 5000, 100), ("cotton", 450, 45, 50, 12, 5000, 100),
        ("orange", 650, 65, 70, 13, 5000, 50), ("tomato", 700, 70, 75, 14, 5000, 100), ("potato", 50, 5, 10, 15, 5000, 100),
        ("rice", 50, 5, 10, 15, 5000, 100), ("cacao", 50, 5, 10, 15, 5000, 50), ("strawberry", 50, 5, 10, 15, 5000, 50),
        ("raspberry", 50, 5, 10, 15, 5000, 50),
    ];

    /// <summary>Goods that are made of others. The amount is the number of pieces that come out, and the time is in milliseconds.</summary>
    static readonly (string Id, string Ingredients, int Amount, long Time, int Level, int Experience, int Buy, int Sell)[] craftedItems =
    [
        ("bread", "1 wheat", 1, 35000, 1, 100, 10, 0), ("bread_corn", "1 corn + 1 wheat", 1, 35000, 1, 100, 10, 10),
        ("cookie", "2 corn + 2 wheat", 1, 35000, 1, 100, 10, 0), ("pizza", "2 cheese + 2 tomato + 2 wheat", 1, 35000, 1, 100, 10, 0),
        ("milk", "1 cow_feed", 1, 350000, 1, 100, 10, 0), ("egg", "1 chicken_feed", 1, 35000, 1, 100, 10, 0),
        ("wool", "1 sheep_feed", 1, 35000, 1, 100, 10, 0), ("bacon", "1 pig_feed", 1, 35000, 1, 100, 10, 0),
        ("popsicle_cherry", "1 wheat + 1 corn", 1, 35000, 1, 100, 10, 10),
        ("icecream_banana", "1 carrot + 1 milk", 2, 40000, 1, 150, 15, 15),
        ("icecream_chocolate", "1 banana + 1 bacon", 4, 45000, 1, 150, 25, 25),
        ("ice_fruit", "1 banana + 1 bacon", 4, 50000, 1, 150, 25, 25),
        ("icecream_strawberry", "1 banana + 1 bacon", 4, 55000, 1, 150, 25, 25),
        ("icecream_vanilla", "1 banana + 1 bacon", 4, 60000, 1, 150, 25, 25),
        ("cheeseburger", "2 wheat + 1 corn", 1, 90000, 9, 100, 10, 10), ("sandwich", "3 carrot + 1 milk", 2, 35000, 10, 150, 15, 15),
        ("bacon_eggs", "2 wheat + 2 cotton", 3, 40000, 11, 150, 20, 20), ("fries_french", "1 carrot", 4, 45000, 12, 150, 25, 25),
        ("burger_black", "1 carrot", 4, 50000, 13, 150, 25, 25), ("baguette", "1 carrot + 3 wheat", 4, 55000, 14, 150, 25, 25),
        ("chicken_feed", "2 wheat + 1 corn", 3, 25000, 1, 100, 10, 10), ("cow_feed", "3 carrot + 1 milk", 2, 200000, 10, 150, 15, 15),
        ("sheep_feed", "2 wheat + 2 cotton + 10 moss_arctic", 3, 300000, 15, 150, 20, 20),
        ("pig_feed", "1 banana + 3 bacon", 4, 400000, 20, 150, 25, 25),
    ];

    /// <summary>Items with the same price and experience. The time is in milliseconds.</summary>
    static readonly (string Id, int Level, long Time)[] otherItems =
    [
        ("moss_arctic", 1, 0), ("berry_smoothie", 1, 0), ("blackberry", 15, 5000), ("cheese", 1, 5000), ("cherry", 15, 5000),
        ("chocolate_smoothie", 1, 0), ("cocktail_vitamin", 1, 0), ("cream", 1, 0), ("fish", 1, 0), ("lemon", 15, 5000),
        ("lobster", 1, 0), ("milkshake", 1, 0), ("olives", 15, 5000), ("juice_orange", 1, 0), ("salad", 15, 5000), ("scarf", 1, 5000),
        ("shirt", 1, 5000), ("shrimp", 1, 5000), ("sushi", 1, 5000), ("sweater", 1, 5000), ("t_shirt", 1, 5000),
        ("icecream_vanilla", 1, 5000),
    ];

    /// <summary>The ids of all animal cards, without the "card_" at their beginning.</summary>
    static readonly string[] cards =
    [
        "tiger", "elephant", "giraffe", "gorilla", "bison", "cougar", "deer", "fox", "gazelle", "hippo", "elephant_jungle", "lion",
        "monkey", "goat", "raccoon", "wolf", "horse", "zebra",
    ];

    static List<AnimalGameData> CreateAnimals() =>
    [
        .. farmAnimals.Select(row => new FarmAnimalGameData().setCraftedItem(row.Product)
            .setPriceRequirements([.. ((int[])[15, 25, 35, 45]).Select(price => CreatePrice(price, 1))]).setId(row.Id).setExpBonus(100)),
        .. zooAnimals.Select(row => new ZooAnimalGameData().setRequiredLevel(row.Level).setVisitors(row.Visitors)
            .setRequiredCards(CreateRequiredItem(row.Card, row.Cards)).setId(row.Id).setExpBonus(100)),
    ];

    static List<GameItemGameData> CreateItems() =>
    [
        .. fieldItems.Select(row => CreateBasicItem(row.Id, row.Experience, row.Buy, row.Sell, row.Level, row.Time, row.Coins)),
        .. craftedItems.Select(row => new FinishedGoodGameData().setCraftedAmount(row.Amount).setCraftingTime(row.Time)
            .setRequiredItems([.. row.Ingredients.Split(" + ").Select(ingredient => ingredient.Split(' ')).Select(ingredient =>
                CreateRequiredItem(ingredient[1], int.Parse(ingredient[0], CultureInfo.InvariantCulture)))])
            .setId(row.Id).setRequiredLevel(row.Level).setBonusExp(row.Experience).setBuynowPrice(CreatePrice(row.Buy, 2))
            .setSellPrice(CreatePrice(row.Sell, 1))),
        CreateBasicItem("juice_apple", 200, 20, 25, 1, 5000, 25), CreateBasicItem("butter", 500, 50, 55, 1, 0, 0),
        .. otherItems.Select(row => CreateBasicItem(row.Id, 50, 5, 10, row.Level, row.Time, 0)),
        .. cards.Select(animal => new AnimalCardGameData().setId($"card_{animal}").setBonusExp(1).setHeliExp(1).setRequiredLevel(1)
            .setBuynowPrice(CreatePrice(3, 2)).setSellPrice(CreatePrice(3, 2))),
    ];

    /// <summary>Creates an item that is not made of others.</summary>
    /// <param name="buy">The cash for which the player can buy one.</param>
    /// <param name="sell">The coins that the player gets for one.</param>
    /// <param name="time">Milliseconds that it takes to grow.</param>
    /// <param name="coins">The coins that it costs to grow one.</param>
    static GameItemGameData CreateBasicItem(string id, int experience, int buy, int sell, int level, long time, int coins) =>
        new BasicGoodGameData().setCraftingTime(time).setRequiredCoins(CreatePrice(coins, 0)).setId(id).setBonusExp(experience)
            .setBuynowPrice(CreatePrice(buy, 1)).setSellPrice(CreatePrice(sell, 0)).setRequiredLevel(level);
}
