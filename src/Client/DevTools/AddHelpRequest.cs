using com.bcv.qx.shared_session.realtime;

namespace Client.DevTools;

/// <summary>Marks a box of a helicopter, so that it asks friends for help. It does not matter what is in the box.</summary>
/// <param name="helicopterIndex">Index in the rescue center's list of helicopters.</param>
/// <param name="boxIndex">Index in the helicopter's list of required items.</param>
sealed class TEST__AddHelpRequest(int helicopterIndex, int boxIndex) : QxPlayerStateInteraction
{
    /// <summary>Null if there is no such box.</summary>
    RescueItemRequiredPlayerState? Box => Helicopter?.getRequireItems().ElementAtOrDefault(boxIndex);

    /// <summary>Null if there is no such helicopter.</summary>
    RescueHelicopterPlayerState? Helicopter =>
        State.getPublicState().getRescueCenter().getHelicopters().ElementAtOrDefault(helicopterIndex);

    public override SessionHandlerResult validate()
    {
        if (Helicopter == null) return new(RpcErrors.PRECONDITIONS_NOT_MET, "No such heli found");
        if (Box == null) return new(RpcErrors.PRECONDITIONS_NOT_MET, "No such box found");
        return RefuseIf(Box.getHelpRequested(), RpcErrors.OP_ALREADY_EXECUTED, "Already requested a help for this box");
    }

    public override void perform() => Box!.setHelpRequested(true);

    /// <summary>
    /// Marks the first box in the player's rescue center that does not ask for help yet. Changes only the save on this device.
    /// </summary>
    public static void Ask()
    {
        var user = new QxUserInfo();
        user.setState(AppModel.mainPlayerState);
        foreach (var (helicopterNumber, helicopter) in AppModel.mainPlayerState.getPublicState().getRescueCenter().getHelicopters().Index())
            for (var boxNumber = 0; boxNumber < helicopter?.getRequireItems().Count; boxNumber++)
            {
                var request = new TEST__AddHelpRequest(helicopterNumber, boxNumber);
                request.initialize(user, "", "");
                if (!request.validate().getState()) continue;
                request.perform();
                AppModel.ChangeCount++;
                return;
            }
    }
}
