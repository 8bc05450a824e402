namespace Client.Tests.Orders;

/// <summary>What the player sees in his own rescue center, and in those of friends.</summary>
public class RescueScreenTests : GameplayTest
{
    const long FlightMilliseconds = 600_000;

    /// <summary>The first helicopter of the zoo on display.</summary>
    static RescueHelicopterPlayerState Flight => AppModel.PlayerState.getPublicState().getRescueCenter().getHelicopters()[0]!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_the_owner_sees_when_a_helicopter_returns(bool isVisit)
    {
        CollectPendingRewards();
        if (isVisit) Travel(() => ZooVisits.ViewUser("1C"));
        Flight.setTimeToWait(FlightMilliseconds).setTimer(AppModel.GetTimestamp() + FlightMilliseconds / 2);
        FabricUIController.LoadUI(GameScenes.Animal_Rescue_Center);
        Hand.Wait(1);
        var time = TimerViewer.GetTimeString(Flight.getTimer() - AppModel.GetTimestamp() + 1000);
        Assert.Equal(!isVisit, FabricUIController.TopScreen!.Node.GetAllInChildren<Label>().Exists(label => label.Text == time));
    }
}
