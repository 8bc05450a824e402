using BCV.General.Scripts.Helpers;
using Fixtures;

namespace Model.Tests;

/// <summary>The zoo that other tests stand on holds together.</summary>
public class GrownZooTests
{
    static readonly AllGameData Data = GrownZoo.Data;
    static readonly PublicStatePlayerState Zoo = GrownZoo.Save().getPublicState();
    static readonly PrivateStatePlayerState Player = GrownZoo.Save().getPrivateState();

    [Fact]
    public void It_is_as_large_as_promised()
    {
        Assert.Equal((200, 600, 60), (Zoo.getBuildings().Count, Zoo.getRoad().Count,
            Zoo.getZooAnimals().Count + Zoo.getFarmAnimals().Count));
        Assert.InRange(GrownZoo.DataText.Length + GrownZoo.SaveText.Length, 900_000, 1_300_000);
        Assert.Equal(GrownZoo.SaveText, JsonUtils.SerializeJson(JsonUtils.DeserializeJson<AllPlayerState>(GrownZoo.SaveText)));
    }

    [Fact]
    public void Nothing_stands_on_anything_else()
    {
        var taken = new HashSet<(int, int)>();
        var twice = new List<string>();
        void Cover(string what, GridObjectPlayerState at, int size)
        {
            for (var cell = 0; cell < size * size; cell++)
                if (!taken.Add((at.getPosX() + cell / size, at.getPosY() + cell % size)))
                    twice.Add($"{what} at {at.getPosX()}, {at.getPosY()}");
        }

        Zoo.getRoad().ForEach(r => Cover("road", r, 1));
        Zoo.getWalls().ForEach(w => Cover("wall", w, 1));
        Zoo.getBuildings().ForEach(b => Cover(b.getDataId(), b, Data.getOneOfBuildings(b.getDataId())!.getSizeWidth()));
        Assert.Empty(twice);
        Assert.All(taken, cell => Assert.True(cell is ( >= -50 and <= 49, >= 0 and < 50)));
    }

    [Fact]
    public void Every_id_leads_somewhere()
    {
        var merge = Data.getZooMerge();
        bool Item(string id) => Data.getOneOfItems(id) != null;
        bool Piece(string id) => merge.getOneOfMergeProducers(id) != null || merge.getOneOfMergeQueues(id) != null;
        string[] lost =
        [
            .. ItemsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => !Item(id)),
            .. AnimalsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => Data.getOneOfAnimals(id) is null),
            .. BuildingsGameDataUtils.Table.Items.Select(i => i.dataId)
                .Where(id => Data.getOneOfBuildings(id) is null && Data.getOneOfBuildFamilies(id) is null),
            .. Data.getItems().OfType<FinishedGoodGameData>().Where(i => i.getRequiredItems().Any(input =>
                !(Data.getOneOfItems(input.getItemId())?.getRequiredLevel() <= i.getRequiredLevel()))).Select(i => i.getId()),
            .. Data.getBuildings().OfType<ProductionGameData>().SelectMany(b => b.getCraftItems())
                .Where(id => Data.getOneOfItems(id) is not FinishedGoodGameData),
            .. Data.getBuildings().OfType<CommunityBuildingGameData>().Select(b => b.getMergeQueue())
                .Where(id => merge.getOneOfSourceQueues(id) is null),
            .. merge.getMergeProducers().SelectMany(p => p.getProducedItems().Select(i => i.getId()).Append(p.getMergeId()))
                .Where(id => id != "" && !Piece(id)),
            .. Zoo.getZooAnimals().Select(a => a.getDataId()).Where(id => Data.getOneOfAnimals(id) is not ZooAnimalGameData),
            .. Zoo.getFarmAnimals().Select(a => a.getDataId()).Where(id => Data.getOneOfAnimals(id) is not FarmAnimalGameData),
            .. Zoo.getFarmOrders().SelectMany(o => o!.getRequiredItems()).Select(i => i.getId())
                .Where(id => Player.getOneOfGameItems(id) is null),
            .. Player.getZooMerge().getMergeItemsBoard().Where(i => i != null).Select(i => i!.getId()).Where(id => !Piece(id)),
        ];
        Assert.Empty(lost);
    }
}
