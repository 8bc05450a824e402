using static Brindlecove.UI.PlayerValueType;

namespace Brindlecove.UI;

/// <summary>Calculates with value types and checks to which group they belong. Also has the names of animals and ranks.</summary>
public static class PlayerValueTypeExtensions
{
    /// <summary>In the order of their value types, starting with <see cref="AnimalNamesCow"/>.</summary>
    static readonly string[] _animalIdsTable =
    [
        "Cow", "Chicken", "Pig", "Sheep", "Bison", "Deer", "Cougar", "Elephant_Jungle", "Elephant_Savanna", "Fox", "Gazelle",
        "Giraffe", "Gorilla", "Hippo", "Horse", "Lion", "Monkey", "MountainGoat", "Raccoon", "Tiger", "Wolf", "Zebra",
        "ArcticFox", "BlackBear", "Penguin", "Rhino",
    ];

    /// <summary>The names of the ranks, from the lowest.</summary>
    static readonly string[] _milestoneIdsTable =
    [
        "Tiny Zoo", "Little Zoo", "Small Zoo", "Worthy Zoo", "Noisy Zoo", "Busy Zoo", "Town Zoo", "City Zoo", "Grand Zoo",
        "Metropolitan Zoo", "Huge Zoo", "Gorgeous Zoo",
    ];

    public static PlayerValueType Add(this PlayerValueType type, int offset) => type + offset;

    /// <summary>
    /// The value type of a species within a group, such as <see cref="AnimalNames"/>. Without a name, it is the group itself.
    /// </summary>
    /// <exception cref="ArgumentException">There is no such species.</exception>
    public static PlayerValueType AddAnimal(this PlayerValueType type, string animal)
    {
        if (string.IsNullOrWhiteSpace(animal))
            return type;
        var index = Array.IndexOf(_animalIdsTable, animal);
        return index >= 0 ? type + index + 1 : throw new ArgumentException($"Element isn't added to table {animal}");
    }

    /// <summary>The name of a species, such as "Lion". Empty for all value types that are no species.</summary>
    public static string AnimalNameId(this PlayerValueType type) =>
        type is >= AnimalNamesCow and <= AnimalNamesRhino ? _animalIdsTable[type - AnimalNamesCow] : "";

    /// <summary>The name of a rank. A server may know higher ranks than this game; they get the name of the highest one.</summary>
    public static string GetMilestoneId(int milestone) =>
        milestone < 0 ? "" : _milestoneIdsTable[Math.Min(milestone, _milestoneIdsTable.Length - 1)];

    /// <summary>The index of a section in the build menu. The end mark has an index, too; everything else gives −1.</summary>
    public static int BuildIndex(this PlayerValueType type) =>
        type is >= Builds_Zoo_Animals and <= BuildsEnd ? type - Builds_Zoo_Animals : -1;

    /// <summary>True for the build menu as a whole and for its sections.</summary>
    public static bool IsBuilding(this PlayerValueType type) => type is >= Builds and <= BuildsDecoratingAnimalBush;

    /// <summary>True for items of the barn except care items, and for the value type that stands for any of them.</summary>
    public static bool IsItem(this PlayerValueType type) => type is >= BarnItems and < CareItemStart and not BarnItemsEnd;

    /// <summary>True for species, and for the value type that stands for any of them.</summary>
    public static bool IsAnimal(this PlayerValueType type) => type is >= AnimalNames and <= AnimalNamesRhino;
}
