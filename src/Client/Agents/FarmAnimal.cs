using System.Collections;

namespace Client;

/// <summary>Lives on a farm, eats, and gives what it is kept for.</summary>
public sealed class FarmAnimal : Animal
{
    /// <summary>What it waits for.</summary>
    enum Mood { None, Hungry, Busy, Ready }

    /// <summary>How long it has its mouth in the bowl.</summary>
    const float Meal = 4;

    Mood mood;
    bool seen;
    ScalableTooltipObject? tip;
    TimerObject? time;

    FarmAnimalPlayerState State => AppModel.PlayerState.getPublicState().getOneOfFarmAnimals(id)!;

    public FinishedGoodGameData Product => (FinishedGoodGameData)AppModel.GameData.getOneOfItems(((FarmAnimalGameData)AppModel.GameData.getOneOfAnimals(type)!).getCraftedItem())!;

    long End => State.getTimer() + Product.getCraftingTime();

    public bool IsHungry => State.getTimer() == 0;
    public bool IsReady => !IsHungry && AppModel.GetTimestamp() >= End;

    public override Picture? Call => IsReady ? Pictures.OfItem(Product.getId()) : null;

    public override void Tapped()
    {
        base.Tapped();
        if (IsReady) Collect(Refusals.Log);
        else if (IsHungry) Feed(_ => MissingItems.Open(new(BuyItemType.UNTRACKABLE, Product.getRequiredItems(), Tapped)));
        else ShowTime();
    }

    /// <returns>Whether it has something to eat now.</returns>
    public bool Feed(Action<SessionHandlerResult> refused)
    {
        if (!Deed.Do(Own.Farm, rule => rule.feedFarmAnimals(id), net => net.AddToFeedFarmAnimal(id), refused, "Farm_Feed")) return false;
        AppNetwork.I.FeedFarmAnimal();
        EventUtils.Send(new FeedAnimalEventMessage(Home.id, this, Product.getRequiredItems()[0].getItemId()));
        Run(Eat());
        return true;
    }

    /// <returns>Whether its product is in the barn now.</returns>
    public bool Collect(Action<SessionHandlerResult> refused)
    {
        if (!Deed.Do(Own.Farm, rule => rule.finishFeedFarmAnimals(id), net => net.AddToFinishedFeedFarmAnimal(id), refused, ViewId + "_Collect", Node.Position,
            ParticlesUtils.GainExp, ParticlesUtils.CollectItem, ParticlesUtils.CollectCare)) return false;
        AppNetwork.I.FinishedFeedFarmAnimal();
        return true;
    }

    protected override void OnUpdate()
    {
        var now = IsHungry ? Mood.Hungry : IsReady ? Mood.Ready : Mood.Busy;
        if ((now, Home.IsVisited) == (mood, seen)) return;
        (mood, seen) = (now, Home.IsVisited);
        Hide();
        // From afar only the farm itself says that something is ready.
        if (!seen || mood == Mood.Busy) return;
        tip = ScalableTooltipObject.Drop(Node, new(0, Tall + 0.4f, 0), Pictures.OfItem(mood == Mood.Ready ? Product.getId() : Product.getRequiredItems()[0].getItemId()), Tapped);
        if (mood == Mood.Ready) tip.Node.Badge(Marks.Check, Dye.Green, 22, 62, 34);
    }

    protected override void OnDestroyed() => Hide();

    IEnumerator Eat()
    {
        Block(this);
        yield return Wait.Seconds(0.3f);
        StartAction((int)Deeds.Eat);
        yield return Wait.Seconds(Meal);
        StopAction();
        Unblock(this);
    }

    void Hide()
    {
        if (tip.Exists()) tip!.Node.Destroy();
        tip = null;
        HideTime();
    }

    void HideTime()
    {
        if (time.Exists()) time!.Node.Destroy();
        time = null;
    }

    void ShowTime()
    {
        if (time.Exists())
        {
            Hide();
            return;
        }
        foreach (var other in Home.Animals.OfType<FarmAnimal>()) other.HideTime();
        time = TimerObject.Over(Node, new(0, Tall + 0.4f, 0), $"GameItems/{Pictures.ViewOfItem(Product.getId())}", Pictures.OfItem(Product.getId()), State.getTimer, Product.getCraftingTime(), Hide, SpeedUp);
        time.TriggerInfo();
    }

    void SpeedUp()
    {
        var price = Own.Player.getSpeedupCost(End).getAmount();
        Deed.SpeedUp(Own.Farm, rule => rule.speedUpFeedFarmAnimals(id, price), net => net.SpeedUpAnimalFarm(id, price));
    }
}
