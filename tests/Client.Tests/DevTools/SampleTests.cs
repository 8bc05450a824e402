using Records;

namespace Client.Tests.DevTools;

/// <summary>The sample configuration and the sample zoo.</summary>
public class SampleTests : ClientTest
{
    [Fact]
    public void The_sample_data_can_be_loaded_and_its_zoo_played()
    {
        var data = InitGameData.I.Init();
        Assert.Equal((12, 25, 99, 79, 10, 7, 350, 14), (data.getAchievements().Count, data.getAnimals().Count, data.getBuildings().Count,
            data.getItems().Count, data.getBarnUpgrades().Count, data.getBuildFamilies().Count, data.getWorld().getExpansions().Count,
            data.getWorld().getExpansionsRequirements().Count));
        Assert.Equal(("Exp_350", 75, 65),
            data.getWorld().getExpansions()[^1] is var last ? (last.getId(), last.getPosX(), last.getPosY()) : default);
        var text = JsonUtils.SerializeJson(data);
        Assert.Equal(text, JsonUtils.SerializeJson(JsonUtils.DeserializeJson<AllGameData>(text)));
        var privateState = InitPlayerState.I.Init().getPrivateState();
        Assert.Equal(78, privateState.getGameItems().Count);
        // The next free ids follow those that are in use.
        Assert.Equal((1501, 115, 14),
            (privateState.getIdGenerator().TakeBuildingId(), privateState.getIdGenerator().TakeAnimalId(),
                privateState.getIdGenerator().TakeRoadId()));
        Jump.To(InitPlayerState.I.Init());
        Jump.StepUntilPlayable(Host);
        Assert.DoesNotContain(Ui.Root.Children, screen => screen.Name.Contains("damaged save"));
        Wait(2);
        Assert.Equal(26, AppModel.GetMyLevel());
        Jump.Home();
        Jump.StepUntilPlayable(Host);
        Assert.Equal(4, AppModel.GetMyLevel());
    }
}
