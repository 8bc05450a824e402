using System.Collections;
using Client.Catalogues;
using Client.Deeds;
using Client.Net;
using Client.Widgets;

namespace Client.World;

/// <summary>Lives on a farm, eats, and gives what it is kept for.</summary>
public sealed class FarmAnimal : Animal
{
    /// <summary>What it waits for.</summary>
    enum Mood { None, Hungry, Busy, Ready }

    /// <summary>How deep its hay lies in the ground, and the seconds in which it comes out.</summary>
    const float Deep = -1.5f, Rise = 2.15f;

    /// <summary>Seconds between eating and what comes next.</summary>
    const float Pause = 0.5f;

    /// <summary>Degrees between the first headings of a herd.</summary>
    const int Spread = 45;

    Mood mood;
    int heading;
    bool seen, works;
    ScalableTooltipObject? tip;
    TimerObject? time;

    FarmAnimalPlayerState State => AppModel.PlayerState.getPublicState().getOneOfFarmAnimals(id)!;

    public FinishedGoodGameData Product => (FinishedGoodGameData)AppModel.GameData.getOneOfItems(
        ((FarmAnimalGameData)AppModel.GameData.getOneOfAnimals(type)!).getCraftedItem())!;

    long End => State.getTimer() + Product.getCraftingTime();

    public bool IsHungry => State.getTimer() == 0;
    public bool IsReady => !IsHungry && AppModel.GetTimestamp() >= End;

    /// <summary>What it has, or what it would eat if the barn has that.</summary>
    public override Picture? Call => IsReady ? Pictures.OfItem(Product.getId())
        : IsHungry && Product.getRequiredItems()[0] is var food && OwnRules.Held(food.getItemId()) >= food.getAmount()
            ? Pictures.OfItem(food.getItemId()) : null;

    /// <summary>Each looks another way, as long as there is one.</summary>
    protected override int FirstHeading()
    {
        for (var tries = 0; tries < 100; tries++)
        {
            heading = Rng.Shared.Range(0, 360);
            if (Home.Animals.All(other => Math.Abs(((FarmAnimal)other).heading - heading) >= Spread)) break;
        }
        return heading;
    }

    public override void Tapped()
    {
        base.Tapped();
        if (IsReady) Collect(Refusals.Full);
        else if (IsHungry) Feed(_ => Refusals.MissingItems.Open(new(BuyItemType.UNTRACKABLE, Product.getRequiredItems(), Tapped)));
        else TellTime();
        EndStroke();
    }

    /// <summary>The server hears at once of all animals that were fed, or gave something, in one stroke.</summary>
    public static void EndStroke()
    {
        var net = AppNetwork.Session();
        net.FeedFarmAnimal();
        net.FinishedFeedFarmAnimal();
    }

    /// <returns>Whether it has something to eat now.</returns>
    public bool Feed(Action<SessionHandlerResult> refused) =>
        Deed.Do(OwnRules.Farm, rule => rule.feedFarmAnimals(id), net => net.AddToFeedFarmAnimal(id),
            () => [new AnimalFarmStartedEventMessage(id)], refused, "Farm_Feed");

    /// <returns>Whether its product is in the barn now.</returns>
    public bool Collect(Action<SessionHandlerResult> refused) =>
        Deed.Do(OwnRules.Farm, rule => rule.finishFeedFarmAnimals(id), net => net.AddToFinishedFeedFarmAnimal(id),
            refused, ViewId + "_Collect", Node.Position, ParticlesUtils.GainExp, ParticlesUtils.CollectItem, ParticlesUtils.CollectCare);

    protected override void OnUpdate()
    {
        var now = IsHungry ? Mood.Hungry : IsReady ? Mood.Ready : Mood.Busy;
        if ((now, Home.IsVisited) == (mood, seen)) return;
        (mood, seen) = (now, Home.IsVisited);
        if (!works && mood != Mood.Hungry) Run(Work());
        Hide();
        // From afar the farm speaks for all of them.
        if (!seen) return;
        if (mood == Mood.Busy)
        {
            ShowTime();
            return;
        }
        tip = ScalableTooltipObject.Drop(Node, new(0, Tall + 0.4f, 0),
            Pictures.OfItem(mood == Mood.Ready ? Product.getId() : Product.getRequiredItems()[0].getItemId()), Tapped);
        if (mood == Mood.Ready) tip.Node.Badge(Marks.Check, Dye.Green, 22, 62, 34);
    }

    protected override void OnDestroyed() => Hide();

    /// <summary>It eats hay until its product is ready, and shows that proudly until somebody takes it.</summary>
    IEnumerator Work()
    {
        works = true;
        Block(this);
        while (mood != Mood.Hungry)
        {
            var now = mood;
            var hay = now == Mood.Busy ? Hay() : null;
            StartAction((int)(now == Mood.Busy ? Deeds.Eat : Deeds.Proud));
            yield return Wait.Until(() => mood != now);
            hay?.Destroy();
            StopAction();
            yield return Wait.Seconds(Pause);
        }
        Unblock(this);
        works = false;
    }

    /// <summary>Comes out of the ground before it, as far as it has by now.</summary>
    Node Hay()
    {
        var (place, left) = (FeedPlace, Math.Clamp(Rise - (AppModel.GetTimestamp() - State.getTimer()) / 1000f, 0, Rise));
        var hay = new Node("Hay_Food", Node) { Position = place + new Vector3(0, Deep * left / Rise, 0), LocalScale = new(Bowl) };
        Models.Find(hay.Name)!.Show(hay);
        if (left > 0) Tweens.To(() => hay.Position, at => hay.Position = at, place, left, hay);
        return hay;
    }

    void Hide()
    {
        if (tip.Exists()) tip!.Node.Destroy();
        if (time.Exists()) time!.Node.Destroy();
        (tip, time) = (null, null);
    }

    void ShowTime() => time = TimerObject.Over(Node, new(0, Tall + 0.4f, 0), $"GameItems/{Pictures.ViewOfItem(Product.getId())}",
        Pictures.OfItem(Product.getId()), State.getTimer, Product.getCraftingTime(), Hide, SpeedUp);

    /// <summary>Opens or closes what its clock has to tell, as the only one here.</summary>
    void TellTime()
    {
        if (!time.Exists()) ShowTime();
        foreach (var other in Home.Animals.OfType<FarmAnimal>())
            if (other != this && other.time.Exists()) other.time!.HideInfo();
        time!.TriggerInfo();
    }

    void SpeedUp()
    {
        var price = OwnRules.Player.getSpeedupCost(End).getAmount();
        var hurried = Deed.SpeedUp(OwnRules.Farm, rule => rule.speedUpFeedFarmAnimals(id, price), net => net.SpeedUpAnimalFarm(id, price));
        // Whoever is in a hurry may want the next one's, too.
        if (hurried) Home.Animals.OfType<FarmAnimal>().FirstOrDefault(next => next is { IsHungry: false, IsReady: false })?.TellTime();
    }
}
