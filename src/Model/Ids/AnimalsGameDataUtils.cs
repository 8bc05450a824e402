using Brindlecove.UI;
using static Brindlecove.UI.PlayerValueType;

namespace BCV.General.Scripts.Helpers;

/// <summary>All animals. They are numbered within their species, and all animals of a species share one value type.</summary>
public static class AnimalsGameDataUtils
{
    public static readonly DataTable Table = new(
    [
        .. CreateFarmAnimals(AnimalNamesCow, "cow_", "Cow", 3),
        .. CreateFarmAnimals(AnimalNamesChicken, "chicken_", "Chicken", 3),
        .. CreateFarmAnimals(AnimalNamesSheep, "sheep_", "Sheep", 2),
        .. CreateFarmAnimals(AnimalNamesPig, "pig_", "Pig", 3),
        .. CreateSpecies(AnimalNamesLion, "lion", "Lion_Big_Male", "Lion_Big_Female", "Lion_Small", "Lion_Small"),
        .. CreateZooAnimals(AnimalNamesZebra, "zebra", "Zebra"),
        .. CreateZooAnimals(AnimalNamesFox, "fox", "Fox"),
        .. CreateZooAnimals(AnimalNamesElephantSavanna, "elephant", "Elephant_Savanna"),
        .. CreateSpecies(AnimalNamesDeer, "deer", "Deer_Big_Male", "Deer_Big_Female", "Deer_Small", "Deer_Small"),
        .. CreateZooAnimals(AnimalNamesGiraffe, "giraffe", "Giraffe"),
        .. CreateZooAnimals(AnimalNamesWolf, "wolf", "Wolf"),
        .. CreateZooAnimals(AnimalNamesGazelle, "gazelle", "Gazelle"),
        .. CreateZooAnimals(AnimalNamesGorilla, "gorilla", "Gorilla"),
        .. CreateZooAnimals(AnimalNamesHorse, "horse", "Horse"),
        .. CreateZooAnimals(AnimalNamesHippo, "hippo", "Hippo"),
        .. CreateZooAnimals(AnimalNamesMonkey, "monkey", "Monkey"),
        .. CreateZooAnimals(AnimalNamesCougar, "cougar", "Cougar"),
        .. CreateZooAnimals(AnimalNamesRaccoon, "racoon", "Raccoon"),
        .. CreateZooAnimals(AnimalNamesTiger, "tiger", "Tiger"),
        .. CreateZooAnimals(AnimalNamesMountainGoat, "goat", "MountainGoat"),
        .. CreateZooAnimals(AnimalNamesElephantJungle, "elephant_jungle_", "Elephant_Jungle"),
        .. CreateZooAnimals(AnimalNamesBison, "bison", "Bison"),
        .. CreateZooAnimals(AnimalNamesArcticFox, "arctic_fox", "Arctic_Fox"),
        .. CreateZooAnimals(AnimalNamesBlackBear, "black_bear", "Black_Bear"),
        .. CreateZooAnimals(AnimalNamesPenguinEmperor, "penguin", "Penguin_Emperor"),
        .. CreateZooAnimals(AnimalNamesRhino, "rhino", "Rhino"),
    ]);

    /// <summary>The animals of a farm, which all look alike.</summary>
    static IEnumerable<DataItem> CreateFarmAnimals(PlayerValueType type, string idPrefix, string viewId, int count) =>
        CreateSpecies(type, idPrefix, [.. Enumerable.Repeat(viewId, count)]);

    /// <summary>The four animals of a habitat: two adults and two young ones.</summary>
    static IEnumerable<DataItem> CreateZooAnimals(PlayerValueType type, string idPrefix, string viewId) =>
        CreateSpecies(type, idPrefix, $"{viewId}_Big", $"{viewId}_Big", $"{viewId}_Small", $"{viewId}_Small");

    /// <summary>An animal for each view. Its id is the prefix with a number from 1.</summary>
    static IEnumerable<DataItem> CreateSpecies(PlayerValueType type, string idPrefix, params string[] viewIds) =>
        viewIds.Select((viewId, i) => new DataItem($"{idPrefix}{i + 1}", viewId, type));
}
