namespace com.bcv.qx.shared_session.handlers;

/// <summary>The player's tasks: when they are done, and what they pay.</summary>
public class Quests : SessionHandler
{
    public Quests(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public Quests(SessionHandler parent) : base(parent) { }

    public bool isReady(MainQuestGameData? quest) => throw new NotImplementedException();
    public bool isReady(ExtraQuestPlayerState? quest) => throw new NotImplementedException();
    public bool isCompleted(MainQuestGameData quest) => throw new NotImplementedException();
    public bool isCompleted(string id) => throw new NotImplementedException();
    public bool allCompleted(IEnumerable<string> ids) => throw new NotImplementedException();
    public SessionHandlerResult completeMainQuest(string id) => throw new NotImplementedException();
    public SessionHandlerResult completeExtraQuest(int id) => throw new NotImplementedException();
    public void ProgressStartItem(GameItemGameData item) => throw new NotImplementedException();
    public void ProgressFinishItem(GameItemGameData item) => throw new NotImplementedException();
}
