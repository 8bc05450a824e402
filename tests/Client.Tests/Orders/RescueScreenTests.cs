namespace Client.Tests.Orders;

/// <summary>What the player sees in his own rescue center, and in those of friends.</summary>
public class RescueScreenTests : GameplayTest
{
    const long FlightMilliseconds = 600_000;

    /// <summary>The first helicopter of the zoo on display.</summary>
    static RescueHelicopterPlayerState Flight => AppModel.PlayerState.getPublicState().getRescueCenter().getHelicopters()[0]!;

    /// <summary>A tap on a box that somebody has filled for a friend shows who it was, and leads there.</summary>
    /// <param name="host">Whose rescue center it is; empty for the player's own.</param>
    /// <param name="helper">Who has filled the box; empty for the player.</param>
    [Theory]
    [InlineData("", "1B")]
    [InlineData("1C", "1D")]
    [InlineData("1C", "")]
    public void A_filled_box_shows_who_has_helped(string host, string helper)
    {
        CollectPendingRewards();
        if (host != "") Travel(() => ZooVisits.ViewUser(host));
        var helperId = helper == "" ? AppModel.User!.getId() : helper;
        if (helper == "") PublicSave.getPlayerProfile().setZooName("Mine");
        Flight.setTimer(0).getRequireItems().ForEach(box => box.setCompleteStatus(false).setHelpRequested(false));
        Flight.getRequireItems()[0].setHelpRequested(true).setCompleteStatus(true).setHelpedBy(helperId);
        FabricUIController.LoadUI(GameScenes.Animal_Rescue_Center);
        Hand.Wait(1);
        Hand.Tap(Finger.Middle(WidgetKey.Find("crate 0 0")!));
        var name = AppNetwork.I.GetFriendPublicProfileCachedOrTemp(helperId).getNick();
        Assert.Contains(name, FabricUIController.TopScreen!.Node.GetAllInChildren<Label>().Select(label => label.Text));
        var visitButton = WidgetKey.Find("yes")!.Get<Button>()!;
        Assert.Equal(helper != "", visitButton.Enabled);
        if (helper == "") return;
        Travel(() => Hand.Press(visitButton));
        Assert.Equal(helper, AppModel.UserId);
    }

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
