using Client.Deeds;
using Client.Net;
using Client.Widgets;
using com.bcv.qx.shared_session.analytics;

namespace Client.World;

/// <summary>
/// The box that the entertainer offers: one waits in the player's own zoo, another one wherever he is a guest. The very first is free.
/// </summary>
static class Surprise
{
    /// <summary>The entertainer deals with nobody below this level.</summary>
    public const int Level = 5;

    static AnimatorPlayerState Own => AppModel.mainPlayerState.getPrivateState().getAnimator();
    static bool IsGuest => AppModel.isOtherPlayer;

    public static bool IsFirst => !Own.getLocalTutorial();

    /// <summary>Null when there is none, and for the first, which is no deal.</summary>
    public static AnimatorDealPlayerState? Deal => Own.getOneOfDeals(IsGuest ? Animator.VISITOR : Animator.LOCAL);

    /// <summary>The entertainer has a reason to be here.</summary>
    public static bool IsOffered => IsFirst ? !IsGuest : Deal != null;

    public static bool IsForPlayer => AppModel.GetMyLevel() >= Level;

    /// <summary>A box for banknotes looks more precious.</summary>
    public static string Box => Deal?.getPrice().getId() > 0 ? "Present_Surprise_Rare" : "Present_Surprise";

    /// <summary>Asks for the next one at home, if it is time for that.</summary>
    /// <returns>Whether it was.</returns>
    public static bool Ask()
    {
        if (IsGuest || !OwnRules.Animator.requestNewLocalDealCheck().getState()) return false;
        AppNetwork.Session().AnimatorGetNewLocalDeal(deal =>
        {
            if (deal != null && OwnRules.Animator.requestNewLocalDealCheck().getState()) OwnRules.Animator.setNewLocalDeal(deal);
        });
        return true;
    }

    /// <summary>Takes the box that came with the zoo of a friend or neighbour, unless one waits at home.</summary>
    public static void Meet(string host, AnimatorDealPlayerState? deal)
    {
        var held = Own.getOneOfDeals(Animator.VISITOR);
        // A server that offers none may leave it out, which reads as a blank one.
        if (deal?.getType() != Animator.VISITOR) deal = null;
        if (deal == held) return;
        if (deal == null) Cancel(guest: true);
        else if (Own.getOneOfDeals(Animator.LOCAL) == null
            && (host.StartsWith("1A", StringComparison.Ordinal)
                || AppModel.mainPlayerState.getPrivateState().getOneOfFriendsList(host) != null))
            OwnRules.Animator.setNewVisitorDeal(deal);
    }

    /// <summary>Whether the player can have it now.</summary>
    public static SessionHandlerResult Check() =>
        IsGuest ? OwnRules.Animator.acceptVisitorDealCheck() : OwnRules.Animator.acceptLocalDealCheck();

    /// <summary>Asks what is in it.</summary>
    public static void Shake(Action<AnimatorSpecificRewardPlayerState?> told)
    {
        if (IsFirst) told(new AnimatorSpecificRewardPlayerState().setId("milk").setAmount(3));
        else if (IsGuest) AppNetwork.Session().AnimatorAcceptVisitorDeal(told);
        else AppNetwork.Session().AnimatorAcceptLocalDeal(told);
    }

    /// <summary>Pays for it and gets what was in it. Who kills the game then has paid, too, and cannot draw again.</summary>
    public static bool Open(AnimatorSpecificRewardPlayerState reward)
    {
        var opened = IsFirst
            ? Deed.Do(OwnRules.Animator, rule => rule.completeLocalDealTutorial(), net => net.AnimatorCompleteLocalDealTutorial())
            : Deed.Do(OwnRules.Animator, rule => IsGuest ? rule.acceptVisitorDealAction(reward) : rule.acceptLocalDealAction(reward),
                _ => { }, fly: ParticlesUtils.SpentCurrency);
        if (opened) LocalDataSaver.Save();
        return opened;
    }

    public static void Decline() => Cancel(IsGuest);

    static void Cancel(bool guest)
    {
        AnalyticTools.TrackCancelAnimator(AppModel.GameData, AppModel.mainPlayerState, guest ? Animator.VISITOR : Animator.LOCAL);
        Deed.Do(OwnRules.Animator, rule => guest ? rule.cancelVisitorAnimator() : rule.cancelLocalAnimator(), net =>
        {
            if (guest) net.CancelVisitorAnimator();
            else net.CancelLocalAnimator();
        });
    }
}
