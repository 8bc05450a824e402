using System.Collections;
using Client.Catalogues;
using Client.Deeds;
using Client.Widgets;

namespace Client.World;

/// <summary>Lives in a habitat, and asks for care.</summary>
public sealed class ZooAnimal : Animal
{
    /// <summary>How deep a bowl waits in the ground, and the seconds in which it comes and goes.</summary>
    const float Deep = -1.5f, Rise = 0.4f, Sink = 2;

    /// <summary>Seconds until the bowl fills, and until it is full.</summary>
    const float Empty = 0.5f, Fill = 2.1f;

    const float Meal = 4, Treatment = 3.2f, Thanks = 2.4f;

    /// <summary>Brush and medicine beside a bowl.</summary>
    const float Small = 0.75f;

    /// <summary>
    /// Who waits for care is easy to tap: up to twice his height, and if he is no larger than this, also around him; most of all for a
    /// beginner.
    /// </summary>
    const float Narrow = 2, Short = 2.5f, More = 1.4f, Most = 1.6f;

    /// <summary>How often the brush goes to and fro.</summary>
    const int Strokes = 4;

    static readonly Dictionary<string, (Deeds Deed, string Sound)> deeds = new()
    {
        ["Food"] = (Deeds.Eat, "food_pouring"), ["Water"] = (Deeds.Eat, "water_pouring"), ["Clean"] = (Deeds.Washed, "brush_cleaning"),
        ["Medicine"] = (Deeds.Treated, "healing"),
    };

    string shown = "";
    bool busy, standsBy;
    ScalableTooltipObject? tip;

    /// <summary>Where a tap meets it while it is content.</summary>
    (Vector3 Center, Vector3 Size)? plain;

    /// <summary>What it is cared for with. It lies beside it.</summary>
    Node? gear;

    /// <summary>It is cared for, or thanks for it.</summary>
    internal bool IsBusy => busy;

    ZooAnimalPlayerState? State => AppModel.PlayerState.getPublicState().getOneOfZooAnimals(id);

    /// <summary>What it waits for, and how it thanks; null while it is content.</summary>
    CareRequestQueueItemGameData? Request
    {
        get
        {
            if (State is not { } state || AppModel.GetTimestamp() < state.getCareTimer() + state.getCareWaitTime()) return null;
            var wishes = AppModel.GameData.getAnimalCare()
                .getOneOfRequestQueues(((ZooAnimalGameData)AppModel.GameData.getOneOfAnimals(type)!).getCareQueue())?.getQueueItems();
            return wishes is not { Count: > 0 } ? null : wishes[state.getCareQueuePos() < wishes.Count ? state.getCareQueuePos() : 0];
        }
    }

    /// <summary>The care item that it waits for; empty while it is content.</summary>
    public string Wish => Request?.getCareId() ?? "";

    /// <summary>It would take this now.</summary>
    public bool Wishes(string item) => !busy && Wish == item;

    /// <summary>Only what the player can give.</summary>
    public override Picture? Call => Wish is { Length: > 0 } wish && OwnRules.Held(wish) > 0 ? Pictures.OfItem(wish) : null;

    /// <summary>All look the same way: almost at the player.</summary>
    protected override int FirstHeading() => Rng.Shared.Range(100, 125);

    public override void Tapped()
    {
        base.Tapped();
        if (busy || Request is not { } request) return;
        var (wish, thanks) = (request.getCareId(), request.getReward());
        var isPiece = thanks is not ("" or "cash" or "coins") && AppModel.GameData.getOneOfItems(thanks) == null;
        if (isPiece && OwnRules.Merge.isStackFull())
        {
            Toast.Show("UI/Merge_Menu/StackFull");
            return;
        }
        var care = Pictures.ViewOfItem(wish);
        // It thanks when it has had enough.
        var wait = care is "Food" or "Water" ? Rise + Empty + Fill + Meal : Treatment;
        var cared = Deed.Do(OwnRules.Care, rule => rule.animalCare(id), net => net.AnimalCare(id),
            _ => Refusals.MissingItems.Open(
                new(BuyItemType.FINISH_CARE, [new RequiredItemGameData().setItemId(wish).setAmount(1)], Tapped)),
            from: Node.Position,
            fly: [.. ((ParticlesUtils.Spawner[])[ParticlesUtils.CollectCash, ParticlesUtils.CollectCoins, ParticlesUtils.CollectCare])
                .Select(gift => gift.After(wait))]);
        if (!cared) return;
        if (isPiece) ParticlesUtils.FlyPiece(Node.Position, thanks, request.getRewardAmount(), isWorld: true, wait);
        Run(Enjoy(care));
    }

    protected override void OnUpdate()
    {
        StandBy();
        var now = Home.IsVisited && !busy ? Wish : "";
        if (now == shown) return;
        shown = now;
        Reach(waits: now != "");
        Hide();
        if (shown == "") return;
        tip = ScalableTooltipObject.Drop(Node, new(0, Tall + 0.4f, 0), Pictures.OfItem(shown), Tapped);
        tip.Node.Badge(Marks.Heart, Dye.Red, 22, 62, 34);
    }

    /// <summary>The first whom a player cares for waits where he is: the guide would have to run around him.</summary>
    void StandBy()
    {
        var now = AppModel.IsStaged && !busy && Wish != "";
        if (now == standsBy) return;
        standsBy = now;
        if (now) Block(deeds);
        else Unblock(deeds);
    }

    protected override void OnDestroyed()
    {
        Hide();
        if (gear.Exists()) gear!.Destroy();
    }

    void Reach(bool waits)
    {
        var box = Node.Get<Box>()!;
        var (center, size) = plain ??= (box.Center, box.Size);
        var (high, wide) = (waits ? 2 : 1, waits && (size.X <= Narrow || size.Z <= Short) ? 1 + (AppModel.IsStaged ? Most : More) : 1);
        (box.Center, box.Size) = (center * new Vector3(1, high, 1), size * new Vector3(wide, high, wide));
    }

    void Hide()
    {
        if (tip.Exists()) tip!.Node.Destroy();
    }

    /// <summary>
    /// A bowl comes out of the ground and fills; soap and medicine work at once. Then it turns to the player and shows how well it feels.
    /// </summary>
    IEnumerator Enjoy(string care)
    {
        busy = true;
        Block(this);
        var (deed, sound) = deeds[care];
        if (care is "Food" or "Water")
        {
            var bowl = gear = new Node(care, Node.Parent) { Position = FeedPlace + new Vector3(0, Deep, 0), LocalScale = new(Bowl) };
            Models.Find(care)!.Show(bowl);
            yield return Move(bowl, -Deep, Rise);
            yield return Wait.Seconds(Empty);
            bowl.Get<AnimPlayer>()?.Trigger(AnimPlayer.Id(care));
            SoundsUtils.PlaySoundForce(sound);
            yield return Wait.Seconds(Fill);
            StartAction((int)deed);
            yield return Wait.Seconds(Meal);
            Move(bowl, Deep, Sink).Done.Add(() => bowl.Destroy());
        }
        else
        {
            SoundsUtils.PlaySoundForce(sound);
            StartAction((int)deed);
            yield return Treat(care);
        }
        StopAction();
        yield return Face(Viewer);
        StartAction((int)Deeds.Proud);
        tip = ScalableTooltipObject.Over(Node, new(0, Tall + 0.8f, 0));
        tip.Extent = (28, -28, 28);
        var heart = tip.Node.Badge(Marks.Heart, Dye.Red, 0, 0, 56);
        heart.LocalScale = new(0.1f);
        heart.ScaleTo(Vector3.One, 0.25f, tip);
        yield return Wait.Seconds(Thanks);
        Hide();
        StopAction();
        Unblock(this);
        busy = false;
    }

    /// <summary>The brush runs along its side, the medicine stands where its bowl does.</summary>
    Tween Treat(string care)
    {
        var (place, front, along) = care == "Clean"
            ? (Node.Position + Flank + new Vector3(0, Tall * 0.4f, 0), Flank, Node.Forward * Bowl) : (FeedPlace, Viewer, default);
        var thing = gear = new Node(care, Node.Parent)
        {
            Position = place, Euler = new(0, Heading(front), 0), LocalScale = new(Bowl * Small)
        };
        Models.Find(care)!.Show(thing);
        var way = Tweens.To(() => 0f, at => thing.Position = place + along * MathF.Sin(at), Strokes * MathF.Tau, Treatment, thing);
        way.Done.Add(() => thing.Destroy());
        return way;
    }

    static Tween Move(Node bowl, float up, float seconds) =>
        Tweens.To(() => bowl.Position, at => bowl.Position = at, bowl.Position + new Vector3(0, up, 0), seconds, bowl);
}
