using Gallery;

namespace Client.Tests.World;

/// <summary>Under the mouse, whatever a tap does something with is lighter, and the cursor is a hand.</summary>
public class HighlightTests : GameplayTest
{
    protected override string StartingZoo => "1C";

    [Fact]
    public void Only_what_can_be_used_is_highlighted()
    {
        CollectPendingRewards();
        Scene.Reset();
        var (plots, car) = (Scenes.FindAll<ExpansionGridElement>(), Scenes.FindAll<AnimatorCar>().Single());
        foreach (var usable in (GridElement[])[FindBuilding("barn"), FindBuilding("field"), Scenes.FindAll<WorkshopHut>().Single(),
            plots.First(plot => plot.IsReachable), car])
            Assert.True(IsHighlighted(usable), usable.type);
        foreach (var other in (GridElement[])[BuildingsController.I.GetBuildings<DecorationGridElement>().First(),
            plots.First(plot => !plot.IsReachable)])
            Assert.False(IsHighlighted(other), other.type);

        // The entertainer has nothing more to offer, and the toolbar for this field is open.
        GameRules.Animator.completeLocalDealTutorial();
        Assert.False(IsHighlighted(car));
        var field = FindBuilding("field");
        Hand.Tap(field);
        Hand.Wait(2);
        Assert.False(IsHighlighted(field));
    }

    [Fact]
    public void In_other_zoos_little_can_be_used()
    {
        CollectPendingRewards();
        Travel(() => ZooVisits.ViewUser("1B"));
        Assert.Equal((true, false), (IsHighlighted(FindBuilding("rescue_center")), IsHighlighted(FindBuilding("barn"))));
        Travel(ZooVisits.BackHome);
        Travel(() => ZooVisits.ViewUser(AppModel.NeighborModel!.id));
        var highlighted = BuildingsController.I.Buildings.DistinctBy(building => building.type).Where(IsHighlighted).ToList();
        Assert.NotEmpty(highlighted);
        Assert.All(highlighted, building => Assert.NotNull(NeighborPresents.FindPresentIn(building)));
    }

    [Fact]
    public void Close_to_an_enclosure_its_animals_are_highlighted()
    {
        CollectPendingRewards();
        var habitat = (HabitatGridElement)FindBuilding("habitat_lion");
        habitat.Action();
        Hand.Wait(2);
        var lion = habitat.Animals[0].Node;
        Hand.Hover(Finger.ToScreen(lion.Position + Vector3.UnitY));
        Assert.True(IsLight(lion) && Input.ShowsHandCursor);
        Hand.Hover(Vector2.Zero);
        Assert.False(IsLight(lion) || Input.ShowsHandCursor);
    }

    /// <summary>The mouse does not move.</summary>
    [Fact]
    public void A_building_is_no_longer_highlighted_when_a_screen_opens_over_it()
    {
        CollectPendingRewards();
        var barn = FindBuilding("barn");
        Assert.True(IsHighlighted(barn));
        Hand.Wait(1);
        FabricUIController.LoadUI(GameScenes.Settings);
        Hand.Wait(1);
        Assert.False(IsLight(barn.Center) || Input.ShowsHandCursor);
    }

    static BuildingGridElement FindBuilding(string type) => BuildingsController.I.Buildings.First(building => building.type == type);

    /// <summary>Moves the mouse over an object.</summary>
    bool IsHighlighted(GridElement element)
    {
        Hand.Hover(element);
        Assert.Equal(element, WorldPicking.FindUnderPointer<GridElement>());
        Assert.Equal(Input.ShowsHandCursor, IsLight(element.Center));
        return Input.ShowsHandCursor;
    }

    static bool IsLight(Node model) => model.GetInChildren<MeshView>()!.OwnMaterial["_Brightness"] > 1;
}
