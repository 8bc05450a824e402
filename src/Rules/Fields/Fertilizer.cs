namespace com.bcv.qx.shared_session.handlers;

/// <summary>Fertilizer: made by its building, which can be upgraded.</summary>
public class Fertilizer : SessionHandler
{
    public Fertilizer(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    public SessionHandlerResult collectFertilizer(string id, int buildingId) => throw new NotImplementedException();
    public SessionHandlerResult upgradeFertilizer(string id, int buildingId) => throw new NotImplementedException();
    public SessionHandlerResult completeFertilizerTutorial(string id, int buildingId) => throw new NotImplementedException();
    public bool isReady(string id, int buildingId) => throw new NotImplementedException();
    public bool isMaxLevel(string id, int buildingId) => throw new NotImplementedException();
}
