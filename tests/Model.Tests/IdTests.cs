/*
 * Checks the id tables, which link a data id, a view id and a player value type, and the helper
 * methods on PlayerValueType. Two theories compare table sizes and single lookups with fixed
 * expectations; the facts cover lookups that fail and the grouping of value types. Only the failed
 * lookup test changes shared state, the static log callback, and it puts the old one back.
 */
using BCV.General.Scripts.Helpers;
using Brindlecove.UI;
using static Brindlecove.UI.PlayerValueType;

namespace Model.Tests;

public class IdTests
{
    public static TheoryData<string, DataTable, int, int, int> Sizes => new()
    {
        // The numbers of rows, views and value types. Rows and views may be added later.
        { "buildings", BuildingsGameDataUtils.Table, 124, 124, 7 },
        { "items", ItemsGameDataUtils.Table, 104, 104, 104 },
        { "merge pieces", MergeItemsGameDataUtils.Table, 260, 260, 1 },
        { "merge tasks", MergeTasksGameDataUtils.Table, 19, 19, 1 },
        { "animals", AnimalsGameDataUtils.Table, 99, 50, 26 },
        { "plots", ExpansionsGameDataUtils.Table, 108, 5, 1 },
        { "avatars", PlayerAvatarsGameDataUtils.Table, 55, 55, 55 },
    };

    [Theory, MemberData(nameof(Sizes))]
    public void Tables_have_the_expected_number_of_ids(string tableName, DataTable table, int rowCount, int viewCount, int typeCount)
    {
        // Data ids are counted without duplicates but compared with the full row count below, so a
        // repeated data id fails the test.
        var counts = (table.Items.Select(i => i.dataId).Distinct().Count(), table.Items.Select(i => i.viewId).Distinct().Count(),
            table.Items.Select(i => i.playerValueType).Distinct().Count());
        var addedRows = table.Items.Count - rowCount;
        // Each added row must bring a new view. It must bring a new value type only where types
        // were unique per row: two more items need 106 types, while two more buildings must still
        // have 7. A removed row makes addedRows negative and fails.
        Assert.True(addedRows >= 0
            && (rowCount + addedRows, viewCount + addedRows, typeCount == rowCount ? typeCount + addedRows : typeCount) == counts,
            $"{tableName}: {counts}");
    }

    /// <summary>
    /// Several rows can share a view or a type, and the expected values fix which one wins. Plots
    /// exp_row1_3 and exp_row10_8 both have view 5, and the lookup by view must return exp_row10_8.
    /// </summary>
    public static TheoryData<DataItem, string, PlayerValueType, string> Rows => new()
    {
        { AnimalsGameDataUtils.Table.GetItemByView("Cow"), "cow_3", AnimalNamesCow, "Cow" },
        { AnimalsGameDataUtils.Table.GetItemByView("Lion_Big_Male"), "lion1", AnimalNamesLion, "Lion_Big_Male" },
        { AnimalsGameDataUtils.Table.GetItemByPlayerValue(AnimalNamesElephantJungle), "elephant_jungle_4",
            AnimalNamesElephantJungle, "Elephant_Jungle_Small" },
        { BuildingsGameDataUtils.Table.GetItemByPlayerValue(BuildsFarming), "farm_cow", BuildsFarming, "Farm_Cow" },
        { BuildingsGameDataUtils.Table.GetItemByData("habitat_gazele"), "habitat_gazele", Builds_Zoo_Animals, "Habitat_Gazelle" },
        { ItemsGameDataUtils.Table.GetItemByPlayerValue((PlayerValueType)247), "shrimp", BarnItemShrimp, "Srimp" },
        { ItemsGameDataUtils.Table.GetItemByData("fertilizer"), "fertilizer", BarnItemFertilizer, "Fertilizer" },
        { MergeItemsGameDataUtils.Table.GetItemByPlayerValue(MergeItemView), "circusvan_7", MergeItemView, "Circusvan_7" },
        { ExpansionsGameDataUtils.Table.GetItemByView("5"), "exp_row10_8", None, "5" },
        { ExpansionsGameDataUtils.Table.GetItemByData("exp_row1_3"), "exp_row1_3", None, "5" },
        { PlayerAvatarsGameDataUtils.Table.GetItemByPlayerValue(AvatarZookeeper), "avatar_zookeeper", AvatarZookeeper, "avatar_zookeeper" },
    };

    /// <summary>
    /// The theory data lists type before view, while DataItem takes the view first.
    /// </summary>
    [Theory, MemberData(nameof(Rows))]
    public void The_last_row_with_a_name_is_found(DataItem found, string data, PlayerValueType type, string view) =>
        Assert.Equal(new DataItem(data, view, type), found);

    [Fact]
    public void A_missing_id_is_reported_and_replaced()
    {
        var log = new List<string>();
        // The callback is static, so without the restore in the finally block later lookups would
        // still write to this test's list.
        var previousLogError = DataTable.LogError;
        DataTable.LogError = log.Add;
        try
        {
            var items = ItemsGameDataUtils.Table;
            Assert.False(items.ContainsByView("wheat"));
            // A failed lookup by data id gives an item with empty ids, whereas the lookups by view
            // and by type below repeat the requested name in both ids.
            Assert.Equal(new("", ""), items.GetItemByData("habitat_gazelle"));
            Assert.Equal(new("wheat", "wheat"), items.GetItemByView("wheat"));
            Assert.Equal(new("Lvl", "Lvl", Lvl), items.GetItemByPlayerValue(Lvl));
            // The range cuts the fixed start and end off each message by length, leaving the
            // requested name. Three entries for four calls also show that ContainsByView logs
            // nothing.
            Assert.Equal(["habitat_gazelle", "wheat", "Lvl"], log.Select(l => l["Can't find view ".Length..^" in table".Length]));
        }
        finally
        {
            DataTable.LogError = previousLogError;
        }
    }

    [Fact]
    public void Value_types_belong_to_groups_and_have_names()
    {
        Assert.Equal((-1, 0, 5, 7, -1), (Builds.BuildIndex(), Builds_Zoo_Animals.BuildIndex(), BuildsDecorating.BuildIndex(),
            BuildsEnd.BuildIndex(), BuildsPanels.BuildIndex()));
        // The group's opening value counts as an item but its end value does not. Likewise
        // BuildsEnd has an index above, yet is not a building below.
        Assert.Equal((true, true, false), (BarnItems.IsItem(), BarnItemFertilizer.IsItem(), BarnItemsEnd.IsItem()));
        Assert.Equal((true, false, true, false), (BuildsDecoratingAnimalBush.IsBuilding(), BuildsEnd.IsBuilding(),
            AnimalNamesRhino.IsAnimal(), AnimalNamesEnd.IsAnimal()));
        Assert.Equal(("Penguin", "", "Cow"), (AnimalNamesPenguinEmperor.AnimalNameId(), AnimalNames.AnimalNameId(),
            AnimalNames.AddAnimal("Cow").AnimalNameId()));
        // A blank name leaves the value unchanged, while an unknown name throws.
        Assert.Equal(AnimalNames, AnimalNames.AddAnimal(" "));
        Assert.Throws<ArgumentException>(() => AnimalNames.AddAnimal("Unicorn"));
        // Index -1 gives an empty name, and 12 gives the same name as 11.
        Assert.Equal(["", "Tiny Zoo", "Gorgeous Zoo", "Gorgeous Zoo"],
            new[] { -1, 0, 11, 12 }.Select(PlayerValueTypeExtensions.GetMilestoneId));
        Assert.Equal(CurrenciesEnergy, Currencies.Add(3 + 1));
    }
}
