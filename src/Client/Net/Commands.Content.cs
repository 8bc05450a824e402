using com.bcv.qx.entity.Dto;
using Content;
using Records;

namespace Client;

/// <summary>What a server would make up. In local play the game makes it up itself, and answers a moment later.</summary>
public sealed partial class AppNetwork
{
    const float Moment = 0.1f, Longer = 0.5f;

    /// <summary>Brings an answer after so many seconds.</summary>
    internal Action<Action, float> Post { get; set; } = (answer, after) => RoutineUtils.DelayedCall(answer, after);

    sealed class Draws : IDraws
    {
        readonly Rng own = new(Rng.Shared.Next(int.MaxValue));

        public double Unit() => own.NextDouble();
        public int Below(int count) => own.Next(count);
        public float Value() => Rng.Shared.Float(0, 1);
        public int Range(int from, int below) => Rng.Shared.Range(from, below);
    }

    internal static Request Now => new(AppModel.GameData, AppModel.mainPlayerState, Tuning, new Draws());

    static AlgorithmVariant Tuning
    {
        get
        {
            var (all, chosen) = (AppModel.ServerData, AppModel.ServerDataIndex);
            if (chosen < 0 || chosen >= all.getAlgorithmVariants().Count)
                EngineLog.Write(LogKind.Error, "Please choose actual algorithm variant, now will be used first!");
            return Variants.At(all, chosen);
        }
    }

    /// <summary>A late answer brings only as many as are still missing by then.</summary>
    public void OrderCenterSendOrder(int index, Action<List<FarmOrderPlayerState>> finished) =>
        Ask(new SendOrderRequestDto().setOrderIndex(index),
            () => new SendOrderResponseDto().setNewOrders(Noted("Algorithm get new orders", new Orders(Now).Missing())),
            answer => finished([.. answer.getNewOrders().Take(new Orders(Now).Lacking)]));
    public void OrderCenterRemoveOrder(int index, Action<FarmOrderPlayerState> finished) =>
        Ask(new RemoveOrderRequestDto().setOrderIndex(index), () => new RemoveOrderResponseDto().setNewOrders(new Orders(Now).One()),
            answer => finished(answer.getNewOrders()));

    public void RescueCenterBuyHelicopter(Action<RescueHelicopterPlayerState?> finished) =>
        Ask(new BuyHelicopterRequestDto(), () => new BuyHelicopterResponseDto().setHeliOrder(new RescueFlights(Now).Next()!),
            answer => finished(answer.getHeliOrder()));
    public void RescueCenterGetRewards(int index, Action<List<RescueItemRewardPlayerState>, RescueHelicopterPlayerState?> finished) =>
        Ask(new GetRewardsRequestDto().setHelicopterIndex(index), () => new RescueFlights(Now) is var flights
            ? new GetRewardsResponseDto().setRewards(flights.Rewards(index)).setHeliOrder(flights.Next()) : null!,
            answer => finished(answer.getRewards(), answer.getHeliOrder()));

    public void AnimatorAcceptLocalDeal(Action<AnimatorSpecificRewardPlayerState?> finished) =>
        Ask(new AcceptLocalDealRequestDto(),
            () => new AcceptLocalDealResponseDto().setReward(Noted("Algorithm get local reward", Won(Deals.Local))!),
            answer => finished(answer.getReward()));
    public void AnimatorAcceptVisitorDeal(Action<AnimatorSpecificRewardPlayerState?> finished) =>
        Ask(new AcceptVisitorDealRequestDto(),
            () => new AcceptVisitorDealResponseDto().setReward(Noted("Algorithm get visitor deal", Won(Deals.Visitor))!),
            answer => finished(answer.getReward()));
    public void AnimatorGetNewLocalDeal(Action<AnimatorDealPlayerState?> finished) =>
        Ask(new RequestNewLocalDealRequestDto(),
            () => new RequestNewLocalDealResponseDto().setDeal(Noted("Algorithm get local deal", new Deals(Now).Next(Deals.Local))),
            answer => finished(answer.getDeal()));

    public void RefreshMarketplaceItems(Action<List<MarketplaceItemPlayerState>> finished) =>
        Ask(new RefreshItemsRequestDto(), () => new RefreshItemsResponseDto().setItemsList(Offers()),
            answer => finished(answer.getItemsList()), after: Longer);
    public void SpeedupRefreshMarketplaceItems(Action<List<MarketplaceItemPlayerState>> finished) =>
        Ask(new SpeedupRefreshItemsRequestDto(), () => new SpeedupRefreshItemsResponseDto().setItemsList(Offers()),
            answer => finished(answer.getItemsList()), after: Longer);
    public void GetMarketplaceIndexesList(Action<List<string>> finished) =>
        Ask(new GetMarketplaceIndexesListRequestDto(), () => new GetMarketplaceIndexesListResponseDto().setIndexesList(
            Noted("VerOrozo get marketplace indexes list", new Market(Now).Places())), answer => finished(answer.getIndexesList()));

    public void GetMergeItemsList(string producer, Action<MergeItemsListPlayerState> finished) =>
        Ask(new GetMergeItemsListRequestDto().setProducerId(producer),
            () => new GetMergeItemsListResponseDto().setItemsList(new MergeItemsListPlayerState().setId(producer).setIndexesList(
                Noted("VerOrozo get merge chances list", new Content.Workshop(Now).Pieces(producer)))),
                answer => finished(answer.getItemsList()));
    public void GetMergeTasks(Action<List<MergeTaskPlayerState>> finished) =>
        Ask(new GetMergeTasksRequestDto(),
            () => new GetMergeTasksResponseDto().setTasksList(Noted("VerOrozo get merge tasks list", new Content.Workshop(Now).Tasks())),
            answer => finished(answer.getTasksList()));
    public void GetNextMergeTasks(Action<List<MergeTaskPlayerState>> finished) =>
        Ask(new GetNextMergeTasksRequestDto(),
            () => new GetNextMergeTasksResponseDto()
                .setTasksList(Noted("VerOrozo get next merge tasks list", new Content.Workshop(Now).Tasks())),
            answer => finished(answer.getTasksList()));
    public void RefreshStore(Action<List<BuyableMergeStoreItemPlayerState>> finished) =>
        Ask(new RefreshStoreRequestDto(),
            () => new RefreshStoreResponseDto().setStoreItems(Noted("VerOrozo get store items list", new Content.Workshop(Now).Stock())),
            answer => finished(answer.getStoreItems()));
    public void SpeedupRefreshStore(Action<List<BuyableMergeStoreItemPlayerState>> finished) =>
        Ask(new SpeedupRefreshStoreRequestDto(),
            () => new SpeedupRefreshStoreResponseDto()
                .setStoreItems(Noted("VerOrozo get store items list", new Content.Workshop(Now).Stock())),
            answer => finished(answer.getStoreItems()));

    /// <summary>What others see of a player's zoo.</summary>
    public void ViewZoo(string playerId, Action<SocialViewZooResponseDto> complete) =>
        Ask(new SocialViewZooRequestDto().setPlayerId(playerId),
            () => new SocialViewZooResponseDto().setState(PackagedZoo.Load(playerId).getPublicState())
                .setVisitorDeal(ForGuest!), complete);

    /// <summary>
    /// The entertainer's box for somebody who visits others: the one that waits already, or a new one when it is time for that.
    /// </summary>
    static AnimatorDealPlayerState? ForGuest => AppModel.mainPlayerState.getPrivateState().getAnimator().getOneOfDeals(Deals.Visitor)
        ?? (OwnRules.Animator.requestNewVisitorDealCheck().getState() ? new Deals(Now).Next(Deals.Visitor) : null);

    static AnimatorSpecificRewardPlayerState? Won(string type) => new Deals(Now)
        .Open(AppModel.mainPlayerState.getPrivateState().getAnimator().getOneOfDeals(type));

    /// <summary>First what stands on the shelves, then all else.</summary>
    static List<MarketplaceItemPlayerState> Offers()
    {
        var market = new Market(Now);
        var spare = Noted("Marketplace get local spare items list", market.Spare());
        return [.. Noted("Marketplace get current items list", market.Current(spare)), .. spare];
    }

    /// <summary>Tells the log what was made up.</summary>
    static List<T> Noted<T>(string what, List<T> made)
    {
        EngineLog.Write(LogKind.Log, $"{what} : {string.Join(", ", made)}");
        return made;
    }

    static T? Noted<T>(string what, T? made) where T : class, IRecord
    {
        EngineLog.Write(LogKind.Log, $"{what} : {made}");
        return made;
    }

    /// <param name="make">Makes the answer where no server listens.</param>
    void Ask<T>(IRecord request, Func<T> make, Action<T> finished, float after = Moment) where T : IRecord
    {
        if (server != null && !AppModel.IsStaged)
        {
            Ask(request, finished);
            return;
        }
        try
        {
            var (answer, take) = (make(), Take(finished));
            Post(() => take(answer), after);
        }
        catch (Exception problem) when (problem is ArgumentException or InvalidOperationException or IndexOutOfRangeException
            or KeyNotFoundException)
        {
            // Whoever asked asks again when his screen opens next.
            EngineLog.Write(LogKind.Error, $"Nothing could be made up for {request.GetType().Name}: {problem.Message}");
        }
    }
}
