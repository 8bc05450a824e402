namespace Client.Tests.App;

/// <summary>The clock of the computer was set back while the game runs.</summary>
public class ClockRollbackTests : ClientTest
{
    [Fact]
    public void Timers_start_over_when_the_clock_was_set_back_and_the_player_is_told()
    {
        Wait(31, 0.25f);
        Assert.False(IsMessageShown());
        AppModel.mainPlayerState.getPublicState().getPlayerProfile().setZooName("Yesterday");
        var field = AppModel.mainPlayerState.getPublicState().getBuildings().OfType<FieldPlayerState>().First();
        field.setCurrentCrop("wheat").setGrowTimer(AppModel.GetTimestamp());
        TestClock.Jump(TimeSpan.FromDays(-1));
        for (var i = 0; i < 400 && !IsMessageShown(); i++) Host.Step(0.25f);
        Assert.True(IsMessageShown());
        Assert.InRange(field.getGrowTimer(), 1, AppModel.GetTimestamp());
        Files.WaitForWrites();
        Assert.Contains("Yesterday", File.ReadAllText(Path.Combine(Folder, "playerState.json")));

        static bool IsMessageShown() =>
            Ui.Root.GetAllInChildren<Label>().Exists(label => label.Text == Texts.Get("UI/Saving/Clock"));
    }
}
