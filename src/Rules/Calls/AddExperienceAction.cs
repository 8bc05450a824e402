using com.bcv.qx.shared_session.handlers;

namespace com.bcv.qx.shared_session.realtime.frontend;

/// <summary>Gives the player experience.</summary>
public class AddExperienceAction : QxPlayerStateInteraction
{
    /// <summary>How much experience the player gains.</summary>
    int amount;

    public AddExperienceAction setAmount(int val) { amount = val; return this; }

    public override void perform() => new Player(player!.getData(), State).gainExperience(amount);
    public override SessionHandlerResult validate() => Done;
}
