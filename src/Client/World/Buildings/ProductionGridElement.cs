namespace Client;

/// <summary>A shop with its keeper, who works while there is something in the queue. Over it floats what is ready.</summary>
public sealed class ProductionGridElement : BuildingGridElement
{
    AnimPlayer? keeper;
    ScalableTooltipObject? ready;
    string shown = "";
    bool works;

    ProductionPlayerState Shop => (ProductionPlayerState)state;

    protected override void Shown()
    {
        works = false;
        if (Models.Find(ViewId + "_Animated") is not { } person) return;
        var view = new Node(person.Name, View) { LocalEuler = person.Euler, LocalScale = new(Sizes.Person * 0.85f) };
        person.Show(view);
        keeper = view.Get<AnimPlayer>();
    }

    protected override void OnUpdate()
    {
        if (isTempBuilding || buildingState != BuildingState.Normal) return;
        var queue = Shop.getProductionItems();
        if (queue.Count > 0 != works) keeper?.Trigger(AnimPlayer.Id((works = !works) ? "StartProcess" : "EndProcess"));
        var finished = queue.Find(item => !item.getBusy() && AppModel.GetTimestamp() >= item.getTimer() + CraftingTime(item.getItemDataId()))?.getItemDataId() ?? "";
        if (finished == shown) return;
        shown = finished;
        if (ready.Exists()) ready!.Node.Destroy();
        if (finished != "") ready = ScalableTooltipObject.Drop(Center, new(0, Tall + 1, 0), Pictures.OfItem(finished), Action);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (ready.Exists()) ready!.Node.Destroy();
    }

    static long CraftingTime(string item) => AppModel.GameData.getOneOfItems(item) is FinishedGoodGameData good ? good.getCraftingTime() : 0;
}
