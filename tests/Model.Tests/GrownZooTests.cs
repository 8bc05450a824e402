/*
 * Reads the game data and a save from GrownZoo into static fields, then checks object counts and
 * text size, the grid cells that objects cover, and the ids that link records to each other. The
 * tests only read this shared state, so their order does not matter. The overlap and id checks
 * gather what they find in a list that must stay empty, instead of stopping at the first problem.
 */
using BCV.General.Scripts.Helpers;
using Fixtures;

namespace Model.Tests;

/// <summary>Checks that the large test zoo is consistent.</summary>
public class GrownZooTests
{
    static readonly AllGameData data = GrownZoo.Data;
    /// <summary>
    /// The public and private halves come from separate Save calls, so both calls must describe the
    /// same zoo: farm orders in one half are looked up among the game items of the other.
    /// </summary>
    static readonly PublicStatePlayerState publicState = GrownZoo.Save().getPublicState();
    static readonly PrivateStatePlayerState privateState = GrownZoo.Save().getPrivateState();

    [Fact]
    public void It_has_the_expected_size()
    {
        Assert.Equal((200, 600, 60), (publicState.getBuildings().Count, publicState.getRoad().Count,
            publicState.getZooAnimals().Count + publicState.getFarmAnimals().Count));
        Assert.InRange(GrownZoo.DataText.Length + GrownZoo.SaveText.Length, 900_000, 1_300_000);
        Assert.Equal(GrownZoo.SaveText, JsonUtils.SerializeJson(JsonUtils.DeserializeJson<AllPlayerState>(GrownZoo.SaveText)));
    }

    [Fact]
    public void No_objects_overlap()
    {
        var coveredCells = new HashSet<(int, int)>();
        var overlaps = new List<string>();
        void AddCells(string name, GridObjectPlayerState gridObject, int size)
        {
            // Counts through a square: with size 3, cell 5 lies 5 / 3 = 1 along x and 5 % 3 = 2
            // along y. Add returns false for a cell already taken, so two objects that share four
            // cells give four entries.
            for (var cell = 0; cell < size * size; cell++)
                if (!coveredCells.Add((gridObject.getPosX() + cell / size, gridObject.getPosY() + cell % size)))
                    overlaps.Add($"{name} at {gridObject.getPosX()}, {gridObject.getPosY()}");
        }

        publicState.getRoad().ForEach(r => AddCells("road", r, 1));
        publicState.getWalls().ForEach(w => AddCells("wall", w, 1));
        // Only the width is used, so a building is treated as a square.
        publicState.getBuildings().ForEach(b => AddCells(b.getDataId(), b, data.getOneOfBuildings(b.getDataId())!.getSizeWidth()));
        Assert.Empty(overlaps);
        Assert.All(coveredCells, cell => Assert.True(cell is ( >= -50 and <= 49, >= 0 and < 50)));
    }

    [Fact]
    public void Every_id_exists_in_the_game_data()
    {
        var mergeData = data.getZooMerge();
        bool IsItem(string id) => data.getOneOfItems(id) != null;
        bool IsPiece(string id) => mergeData.getOneOfMergeProducers(id) != null || mergeData.getOneOfMergeQueues(id) != null;
        // A finished good is listed under its own id if an input is missing or needs a higher
        // level. Comparing null with a level gives false, which the negation turns into a find;
        // input level 5 for a good of level 3 gives !(5 <= 3), also a find.
        string[] missingIds =
        [
            .. ItemsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => !IsItem(id)),
            .. AnimalsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => data.getOneOfAnimals(id) == null),
            .. BuildingsGameDataUtils.Table.Items.Select(i => i.dataId)
                .Where(id => data.getOneOfBuildings(id) == null && data.getOneOfBuildFamilies(id) == null),
            .. data.getItems().OfType<FinishedGoodGameData>().Where(i => i.getRequiredItems().Any(input =>
                !(data.getOneOfItems(input.getItemId())?.getRequiredLevel() <= i.getRequiredLevel()))).Select(i => i.getId()),
            .. data.getBuildings().OfType<ProductionGameData>().SelectMany(b => b.getCraftItems())
                .Where(id => data.getOneOfItems(id) is not FinishedGoodGameData),
            .. data.getBuildings().OfType<CommunityBuildingGameData>().Select(b => b.getMergeQueue())
                .Where(id => mergeData.getOneOfSourceQueues(id) == null),
            .. mergeData.getMergeProducers().SelectMany(p => p.getProducedItems().Select(i => i.getId()).Append(p.getMergeId()))
                .Where(id => id != "" && !IsPiece(id)),
            .. publicState.getZooAnimals().Select(a => a.getDataId()).Where(id => data.getOneOfAnimals(id) is not ZooAnimalGameData),
            .. publicState.getFarmAnimals().Select(a => a.getDataId()).Where(id => data.getOneOfAnimals(id) is not FarmAnimalGameData),
            .. publicState.getFarmOrders().SelectMany(o => o!.getRequiredItems()).Select(i => i.getId())
                .Where(id => privateState.getOneOfGameItems(id) == null),
            .. privateState.getZooMerge().getMergeItemsBoard().Where(i => i != null).Select(i => i!.getId()).Where(id => !IsPiece(id)),
        ];
        Assert.Empty(missingIds);
    }
}
