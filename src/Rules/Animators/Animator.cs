namespace com.bcv.qx.shared_session.handlers;

/// <summary>The deals of visiting animators.</summary>
public class Animator : SessionHandler
{
    public Animator(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public Animator(SessionHandler parent) : base(parent) { }

    public SessionHandlerResult acceptLocalDealCheck() => throw new NotImplementedException();
    public SessionHandlerResult acceptVisitorDealCheck() => throw new NotImplementedException();
    public SessionHandlerResult acceptLocalDealAction(AnimatorSpecificRewardPlayerState? reward) => throw new NotImplementedException();
    public SessionHandlerResult acceptVisitorDealAction(AnimatorSpecificRewardPlayerState? reward) => throw new NotImplementedException();
    public SessionHandlerResult cancelLocalAnimator() => throw new NotImplementedException();
    public SessionHandlerResult cancelVisitorAnimator() => throw new NotImplementedException();
    public SessionHandlerResult requestNewLocalDealCheck() => throw new NotImplementedException();
    public SessionHandlerResult requestNewVisitorDealCheck() => throw new NotImplementedException();
    public SessionHandlerResult setNewLocalDeal(AnimatorDealPlayerState? deal) => throw new NotImplementedException();
    public SessionHandlerResult setNewVisitorDeal(AnimatorDealPlayerState? deal) => throw new NotImplementedException();
    public SessionHandlerResult completeLocalDealTutorial() => throw new NotImplementedException();
    public void setLocalDeal(AnimatorDealPlayerState? deal) => throw new NotImplementedException();
    public void setVisitorDeal(AnimatorDealPlayerState? deal) => throw new NotImplementedException();
}
