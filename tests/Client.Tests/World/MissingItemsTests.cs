using Gallery;

namespace Client.Tests.World;

/// <summary>What the popup about missing items advises, and where it leads.</summary>
public class MissingItemsTests : ClientTest
{
    const string Milk = "milk", Cream = "cream", Wheat = "wheat";

    /// <summary>
    /// For each situation: how it comes about, the missing items, the text of the popup, and the building to which the popup leads. A
    /// button on the first item leads there, or the main button if an item is finished. The dairy is removed last, because it does not
    /// return.
    /// </summary>
    static readonly (string Name, Action Prepare, string[] Items, string Text, string Destination)[] situations =
    [
        ("a crop of a later level", () => { }, ["olives"], "NotEnoughPanel/DefaultInfo", "nothing"),
        ("a material", () => { }, ["material_support_bricks"], "NotEnoughPanel/MaterialsInfo", "order_center"),
        ("only the third field is empty", () => Sow("corn", exceptOn: 3), [Wheat], "UpgradePanel/BarnCropInfo", "third field"),
        ("wheat grows on all fields", () => { }, [Wheat], "NotEnoughPanel/GrowingInfo", "field"),
        ("all cows are busy", () => { }, [Milk], "UpgradePanel/BarnFarmInfo", "farm_cow_1"),
        ("the cows of the second farm are hungry", () => MakeHungry("farm_cow_2"), [Milk], "UpgradePanel/BarnFarmInfo", "farm_cow_2"),
        ("the second farm has room", () => RemoveCow("farm_cow_2"), [Milk], "UpgradePanel/BarnFarmInfo", "farm_cow_2"),
        ("the dairy is idle", () => { }, [Cream], "UpgradePanel/BarnProductionInfo", "dairy"),
        ("the dairy is busy", () => Order("cheese"), [Cream], "UpgradePanel/BarnProductionInfo", "dairy"),
        ("the dairy makes cream", () => Order(Cream), [Cream], "NotEnoughPanel/InProgressInfo", "dairy"),
        ("milk and cream are missing", () => { }, [Cream, Milk], "NotEnoughPanel/SeveralInfo", "dairy"),
        ("the queue is full", () => Order([.. Enumerable.Repeat("cheese", 9)]), [Cream], "NotEnoughPanel/QueueFullInfo", "dairy"),
        ("the cream is finished", () => FinishCream(), [Cream], "UI/Not_Enough_Items/ReadyInfo", "dairy"),
        ("only one of several items is finished", () => FinishCream(), [Milk, Cream], "UI/Not_Enough_Items/ReadyInfo", "dairy"),
        ("the barn lacks room for the whole batch", () => { FinishCream(batchSize: 3); FillBarn(freeSpace: 2); }, [Cream],
            "UI/Not_Enough_Items/ReadyBarnFull", "barn"),
        ("the barn is full", () => { FinishCream(); FillBarn(); }, [Cream], "UI/Not_Enough_Items/ReadyBarnFull", "barn"),
        ("the dairy is being built", () => Rebuild(0), [Cream], "NotEnoughPanel/BuildingInfo", "dairy"),
        ("the dairy is not open yet", () => Rebuild(1), [Cream], "NotEnoughPanel/BuildingInfo", "dairy"),
        ("there is no dairy", RemoveDairy, [Cream], "NotEnoughPanel/BuildingInfo", "dairy in the build menu"),
    ];

    protected override string StartingZoo => "level22";

    static BuildingGridElement Dairy => BuildingsController.I.Buildings.First(building => building.type == "dairy");

    [Fact]
    public void The_advice_is_true_in_each_situation_and_leads_to_where_the_player_can_follow_it()
    {
        GridElement? openedBuilding = null;
        Subscribe<TappedObjectEventMessage>(message => openedBuilding = message.selectedObject ?? openedBuilding);
        Assert.Equal(situations.Select(situation => $"{situation.Name}: {situation.Text}, {situation.Destination}"),
            situations.Select(situation =>
            {
                Scene.Reset();
                Order();
                Sow(Wheat, exceptOn: 0);
                MakeHungry("");
                situation.Prepare();
                Wait(0.3, frame: 0.1f);
                BuildingsController.I.GetBuildings<AnimalFarmGridElement>().First().Action();
                openedBuilding = null;
                var (text, destination) = FollowAdvice(situation.Items);
                return $"{situation.Name}: {text}, {destination}";
            }));

        (string Text, string Destination) FollowAdvice(string[] items)
        {
            var required = items.Select(item => new RequiredItemGameData().setItemId(item).setAmount(GameRules.Barn.amountOf(item) + 1));
            MissingItems.Open(new(BuyItemType.UNTRACKABLE, [.. required], () => { }));
            Wait(1, frame: 0.1f);
            var labels = FabricUIController.TopScreen!.Node.GetAllInChildren<Label>();
            var text = situations.Select(situation => situation.Text).First(term => labels.Exists(label => label.Text == Texts.Get(term)));
            if (text.StartsWith("UI/Not_Enough_Items/Ready")) FabricUIController.TopScreen!.Confirm();
            else WidgetKey.Find($"make {items[0]}")?.Get<Button>()!.Clicked.Invoke();
            Wait(1, frame: 0.1f);
            return (text, WidgetKey.Find("card dairy") != null ? "dairy in the build menu"
                : openedBuilding == BuildingsController.I.GetBuildings<FieldGridElement>().ElementAt(2) ? "third field"
                : openedBuilding?.type ?? "nothing");
        }
    }

    /// <summary>Sows a crop on all fields but one.</summary>
    /// <param name="exceptOn">1 for the first field, 0 to sow on all.</param>
    static void Sow(string crop, int exceptOn)
    {
        foreach (var (index, field) in BuildingsController.I.GetBuildings<FieldGridElement>().Index())
            ((FieldPlayerState)field.state).setCurrentCrop(index + 1 == exceptOn ? "" : crop).setGrowTimer(AppModel.GetTimestamp());
    }

    /// <summary>The animals of this kind of farm wait for feed. All others have just been fed.</summary>
    static void MakeHungry(string farmType)
    {
        foreach (var farm in BuildingsController.I.GetBuildings<AnimalFarmGridElement>())
            foreach (var animal in farm.Animals)
                PublicSave.getOneOfFarmAnimals(animal.id)!.setTimer(farm.type == farmType ? 0 : AppModel.GetTimestamp());
    }

    static void RemoveCow(string farmType)
    {
        var farm = BuildingsController.I.GetBuildings<AnimalFarmGridElement>().First(farm => farm.type == farmType);
        ((AnimalFarmPlayerState)farm.state).getAnimals().RemoveAt(0);
        farm.ShowAnimals();
    }

    /// <summary>Replaces the queue of the dairy. The other shops have nothing to do.</summary>
    static void Order(params string[] goods)
    {
        foreach (var shop in PublicSave.getBuildings().OfType<ProductionPlayerState>()) shop.setProductionItems([]);
        ((ProductionPlayerState)Dairy.state).setProductionItems([.. goods.Select((good, index) =>
            new ProductionItemPlayerState().setId(900 + index).setItemDataId(good).setTimer(AppModel.GetTimestamp()))]);
    }

    static void FinishCream(int batchSize = 1)
    {
        ((FinishedGoodGameData)AppModel.GameData.getOneOfItems(Cream)!).setCraftedAmount(batchSize);
        Order(Cream);
        ((ProductionPlayerState)Dairy.state).getProductionItems()[0].setTimer(1);
    }

    static void FillBarn(int freeSpace = 0) => GameRules.Barn.skipSpacePut("bread", GameRules.Barn.getBarnFreeSpace() - freeSpace);

    /// <summary>Turns the dairy into a construction site.</summary>
    /// <param name="progress">0 if the construction has just begun, 1 if the player can open the dairy.</param>
    static void Rebuild(int progress) =>
        Dairy.ReplaceState(Dairy.state.setTimer(AppModel.GetTimestamp() - progress * Dairy.data.getBuildTime()), Dairy.data);

    static void RemoveDairy()
    {
        PublicSave.getBuildings().Remove(Dairy.state);
        EventUtils.Send(new BuildsUpdateEventMessage(PublicSave.getBuildings()));
    }
}
