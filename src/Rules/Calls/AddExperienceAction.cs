using com.bcv.qx.shared_session.handlers;

namespace com.bcv.qx.shared_session.realtime.frontend;

/// <summary>Gives the player experience.</summary>
public class AddExperienceAction : QxPlayerStateInteraction
{
    /// <summary>How much experience the player gains.</summary>
    int amount;

    public AddExperienceAction setAmount(int val) { amount = val; return this; }

    /// <summary>Gives the experience, which can raise the player's level.</summary>
    public override void perform() => new Player(player!.getData(), State).gainExperience(amount);

    /// <summary>Always succeeds.</summary>
    public override SessionHandlerResult validate() => Done;
}
