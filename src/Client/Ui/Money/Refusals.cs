using static com.bcv.qx.shared_session.SessionErrors;

namespace Client;

/// <summary>What something takes, so that the player can buy what is missing and go on.</summary>
/// <param name="Again">What he wanted to do.</param>
public sealed record Lack(int Kind, List<RequiredItemGameData> Needs, Action Again);

/// <summary>Where a refusal of the rules leads: to money, to missing things, or to the barn. The rest only developers read.</summary>
public static class Refusals
{
    public static void Show(SessionHandlerResult refusal, Lack lack) => Show(refusal, PlayerValueType.CurrenciesCoin, lack);

    /// <param name="currency">What was to be paid with.</param>
    public static void Show(SessionHandlerResult refusal, PlayerValueType currency, Lack? lack = null)
    {
        switch (refusal.getErrorCode())
        {
            case LOW_COINS:
                OpenShop(currency);
                break;
            case NOT_ENOUGH_ITEMS_IN_BARN or NO_SUCH_ITEM_IN_BARN when lack != null:
                MissingItems.Open(lack);
                break;
            case NO_PLACE_IN_BARN:
                FabricUIController.LoadUI(GameScenes.Barn_Full);
                break;
            default:
                Log(refusal);
                break;
        }
    }

    public static void Log(SessionHandlerResult refusal) => EngineLog.Write(LogKind.Warning, refusal.getErrorMessage());

    public static void OpenShop(PlayerValueType currency)
    {
        FabricUIController.LoadUI(GameScenes.In_App);
        EventUtils.Send(new InAppMenuOpenEventMessage(currency));
    }
}
