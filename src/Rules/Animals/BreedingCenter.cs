using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Breeding is switched off: every command is refused.</summary>
public class BreedingCenter(AllGameData gd, AllPlayerState ps, string? uid = null) : SessionHandler(gd, ps, uid)
{
    public const int BREEDING_REQUIRED_USER_LEVEL = 5;
    public const int BREEDING_REQUIRED_ANIMAL_LEVEL = 5;
    public const int BORN_ANIMAL_LEVEL = 1;

    static SessionHandlerResult Off => Refused(UNAVAILABLE_METHOD, "Now isn't available");

    public SessionHandlerResult buyBreedingSlot(int instance_id) => Off;
    public SessionHandlerResult wantBreeding(int instance_id, int animal_id1, int animal_id2) => Off;
    public SessionHandlerResult finishBreeding(int instance_id, int pair_id) => Off;
    public SessionHandlerResult speedupBreeding(int instance_id, int expected_price) => Off;
}
