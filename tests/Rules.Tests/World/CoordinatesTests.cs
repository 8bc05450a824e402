namespace Rules.Tests;

public class CoordinatesTests
{
    readonly TestZoo zoo = new();
    readonly Coordinates coordinates;

    public CoordinatesTests() => coordinates = new(zoo.Data, zoo.State);

    [Theory]
    [InlineData(0, 10, 10, 11, 12)]
    [InlineData(1, 10, 9, 12, 10)]
    [InlineData(2, 9, 8, 10, 10)]
    [InlineData(3, 8, 10, 10, 11)]
    public void A_building_of_2_by_3_cells_rotates_around_its_origin(int rotation, int left, int bottom, int right, int top) =>
        Assert.Equal(new Footprint(left, bottom, right, top), Footprint.Create(10, 10, 2, 3, rotation));

    [Theory]
    [InlineData(2, 0, false)]
    [InlineData(1, 1, true)]
    [InlineData(0, -2, false)]
    public void Objects_may_touch_but_not_share_a_cell(int x, int y, bool overlap) =>
        Assert.Equal(overlap, Coordinates.overlaps(0, 0, 2, 2, 0, x, y, 2, 2, 0));

    [Fact]
    public void The_first_object_in_the_way_is_returned()
    {
        var bench = zoo.AddBuilding(new DecorationPlayerState(), "bench");
        var road = new RoadPlayerState().setDataId(1);
        var wall = new WallPlayerState().setDataId(1);
        wall.setPosX(3);
        zoo.State.getPublicState().addElementToRoad(road);
        zoo.State.getPublicState().addElementToWalls(wall);

        Assert.Equal("rock", Assert.IsType<StaticGridObjectPlayerState>(FindBlocker(-19, 1)).getDataId());
        Assert.Equal("grove", Assert.IsType<ExpansionPlayerState>(FindBlocker(9, 4, width: 2)).getDataId());
        Assert.Same(bench, FindBlocker(0, 0));
        Assert.Same(road, FindBlocker(0, 0, skip: bench));
        Assert.Same(wall, FindBlocker(3, 0));
    }

    [Fact]
    public void A_plot_can_be_built_on_as_soon_as_it_is_bought()
    {
        zoo.State.getPublicState().addElementToExpansions(new ExpansionPlayerState().setDataId("grove").setTimer(TestZoo.Now));
        Assert.True(coordinates.available(10, 0, 5, 5, 0));
    }

    [Theory]
    [InlineData(-20, 20, true)]
    [InlineData(-21, 20, false)]
    [InlineData(0, -1, false)]
    public void Only_the_origin_must_lie_in_the_playable_area(int x, int y, bool free) =>
        Assert.Equal(free, coordinates.available(x, y, 3, 3, 0));

    /// <summary>Checks that a building cannot stand here, and returns the first object in its way.</summary>
    /// <param name="skip">An object that does not count, such as the building that is moved.</param>
    GridObjectPlayerState? FindBlocker(int x, int y, int width = 1, BuildObjectPlayerState? skip = null)
    {
        Assert.False(coordinates.available(x, y, width, 1, 0, skip));
        return coordinates.lastOverlappedObject();
    }
}
