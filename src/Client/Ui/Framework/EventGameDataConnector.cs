using com.bcv.sdk.events;
using Kind = Brindlecove.UI.PlayerValueType;

namespace Client;

/// <summary>Answers views that ask for a value with messages made from the model.</summary>
public sealed class EventGameDataConnector : Listener
{
    static readonly Kind[]
        zoo = [Kind.Builds, Kind.Expansions, Kind.Roads, Kind.Walls, Kind.Fertilizer],
        all = [Kind.Currencies, Kind.Population, Kind.Experience, Kind.BarnItemAmount, Kind.BarnCapacity, .. zoo];

    static readonly Dictionary<Kind, Action> senders = new()
    {
        [Kind.All] = () => Ask(all),
        [Kind.ViewUser] = () => Ask(zoo),
        [Kind.Currencies] = () => Ask([Kind.CurrenciesCoin, Kind.CurrenciesCash, Kind.CurrenciesToken, Kind.CurrenciesEnergy]),
        [Kind.CurrenciesCoin] = () => Tell(Balance(0), Kind.CurrenciesCoin),
        [Kind.CurrenciesCash] = () => Tell(Balance(1), Kind.CurrenciesCash),
        [Kind.CurrenciesToken] = () => Tell(Balance(2), Kind.CurrenciesToken),
        [Kind.CurrenciesEnergy] = () => Tell(Balance(3), Kind.CurrenciesEnergy),
        [Kind.Population] = () => Tell(Visitors, Kind.Population),
        [Kind.Experience] = () => EventUtils.Send(new SetupPlayerLevelViewEventMessage(Shown.getPlayerLevelExp().getCurrentLevel(),
            Shown.getPlayerLevelExp().getCurrentExp())),
        [Kind.BarnItemAmount] = () => { Tell(Stored, Kind.BarnItemAmount); TellBarn(); },
        [Kind.BarnCapacity] = () =>
        {
            Tell(Capacity, Kind.BarnCapacity); TellBarn();
            EventUtils.SendModelUpdate(new BarnLevelImprovedEventMessage(Shown.getBarnCapacity().getCurUpgrade()));
        },
        [Kind.Builds] = () => EventUtils.SendModelUpdate(new BuildsUpdateEventMessage(Shown.getBuildings())),
        [Kind.Expansions] = () => EventUtils.SendModelUpdate(new ExpansionsUpdateEventMessage(Shown.getExpansions())),
        [Kind.Roads] = () => EventUtils.SendModelUpdate(new RoadUpdatedEventMessage(Shown.getRoad())),
        [Kind.Walls] = () => EventUtils.SendModelUpdate(new WallsUpdatedEventMessage(Shown.getWalls())),
        [Kind.Fertilizer] = () => EventUtils.SendModelUpdate(new FertilizerFactoryImprovedEventMessage(
            Shown.getBuildings().OfType<FertilizerBuildingPlayerState>().LastOrDefault()?.getLevel() ?? 0)),
    };

    string used = "";

    /// <summary>What the barn holds, without cards and care items: these take no room.</summary>
    public static int Stored => Capacity - OwnRules.Barn.getBarnFreeSpace();

    public static int Capacity => OwnRules.Barn.getBarnCapacity();

    /// <summary>How many people the player's own zoo draws.</summary>
    public static int Visitors => OwnRules.Player.getVisitorsCount();

    public static int Balance(int currency) => AppModel.mainPlayerState.getPrivateState().getCurrencies()[currency].getAmount();

    static PublicStatePlayerState Shown => AppModel.PlayerState.getPublicState();

    protected override void Listen()
    {
        Hear<PrepareDataToViewUpdateEventMessage>(message => Answer(message.valueType));
        Hear<AskSetupViewEventMessage>(message => Answer(message.type));
        used = Event.subscribe(Barn.KEY_USE, _ => Answer(Kind.BarnItemAmount));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Event.unsubscribe(Barn.KEY_USE, used);
    }

    static void Answer(Kind type)
    {
        if (senders.TryGetValue(type, out var send)) send();
    }

    static void Ask(Kind[] types)
    {
        foreach (var type in types) EventUtils.SendUpdateView(type);
    }

    static void Tell(int value, Kind type) => EventUtils.Send(new SetupAmountValueEventMessage(value, type));
    static void TellBarn() => EventUtils.Send(new SetupBarnBarValueEventMessage(Stored, Capacity));
}

public sealed record SetupPlayerLevelViewEventMessage(int lvl, int exp) : EventMessage;

public sealed record FertilizerFactoryImprovedEventMessage(int level) : CachableEventMessage;
