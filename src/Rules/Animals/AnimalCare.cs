namespace com.bcv.qx.shared_session.handlers;

/// <summary>What zoo animals ask for, and the care items that work brings in.</summary>
public class AnimalCare : SessionHandler
{
    public AnimalCare(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public AnimalCare(SessionHandler parent) : base(parent) { }

    public SessionHandlerResult animalCare(int animal_id) => throw new NotImplementedException();
    public void addCraftTime(long time) => throw new NotImplementedException();
    public long getNeedCraftTime() => throw new NotImplementedException();
    public static MergeItemPlayerState createMergeItem(string item_id, int level) => throw new NotImplementedException();
    public static MergeProducerPlayerState createMergeProducer(string item_id, int level, int tap) => throw new NotImplementedException();
}
