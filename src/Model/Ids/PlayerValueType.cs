namespace Brindlecove.UI;

/// <summary>
/// Every value that a screen can show about a player. The numbers matter, because code calculates with them: a group starts with its own
/// name, its members follow in order, and most groups end with an end mark.
/// </summary>
public enum PlayerValueType
{
    None = 0,

    // The value type of a currency is its id + 2. The first name stands for any currency.
    Currencies = 1, CurrenciesCoin, CurrenciesCash, CurrenciesToken, CurrenciesEnergy, CurrenciesEnd,

    Lvl = 100, Experience, BarnItemAmount, BarnCapacity, BarnView, Population, OtherPlayerExperience, OtherPlayerCoins,

    // The first name stands for any item of the barn. The others follow.
    BarnItems = 200,
    BarnItemApple = 201, BarnItemAppleJuice, BarnItemArcticMoss, BarnItemBacon, BarnItemBanana, BarnItemBananaIcecream,
    BarnItemBerrySmoothie, BarnItemBlackberry, BarnItemButter, BarnItemCarrot, BarnItemCheese, BarnItemCheeseburger,
    BarnItemCherry, BarnItemCherryPopsicle, BarnItemChocolateIcecream, BarnItemChocolateSmoothie,
    BarnItemCocktailVitamin, BarnItemCacao, BarnItemCorn, BarnItemCotton, BarnItemCream, BarnItemEgg, BarnItemEggBacon,
    BarnItemFeedChicken, BarnItemFeedCow, BarnItemFeedPig, BarnItemFeedSheep, BarnItemFish, BarnItemVanillaIcecream,
    BarnItemFrenchFries, BarnItemRaspberryIcecream, BarnItemLemon, BarnItemLobster, BarnItemMilk, BarnItemMilkshake,
    BarnItemOlives, BarnItemOrange, BarnItemOrangeJuice, BarnItemPotato, BarnItemRaspberry, BarnItemFruitIce,
    BarnItemRice, BarnItemSalad, BarnItemSandwich, BarnItemScarf, BarnItemShirt, BarnItemShrimp, BarnItemStrawberry,
    BarnItemStrawberryIcecream, BarnItemSushi, BarnItemSweater, BarnItemTomato, BarnItemTshirt, BarnItemKnittedHat,
    BarnItemWheat, BarnItemWool, BarnItemBaguette, BarnItemBlackburger, BarnItemBread, BarnItemCookie,
    BarnItemCornBread, BarnItemPizza, BarnItemYogurtBerry, BarnItemYogurtOrange, BarnItemBananaBread,
    BarnItemCardTiger = 266, BarnItemCardElephantSavanna, BarnItemCardGiraffe, BarnItemCardGorilla, BarnItemCardBison,
    BarnItemCardCougar, BarnItemCardDeer, BarnItemCardFox, BarnItemCardGazelle, BarnItemCardHippo,
    BarnItemCardElephantJungle, BarnItemCardLion, BarnItemCardMonkey, BarnItemCardMountainGoat, BarnItemCardRaccoon,
    BarnItemCardWolf, BarnItemCardHorse, BarnItemCardZebra, BarnItemCardArcticFox, BarnItemCardBlackBear,
    BarnItemCardPenguin, BarnItemCardRhino,
    BarnItemMaterialHabitatRope = 288, BarnItemMaterialHabitatStone, BarnItemMaterialHabitatStick,
    BarnItemMaterialBarnBoard, BarnItemMaterialBarnHammer, BarnItemMaterialBarnNails, BarnItemMaterialSupportCement,
    BarnItemMaterialSupportBricks, BarnItemMaterialSupportPaint, BarnItemMaterialExpansionAxe,
    BarnItemMaterialExpansionShowel, BarnItemMaterialExpansionSaw, BarnItemFertilizer, BarnItemsEnd,

    CareItemStart = 1000, CareItemFood, CareItemWater, CareItemClean, CareItemMedicine, CareItemEnd, CareItemAmount,

    MergeItemStart = 2000, MergeItemView, MergeTaskView, MergeItemEnd,

    Productions = 10000, ProductionUpgradeSlots, ProductionSlotUpgradeCost, ProductionsEnd,

    // The sections of the build menu, in the menu's order, lie between Builds and BuildsEnd.
    Builds = 10150, Builds_Zoo_Animals, BuildsBuildings, BuildsFactories, BuildsFarming, BuildsAdministrations,
    BuildsDecorating, BuildsDecoratingAnimalBush, BuildsEnd, BuildsPanels, BuildsViews, BuildsNewItems,
    BuildsMarketplace,

    Expansions = 10200, ExpansionsEnd,

    Roads = 10210, RoadsEnd,

    Walls = 10225, WallsEnd,

    AnimalNames = 10250, AnimalNamesCow, AnimalNamesChicken, AnimalNamesPig, AnimalNamesSheep, AnimalNamesBison,
    AnimalNamesDeer, AnimalNamesCougar, AnimalNamesElephantJungle, AnimalNamesElephantSavanna, AnimalNamesFox,
    AnimalNamesGazelle, AnimalNamesGiraffe, AnimalNamesGorilla, AnimalNamesHippo, AnimalNamesHorse, AnimalNamesLion,
    AnimalNamesMonkey, AnimalNamesMountainGoat, AnimalNamesRaccoon, AnimalNamesTiger, AnimalNamesWolf,
    AnimalNamesZebra, AnimalNamesArcticFox, AnimalNamesBlackBear, AnimalNamesPenguinEmperor, AnimalNamesRhino,
    AnimalNamesEnd,

    RescueCenter = 10350, RescueCenterUp1, RescueCenterUp2, RescueCenterUp3, RescueCenterEnd,

    Avatar = 11000, AvatarAfricanElephant, AvatarAfricanElephantSmall, AvatarAsianElephant, AvatarAsianElephantSmall,
    AvatarBakery, AvatarBison, AvatarBisonSmall, AvatarBuilder, AvatarBurger, AvatarBusinessman, AvatarCelebrity,
    AvatarCloth, AvatarCougar, AvatarCougarSmall, AvatarDairy, AvatarDeerFemale, AvatarDeerMale, AvatarDeerSmall,
    AvatarDefault, AvatarFeed, AvatarFemale, AvatarFootballer, AvatarFox, AvatarFoxSmall, AvatarGazelle,
    AvatarGazelleSmall, AvatarGiraffe, AvatarGiraffeSmall, AvatarGoat, AvatarGoatSmall, AvatarGorilla,
    AvatarGorillaSmall, AvatarHippo, AvatarHippoSmall, AvatarHorse, AvatarHorseSmall, AvatarIcecream, AvatarLady,
    AvatarLion, AvatarLionSmall, AvatarLioness, AvatarMale, AvatarMonkey, AvatarMonkeySmall, AvatarRaccoon,
    AvatarRaccoonSmall, AvatarSmartGirl, AvatarTiger, AvatarTigerSmall, AvatarTraveller, AvatarWolf, AvatarWolfSmall,
    AvatarZebra, AvatarZebraSmall, AvatarZookeeper, AvatarArcticFox, AvatarArcticFoxSmall, AvatarBlackBear,
    AvatarBlackBearSmall, AvatarPenguin, AvatarPenguinSmall, AvatarRhino, AvatarRhinoSmall,

    Milestones = 13000, MilestoneTinyZoo, MilestoneLittleZoo, MilestoneSmallZoo, MilestoneWorthyZoo, MilestoneNoisyZoo,
    MilestoneBusyZoo, MilestoneTownZoo, MilestoneCityZoo, MilestoneGrandZoo, MilestoneMetropolitanZoo,
    MilestoneHugeZoo, MilestoneGorgeousZoo, MilestonesEnd, Fertilizer, MergeItem,

    /// <summary>The displayed zoo has changed, because the player has entered or left a friend's zoo.</summary>
    ViewUser = 2147483646,

    /// <summary>All values of the player.</summary>
    All = 2147483647,
}
