namespace com.bcv.qx.shared_session.handlers;

/// <summary>The homes of the zoo's animals.</summary>
public class Habitat : SessionHandler
{
    public Habitat(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    public SessionHandlerResult buyZooAnimal(int instance_id) => throw new NotImplementedException();
    public HabitatPlayerState? getHabitatForAnimalType(string animal_type) => throw new NotImplementedException();
}
