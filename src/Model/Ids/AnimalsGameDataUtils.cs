using Brindlecove.UI;
using static Brindlecove.UI.PlayerValueType;

namespace BCV.General.Scripts.Helpers;

/// <summary>The animals of farms and habitats. Each is numbered within its species, which shares one value type.</summary>
public static class AnimalsGameDataUtils
{
    public static readonly DataTable Table = new(
    [
        .. Farm(AnimalNamesCow, "cow_", "Cow", 3),
        .. Farm(AnimalNamesChicken, "chicken_", "Chicken", 3),
        .. Farm(AnimalNamesSheep, "sheep_", "Sheep", 2),
        .. Farm(AnimalNamesPig, "pig_", "Pig", 3),
        .. Species(AnimalNamesLion, "lion", "Lion_Big_Male", "Lion_Big_Female", "Lion_Small", "Lion_Small"),
        .. Zoo(AnimalNamesZebra, "zebra", "Zebra"),
        .. Zoo(AnimalNamesFox, "fox", "Fox"),
        .. Zoo(AnimalNamesElephantSavanna, "elephant", "Elephant_Savanna"),
        .. Species(AnimalNamesDeer, "deer", "Deer_Big_Male", "Deer_Big_Female", "Deer_Small", "Deer_Small"),
        .. Zoo(AnimalNamesGiraffe, "giraffe", "Giraffe"),
        .. Zoo(AnimalNamesWolf, "wolf", "Wolf"),
        .. Zoo(AnimalNamesGazelle, "gazelle", "Gazelle"),
        .. Zoo(AnimalNamesGorilla, "gorilla", "Gorilla"),
        .. Zoo(AnimalNamesHorse, "horse", "Horse"),
        .. Zoo(AnimalNamesHippo, "hippo", "Hippo"),
        .. Zoo(AnimalNamesMonkey, "monkey", "Monkey"),
        .. Zoo(AnimalNamesCougar, "cougar", "Cougar"),
        .. Zoo(AnimalNamesRaccoon, "racoon", "Raccoon"),
        .. Zoo(AnimalNamesTiger, "tiger", "Tiger"),
        .. Zoo(AnimalNamesMountainGoat, "goat", "MountainGoat"),
        .. Zoo(AnimalNamesElephantJungle, "elephant_jungle_", "Elephant_Jungle"),
        .. Zoo(AnimalNamesBison, "bison", "Bison"),
        .. Zoo(AnimalNamesArcticFox, "arctic_fox", "Arctic_Fox"),
        .. Zoo(AnimalNamesBlackBear, "black_bear", "Black_Bear"),
        .. Zoo(AnimalNamesPenguinEmperor, "penguin", "Penguin_Emperor"),
        .. Zoo(AnimalNamesRhino, "rhino", "Rhino"),
    ]);

    static IEnumerable<DataItem> Farm(PlayerValueType type, string id, string view, int count) =>
        Species(type, id, [.. Enumerable.Repeat(view, count)]);

    static IEnumerable<DataItem> Zoo(PlayerValueType type, string id, string view) =>
        Species(type, id, $"{view}_Big", $"{view}_Big", $"{view}_Small", $"{view}_Small");

    static IEnumerable<DataItem> Species(PlayerValueType type, string id, params string[] views) =>
        views.Select((view, i) => new DataItem($"{id}{i + 1}", view, type));
}
