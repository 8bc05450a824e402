using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Breeding is switched off: every command is refused.</summary>
public class BreedingCenter(AllGameData gd, AllPlayerState ps, string? uid = null) : SessionHandler(gd, ps, uid)
{
    /// <summary>The player's level from which breeding would be possible.</summary>
    public const int BREEDING_REQUIRED_USER_LEVEL = 5;
    /// <summary>The level that both parents would need.</summary>
    public const int BREEDING_REQUIRED_ANIMAL_LEVEL = 5;
    /// <summary>The level that a newborn animal would have.</summary>
    public const int BORN_ANIMAL_LEVEL = 1;

    /// <summary>The refusal with which all commands answer.</summary>
    static SessionHandlerResult SwitchedOffRefusal => Refused(UNAVAILABLE_METHOD, "Now isn't available");

    /// <summary>Always refused: breeding is switched off.</summary>
    public SessionHandlerResult buyBreedingSlot(int instance_id) => SwitchedOffRefusal;
    /// <summary>Always refused: breeding is switched off.</summary>
    public SessionHandlerResult wantBreeding(int instance_id, int animal_id1, int animal_id2) => SwitchedOffRefusal;
    /// <summary>Always refused: breeding is switched off.</summary>
    public SessionHandlerResult finishBreeding(int instance_id, int pair_id) => SwitchedOffRefusal;
    /// <summary>Always refused: breeding is switched off.</summary>
    public SessionHandlerResult speedupBreeding(int instance_id, int expected_price) => SwitchedOffRefusal;
}
