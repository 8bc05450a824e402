using com.bcv.qx.entity.Dto;

namespace Client.Net;

/// <summary>
/// Reports player actions in the zoo to the server, after the rules have carried them out: buildings, production, decorations, animals,
/// land and fertilizer. In local play, nothing is sent. An instance id names one building in the save, a type or data id its kind. x and y
/// are those of its origin cell. Angles are quarter turns from 0 to 3; prices are those that the player has seen.
/// </summary>
public sealed partial class AppNetwork
{
    /// <summary>The player has raised the barn to its next capacity.</summary>
    public void BarnUpgrade() => Send(new UpgradeBarnRequestDto());

    /// <summary>The player has sold items from the barn.</summary>
    public void BarnSellItem(string itemId, int amount) => Send(new SellItemRequestDto().setItemId(itemId).setAmount(amount));

    /// <summary>The player has bought items that were missing for an action.</summary>
    /// <param name="itemType">The purpose of the purchase, as a number of <see cref="BuyItemType"/>.</param>
    /// <param name="items">The items, with the amounts that were bought.</param>
    public void BarnBuyItems(int itemType, List<RequiredItemGameData> items) =>
        Send(new BuyItemsRequestDto().setRequiredItems(items).setBuyItemType(itemType));

    /// <summary>The player has paid for a building, and its construction has begun.</summary>
    public void BuyBuilding(int x, int y, int angle, string type) =>
        Send(new BuyBuildingRequestDto().setPosX(x).setPosY(y).setAngle(angle).setTypeId(type));

    /// <summary>A building was moved or rotated.</summary>
    public void MoveBuilding(int x, int y, int angle, int instanceId) =>
        Send(new MoveBuildingRequestDto().setPosX(x).setPosY(y).setAngle(angle).setInstanceId(instanceId));

    /// <summary>The player has paid to end a construction time. The building must still be finished.</summary>
    public void SpeedUpBuilding(int instanceId, int price) =>
        Send(new SpeedUpBuildingRequestDto().setInstanceId(instanceId).setExpectedPrice(price));

    /// <summary>The player has opened a building whose construction time is over.</summary>
    public void FinishBuilding(int instanceId) => Send(new FinishBuildingRequestDto().setInstanceId(instanceId));

    /// <summary>The player has paid to finish the current item of a shop at once. It must still be collected.</summary>
    public void SpeedUpProduction(int instanceId, int price) =>
        Send(new SpeedUpProductionRequestDto().setInstanceId(instanceId).setExpectedPrice(price));

    /// <summary>The player has bought one more place in a shop's queue.</summary>
    public void BuyProductionSlot(int instanceId) => Send(new BuyProductionSlotRequestDto().setInstanceId(instanceId));

    /// <summary>The player has ordered an item in a shop.</summary>
    /// <param name="productionId">The item's id in the game data.</param>
    public void WantProduction(int instanceId, string productionId) =>
        Send(new WantProductionRequestDto().setInstanceId(instanceId).setItemId(productionId));

    /// <summary>The player has collected a finished item from a shop.</summary>
    /// <param name="productionId">The number of the order in the shop's queue, not the id of the item.</param>
    public void FinishProduction(int instanceId, int productionId) =>
        Send(new FinishProductionRequestDto().setInstanceId(instanceId).setProductionId(productionId));

    /// <summary>A decoration was taken from the storage and placed in the zoo.</summary>
    public void PlaceStoredDecoration(string type, int x, int y, int angle) =>
        Send(new PlaceStoredDecorationRequestDto().setTypeId(type).setPosX(x).setPosY(y).setAngle(angle));

    /// <summary>The player has sold a decoration that stood in the zoo.</summary>
    public void SellDecoration(int instanceId) => Send(new SellDecorationRequestDto().setInstanceId(instanceId));

    /// <summary>A decoration was moved from the zoo to the storage.</summary>
    public void StoreDecoration(int instanceId) => Send(new StoreDecorationRequestDto().setInstanceId(instanceId));

    /// <summary>The player has made a crop ripe at once, with a fertilizer or for money. It must still be harvested.</summary>
    /// <param name="id">The id of the field.</param>
    /// <param name="cost">The price that the player has seen, even if a fertilizer was used.</param>
    public void SpeedUpCrop(int id, int cost) => Send(new SpeedUpHarvestRequestDto().setInstanceId(id).setExpectedPrice(cost));

    /// <summary>The player has exchanged animal cards for the next animal of a habitat.</summary>
    /// <param name="instanceId">The id of the habitat.</param>
    public void BuyZooAnimal(int instanceId) => Send(new BuyZooAnimalRequestDto().setInstanceId(instanceId));

    /// <summary>The player has given an animal the item that it requested.</summary>
    /// <param name="animalId">The id of this one animal, not of its species.</param>
    public void AnimalCare(int animalId) => Send(new AnimalCareRequestDto().setAnimalId(animalId));

    /// <summary>The player has bought the next animal of a farm.</summary>
    /// <param name="instanceId">The id of the farm.</param>
    public void BuyFarmAnimal(int instanceId) => Send(new BuyFarmAnimalRequestDto().setInstanceId(instanceId));

    /// <summary>The player has paid to finish an animal's product at once. It must still be collected.</summary>
    /// <param name="id">The id of the animal, not of the farm.</param>
    public void SpeedUpAnimalFarm(int id, int cost) => Send(new SpeedUpFeedFarmAnimalsRequestDto().setAnimalId(id).setExpectedPrice(cost));

    /// <summary>The tutorial about feeding farm animals was completed.</summary>
    public void CompleteFarmTutorial() => Send(new CompleteFarmTutorialRequestDto());

    /// <summary>The player has paid for a plot of land, and its clearing has begun.</summary>
    /// <param name="dataId">The id of the plot in the game data.</param>
    public void UnlockExpansion(string dataId) => Send(new UnlockExpansionRequestDto().setExpansionId(dataId));

    /// <summary>The player has paid to end the clearing time of a plot. The plot must still be opened.</summary>
    /// <param name="instanceId">The id of the plot in the save.</param>
    public void SpeedUpExpansion(int instanceId) => Send(new SpeedUpExpansionRequestDto().setExpansionId(instanceId));

    /// <summary>The player has opened a plot whose clearing time is over.</summary>
    /// <param name="instanceId">The id of the plot in the save.</param>
    public void FinishExpansion(int instanceId) => Send(new FinishExpansionRequestDto().setExpansionId(instanceId));

    /// <summary>The player has raised the level of a fertilizer factory.</summary>
    /// <param name="dataId">The kind of the building.</param>
    /// <param name="id">The id of this one building.</param>
    public void UpgradeFertilizer(string dataId, int id) => Send(new UpgradeFertilizerRequestDto().setId(dataId).setBuildingId(id));

    /// <summary>The player has collected the produced fertilizer, and the next batch has begun.</summary>
    /// <param name="dataId">The kind of the building.</param>
    /// <param name="id">The id of this one building.</param>
    public void CollectFertilizer(string dataId, int id) => Send(new CollectFertilizerRequestDto().setId(dataId).setBuildingId(id));

    /// <summary>The player has collected the first batch of fertilizer, in the tutorial about it.</summary>
    /// <param name="dataId">The kind of the building.</param>
    /// <param name="id">The id of this one building.</param>
    public void CompleteFertilizerTutorial(string dataId, int id) =>
        Send(new CompleteFertilizerTutorialRequestDto().setId(dataId).setBuildingId(id));
}
