namespace Client.Tests.App;

public class SaveTests : ClientTest
{
    [Fact]
    public void The_player_hears_when_the_zoo_cannot_be_saved()
    {
        var blocked = Directory.CreateDirectory(Path.Combine(Folder, "playerState.json~new"));
        LocalDataSaver.SaveState();
        for (var i = 0; i < 100 && Errors.Count == 0; i++) Thread.Sleep(20);
        Wait(0.1);
        Assert.Contains(Ui.Root.AllDown<Label>(), label => label.Text == "Your zoo could not be saved. Is the disk full?");
        Assert.Single(Errors);
        Errors.Clear();
        blocked.Delete();
    }
}
