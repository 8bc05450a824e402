using BCV.General.Scripts.Helpers;
using Fixtures;

namespace Model.Tests;

/// <summary>The zoo that other tests stand on holds together.</summary>
public class GrownZooTests
{
    static readonly AllGameData data = GrownZoo.Data;
    static readonly PublicStatePlayerState grownZoo = GrownZoo.Save().getPublicState();
    static readonly PrivateStatePlayerState player = GrownZoo.Save().getPrivateState();

    [Fact]
    public void It_is_as_large_as_promised()
    {
        Assert.Equal((200, 600, 60), (grownZoo.getBuildings().Count, grownZoo.getRoad().Count,
            grownZoo.getZooAnimals().Count + grownZoo.getFarmAnimals().Count));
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

        grownZoo.getRoad().ForEach(r => Cover("road", r, 1));
        grownZoo.getWalls().ForEach(w => Cover("wall", w, 1));
        grownZoo.getBuildings().ForEach(b => Cover(b.getDataId(), b, data.getOneOfBuildings(b.getDataId())!.getSizeWidth()));
        Assert.Empty(twice);
        Assert.All(taken, cell => Assert.True(cell is ( >= -50 and <= 49, >= 0 and < 50)));
    }

    [Fact]
    public void Every_id_leads_somewhere()
    {
        var merge = data.getZooMerge();
        bool Item(string id) => data.getOneOfItems(id) != null;
        bool Piece(string id) => merge.getOneOfMergeProducers(id) != null || merge.getOneOfMergeQueues(id) != null;
        string[] lost =
        [
            .. ItemsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => !Item(id)),
            .. AnimalsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => data.getOneOfAnimals(id) == null),
            .. BuildingsGameDataUtils.Table.Items.Select(i => i.dataId)
                .Where(id => data.getOneOfBuildings(id) == null && data.getOneOfBuildFamilies(id) == null),
            .. data.getItems().OfType<FinishedGoodGameData>().Where(i => i.getRequiredItems().Any(input =>
                !(data.getOneOfItems(input.getItemId())?.getRequiredLevel() <= i.getRequiredLevel()))).Select(i => i.getId()),
            .. data.getBuildings().OfType<ProductionGameData>().SelectMany(b => b.getCraftItems())
                .Where(id => data.getOneOfItems(id) is not FinishedGoodGameData),
            .. data.getBuildings().OfType<CommunityBuildingGameData>().Select(b => b.getMergeQueue())
                .Where(id => merge.getOneOfSourceQueues(id) == null),
            .. merge.getMergeProducers().SelectMany(p => p.getProducedItems().Select(i => i.getId()).Append(p.getMergeId()))
                .Where(id => id != "" && !Piece(id)),
            .. grownZoo.getZooAnimals().Select(a => a.getDataId()).Where(id => data.getOneOfAnimals(id) is not ZooAnimalGameData),
            .. grownZoo.getFarmAnimals().Select(a => a.getDataId()).Where(id => data.getOneOfAnimals(id) is not FarmAnimalGameData),
            .. grownZoo.getFarmOrders().SelectMany(o => o!.getRequiredItems()).Select(i => i.getId())
                .Where(id => player.getOneOfGameItems(id) == null),
            .. player.getZooMerge().getMergeItemsBoard().Where(i => i != null).Select(i => i!.getId()).Where(id => !Piece(id)),
        ];
        Assert.Empty(lost);
    }
}
