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

    static readonly string[] _milestoneIdsTable =
    [
        "Tiny Zoo", "Little Zoo", "Small Zoo", "Worthy Zoo", "Noisy Zoo", "Busy Zoo", "Town Zoo", "City Zoo", "Grand Zoo",
        "Metropolitan Zoo", "Huge Zoo", "Gorgeous Zoo",
    ];

    public static PlayerValueType Add(this PlayerValueType type, int offset) => type + offset;

    public static PlayerValueType AddAnimal(this PlayerValueType type, string animal)
    {
        if (string.IsNullOrWhiteSpace(animal))
            return type;
        var index = Array.IndexOf(_animalIdsTable, animal);
        return index >= 0 ? type + index + 1 : throw new ArgumentException($"Element isn't added to table {animal}");
    }

    public static string AnimalNameId(this PlayerValueType type) =>
        type is >= AnimalNamesCow and <= AnimalNamesRhino ? _animalIdsTable[type - AnimalNamesCow] : "";

    /// <summary>The name of a rank. A server may know higher ranks than this game; they get the name of the highest one.</summary>
    public static string GetMilestoneId(int milestone) =>
        milestone < 0 ? "" : _milestoneIdsTable[Math.Min(milestone, _milestoneIdsTable.Length - 1)];

    /// <summary>The index of a section in the build menu. The end mark has an index, too; everything else gives −1.</summary>
    public static int BuildIndex(this PlayerValueType type) =>
        type is >= Builds_Zoo_Animals and <= BuildsEnd ? type - Builds_Zoo_Animals : -1;

    public static bool IsBuilding(this PlayerValueType type) => type is >= Builds and <= BuildsDecoratingAnimalBush;

    public static bool IsItem(this PlayerValueType type) => type is >= BarnItems and < CareItemStart and not BarnItemsEnd;

    public static bool IsAnimal(this PlayerValueType type) => type is >= AnimalNames and <= AnimalNamesRhino;
}
