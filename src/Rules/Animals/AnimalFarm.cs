namespace com.bcv.qx.shared_session.handlers;

/// <summary>Farm animals: bought, fed and collected from.</summary>
public class AnimalFarm : SessionHandler
{
    public AnimalFarm(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    public SessionHandlerResult buyFarmAnimal(int instance_id) => throw new NotImplementedException();
    public SessionHandlerResult feedFarmAnimals(int animal_id) => throw new NotImplementedException();
    public SessionHandlerResult finishFeedFarmAnimals(int animal_id) => throw new NotImplementedException();
    public SessionHandlerResult speedUpFeedFarmAnimals(int animal_id, int expected_price) => throw new NotImplementedException();
    public SessionHandlerResult completeFarmTutorial() => throw new NotImplementedException();
}
