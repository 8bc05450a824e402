using com.bcv.qx.entity.Dto;

namespace Client.Net;

/// <summary>Player actions in the zoo: buildings, production, decorations, animals, land and fertilizer.</summary>
public sealed partial class AppNetwork
{
    public void BarnUpgrade() => Send(new UpgradeBarnRequestDto());
    public void BarnSellItem(string itemId, int amount) => Send(new SellItemRequestDto().setItemId(itemId).setAmount(amount));
    public void BarnBuyItems(int itemType, List<RequiredItemGameData> items) =>
        Send(new BuyItemsRequestDto().setRequiredItems(items).setBuyItemType(itemType));

    public void BuyBuilding(int x, int y, int angle, string type) =>
        Send(new BuyBuildingRequestDto().setPosX(x).setPosY(y).setAngle(angle).setTypeId(type));
    public void MoveBuilding(int x, int y, int angle, int instanceId) =>
        Send(new MoveBuildingRequestDto().setPosX(x).setPosY(y).setAngle(angle).setInstanceId(instanceId));
    public void SpeedUpBuilding(int instanceId, int price) =>
        Send(new SpeedUpBuildingRequestDto().setInstanceId(instanceId).setExpectedPrice(price));
    public void FinishBuilding(int instanceId) => Send(new FinishBuildingRequestDto().setInstanceId(instanceId));

    public void SpeedUpProduction(int instanceId, int price) =>
        Send(new SpeedUpProductionRequestDto().setInstanceId(instanceId).setExpectedPrice(price));
    public void BuyProductionSlot(int instanceId) => Send(new BuyProductionSlotRequestDto().setInstanceId(instanceId));

    /// <summary>The player has ordered an item in a shop.</summary>
    public void WantProduction(int instanceId, string productionId) =>
        Send(new WantProductionRequestDto().setInstanceId(instanceId).setItemId(productionId));

    /// <summary>The player has collected a finished item.</summary>
    public void FinishProduction(int instanceId, int productionId) =>
        Send(new FinishProductionRequestDto().setInstanceId(instanceId).setProductionId(productionId));

    public void PlaceStoredDecoration(string type, int x, int y, int angle) =>
        Send(new PlaceStoredDecorationRequestDto().setTypeId(type).setPosX(x).setPosY(y).setAngle(angle));
    public void SellDecoration(int instanceId) => Send(new SellDecorationRequestDto().setInstanceId(instanceId));
    public void StoreDecoration(int instanceId) => Send(new StoreDecorationRequestDto().setInstanceId(instanceId));

    public void SpeedUpCrop(int id, int cost) => Send(new SpeedUpHarvestRequestDto().setInstanceId(id).setExpectedPrice(cost));

    public void BuyZooAnimal(int instanceId) => Send(new BuyZooAnimalRequestDto().setInstanceId(instanceId));
    public void AnimalCare(int animalId) => Send(new AnimalCareRequestDto().setAnimalId(animalId));
    public void BuyFarmAnimal(int instanceId) => Send(new BuyFarmAnimalRequestDto().setInstanceId(instanceId));
    public void SpeedUpAnimalFarm(int id, int cost) => Send(new SpeedUpFeedFarmAnimalsRequestDto().setAnimalId(id).setExpectedPrice(cost));
    public void CompleteFarmTutorial() => Send(new CompleteFarmTutorialRequestDto());

    public void UnlockExpansion(string dataId) => Send(new UnlockExpansionRequestDto().setExpansionId(dataId));
    public void SpeedUpExpansion(int instanceId) => Send(new SpeedUpExpansionRequestDto().setExpansionId(instanceId));
    public void FinishExpansion(int instanceId) => Send(new FinishExpansionRequestDto().setExpansionId(instanceId));

    public void UpgradeFertilizer(string dataId, int id) => Send(new UpgradeFertilizerRequestDto().setId(dataId).setBuildingId(id));
    public void CollectFertilizer(string dataId, int id) => Send(new CollectFertilizerRequestDto().setId(dataId).setBuildingId(id));
    public void CompleteFertilizerTutorial(string dataId, int id) =>
        Send(new CompleteFertilizerTutorialRequestDto().setId(dataId).setBuildingId(id));
}
