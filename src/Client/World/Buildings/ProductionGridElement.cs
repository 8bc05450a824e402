namespace Client;

/// <summary>A shop with its keeper, who works while there is something in the queue. Over it floats what is ready.</summary>
public sealed class ProductionGridElement : BuildingGridElement
{
    /// <summary>So many kinds of finished things are shown.</summary>
    const int Kinds = 3;

    AnimPlayer? keeper;
    int shown;
    bool works;

    ProductionPlayerState Shop => (ProductionPlayerState)state;

    protected override void Shown()
    {
        works = false;
        if (Models.Find(ViewId + "_Animated") is not { } person) return;
        var view = new Node(person.Name, View)
        {
            LocalPosition = new(0, Sizes.Yard, 0), LocalEuler = person.Euler, LocalScale = new(Sizes.Person * 0.85f)
        };
        person.Show(view);
        keeper = view.Get<AnimPlayer>();
    }

    protected override void Tapped() => ShopScreen.Open(ShopKind.All.First(kind => kind.View == ViewId), Shop);

    protected override void OnUpdate()
    {
        if (isTempBuilding || buildingState != BuildingState.Normal) return;
        var queue = Shop.getProductionItems();
        if (queue.Count > 0 != works) keeper?.Trigger(AnimPlayer.Id((works = !works) ? "StartProcess" : "EndProcess"));
        var finished = 0;
        foreach (var item in queue)
            if (IsFinished(item)) finished = finished * 31 + item.getId() + 1;
        if (finished == shown) return;
        shown = finished;
        Offer([.. queue.Where(IsFinished).Select(item => item.getItemDataId()).Distinct().Take(Kinds).Select(Pictures.OfItem)]);
    }

    static bool IsFinished(ProductionItemPlayerState item) =>
        !item.getBusy() && AppModel.GetTimestamp() >= item.getTimer() + CraftingTime(item.getItemDataId());

    static long CraftingTime(string item) =>
        AppModel.GameData.getOneOfItems(item) is FinishedGoodGameData good ? good.getCraftingTime() : 0;
}
