namespace Client.Tests.Guidance;

/// <summary>What developers can start.</summary>
public class FarmLessonTests : PlayedDay
{
    protected override string Zoo => "1B";

    [Fact]
    public void Animals_are_fed_hurried_and_give_something()
    {
        Greets();
        var farm = BuildingsController.I.GetBuildings<AnimalFarmGridElement>().First(farm => farm.Animals.Count > 0);
        var good = farm.Animals.OfType<FarmAnimal>().First().Product;
        var product = good.getId();
        var story = "";
        var (pupil, before) = (new Pupil(Hand), OwnRules.Held(product));
        FarmLesson.Begin();
        for (var i = 0; i < 60 && (i < 2 || Guide.Now != null || OwnRules.Held(product) == before); i++) story += pupil.Follows() + ";";
        Assert.True(before + farm.Animals.Count == OwnRules.Held(product), $"{farm.type} {before} {OwnRules.Held(product)}: {story}");
        Assert.True(Guide.Now == null && FabricUIController.Top == null);
    }

    [Fact]
    public void A_full_barn_ends_the_lesson()
    {
        Greets();
        OwnRules.Barn.skipSpacePut("wheat", OwnRules.Barn.getBarnFreeSpace());
        var pupil = new Pupil(Hand);
        FarmLesson.Begin();
        for (var i = 0; i < 60 && (i < 2 || Guide.IsHere); i++) pupil.Follows();
        Assert.False(Guide.IsHere);
    }
}
