namespace Client.Tests.App;

public class AmbienceTests : ClientTest
{
    [Fact]
    public void A_home_is_heard_while_one_stands_at_it()
    {
        FabricUIController.UnloadUI(GameScenes.Daily_Bonus);
        var savanna = Sounds.Find("Ambience_Savannah");
        StatesController.I.SetState(CloseUpState.At(BuildingsController.I.GetBuildings<HabitatGridElement>().First(), GameScenes.Habitat));
        Wait(1);
        Assert.Contains(Scenes.All<GameSound>(), sound => sound.Clip == savanna && sound.Playing);
        StatesController.I.state!.Cancel();
        Wait(1);
        Assert.DoesNotContain(Scenes.All<GameSound>(), sound => sound.Clip == savanna);
    }
}
