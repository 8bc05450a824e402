namespace Client.DevTools;

/// <summary>The zoo of a player at level 26, with four shops, a full barn and much money.</summary>
sealed class InitPlayerState
{
    /// <summary>The coins and the banknotes that the player has.</summary>
    const int MoneyAmount = 120_000;

    /// <summary>Items that are saved as objects of another class. See <see cref="CreateItem"/>.</summary>
    static readonly string[] crops =
    [
        "apple", "banana", "carrot", "cacao", "corn", "cotton", "orange", "potato", "raspberry", "rice", "strawberry", "tomato", "wheat",
    ];

    /// <summary>The contents of the barn.</summary>
    static readonly (string Id, int Amount)[] goods =
    [
        ("apple", 1), ("juice_apple", 2), ("moss_arctic", 3), ("bacon", 4), ("banana", 50), ("icecream_banana", 6),
        ("berry_smoothie", 7), ("blackberry", 8), ("ice_fruit", 9), ("butter", 10), ("carrot", 11), ("cheese", 12), ("cheeseburger", 13),
        ("cherry", 14), ("popsicle_cherry", 15), ("icecream_chocolate", 16), ("chocolate_smoothie", 17), ("cocktail_vitamin", 18),
        ("cacao", 19), ("corn", 20), ("cotton", 21), ("cream", 22), ("egg", 23), ("bacon_eggs", 24), ("chicken_feed", 25),
        ("cow_feed", 26), ("pig_feed", 27), ("sheep_feed", 28), ("fish", 29), ("cookie", 30), ("french_fries", 31), ("bread", 32),
        ("lemon", 33), ("lobster", 34), ("milk", 35), ("milkshake", 36), ("olives", 37), ("orange", 38), ("juice_orange", 39),
        ("potato", 40), ("raspberry", 41), ("burger_black", 42), ("rice", 43), ("salad", 44), ("sandwich", 45), ("scarf", 46),
        ("shirt", 47), ("shrimp", 48), ("strawberry", 49), ("icecream_strawberry", 50), ("sushi", 51), ("sweater", 52), ("tomato", 53),
        ("t_shirt", 54), ("icecream_vanilla", 55), ("wheat", 56), ("wool", 57), ("baguette", 58), ("pizza", 59), ("bread_corn", 60),
        ("card_tiger", 62), ("card_elephant", 63), ("card_giraffe", 64), ("card_gorilla", 65), ("card_bison", 66), ("card_cougar", 67),
        ("card_deer", 68), ("card_fox", 69), ("card_gazelle", 70), ("card_hippo", 71), ("card_elephant_jungle", 72), ("card_lion", 73),
        ("card_monkey", 74), ("card_goat", 75), ("card_raccoon", 76), ("card_wolf", 77), ("card_zebra", 78), ("card_horse", 79),
    ];

    public static InitPlayerState I => new();

    /// <summary>Creates the save. It replaces no other one.</summary>
    public AllPlayerState Init()
    {
        var publicState = new PublicStatePlayerState();
        publicState.getPlayerLevelExp().setCurrentLevel(26);
        publicState.getPlayerProfile().setPlayerId("playerName").setPlayerAvatar("").setZooName("Sample Zoo");
        foreach (var (type, i) in ((string[])["feedmill", "fastfood", "icecream", "bakery"]).Select((type, i) => (type, i)))
            publicState.addElementToBuildings(FillBuilding(new ProductionPlayerState(), type, 1111 + i, 10 + 5 * i, 10 + 5 * i, 25));
        publicState.addElementToBuildings(FillBuilding(new BuildObjectPlayerState(), "barn", 1500, 5, 3, 10));
        for (var i = 0; i < 4; i++) publicState.addElementToFarmAnimals(new FarmAnimalPlayerState().setDataId("Cow").setId(111 + i));
        for (var i = 0; i < 14; i++)
        {
            var (type, x, y) = i < 4 ? (-2, 0, i) : (-1, 12 + (i - 4) % 5, (i - 4) / 5);
            var road = new RoadPlayerState().setDataId(type).setId(i);
            road.setPosX(x).setPosY(y).setIsStatic(1);
            publicState.addElementToRoad(road);
        }
        var privateState = new PrivateStatePlayerState()
            .setCurrencies([.. Enumerable.Range(0, 2).Select(id => new CurrencyPlayerState().setId(id).setAmount(MoneyAmount))])
            .setGameItems([.. goods.Select(row => CreateItem(row.Id).setId(row.Id).setAmount(row.Amount))]);
        privateState.getIdGenerator().setBuildingUniqueId(publicState.getBuildings().Max(item => item.getId()) + 1)
            .setAnimalUniqueId(publicState.getFarmAnimals().Max(item => item.getId()) + 1).setRoadUniqueId(publicState.getRoad().Count);
        privateState.getPrivateUserInfo().setAmazonId("setAmazonId").setFacebookId("setFacebookId").setGamecenterId("setGamecenterId")
            .setGoogleplayId("setGoogleplayId");
        return new AllPlayerState().setPublicState(publicState).setPrivateState(privateState);
    }

    /// <summary>Fills in the fields of a building.</summary>
    /// <param name="type">The building's id in the game data.</param>
    /// <param name="id">The building's own id in the save.</param>
    /// <param name="x">With y, the building's cell.</param>
    static BuildObjectPlayerState FillBuilding(BuildObjectPlayerState building, string type, int id, int x, int y, long timer)
    {
        building.setDataId(type).setId(id).setTimer(timer).setPosX(x).setPosY(y);
        return building;
    }

    /// <summary>Creates an object of the class that the save has for this item.</summary>
    static GameItemPlayerState CreateItem(string id) => id.StartsWith("card_", StringComparison.Ordinal) ? new AnimalCardPlayerState()
        : crops.Contains(id) ? new BasicGoodPlayerState() : new GameItemPlayerState();
}
