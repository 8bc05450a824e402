namespace Rules.Tests;

public class CoordinatesTests
{
    readonly Zoo zoo = new();
    readonly Coordinates ground;

    public CoordinatesTests() => ground = new(zoo.Data, zoo.State);

    [Theory]
    [InlineData(0, 10, 10, 11, 12)]
    [InlineData(1, 10, 9, 12, 10)]
    [InlineData(2, 9, 8, 10, 10)]
    [InlineData(3, 8, 10, 10, 11)]
    public void A_house_of_2_by_3_swings_around_its_origin(int rotation, int left, int bottom, int right, int top) =>
        Assert.Equal(new Footprint(left, bottom, right, top), Footprint.Create(10, 10, 2, 3, rotation));

    [Theory]
    [InlineData(2, 0, false)]
    [InlineData(1, 1, true)]
    [InlineData(0, -2, false)]
    public void Neighbours_may_touch_but_share_no_cell(int x, int y, bool overlap) =>
        Assert.Equal(overlap, Coordinates.overlaps(0, 0, 2, 2, 0, x, y, 2, 2, 0));

    [Fact]
    public void The_first_thing_in_the_way_is_named()
    {
        var bench = zoo.Place(new DecorationPlayerState(), "bench");
        var road = new RoadPlayerState().setDataId(1);
        var wall = new WallPlayerState().setDataId(1);
        wall.setPosX(3);
        zoo.State.getPublicState().addElementToRoad(road);
        zoo.State.getPublicState().addElementToWalls(wall);

        Assert.Equal("rock", Assert.IsType<StaticGridObjectPlayerState>(InTheWay(-19, 1)).getDataId());
        Assert.Equal("grove", Assert.IsType<ExpansionPlayerState>(InTheWay(9, 4, width: 2)).getDataId());
        Assert.Same(bench, InTheWay(0, 0));
        Assert.Same(road, InTheWay(0, 0, skip: bench));
        Assert.Same(wall, InTheWay(3, 0));
    }

    [Fact]
    public void A_plot_is_free_ground_from_the_day_it_is_bought()
    {
        zoo.State.getPublicState().addElementToExpansions(new ExpansionPlayerState().setDataId("grove").setTimer(Zoo.Now));
        Assert.True(ground.available(10, 0, 5, 5, 0));
    }

    [Theory]
    [InlineData(-20, 20, true)]
    [InlineData(-21, 20, false)]
    [InlineData(0, -1, false)]
    public void Only_the_origin_must_lie_inside(int x, int y, bool free) => Assert.Equal(free, ground.available(x, y, 3, 3, 0));

    GridObjectPlayerState? InTheWay(int x, int y, int width = 1, BuildObjectPlayerState? skip = null)
    {
        Assert.False(ground.available(x, y, width, 1, 0, skip));
        return ground.lastOverlappedObject();
    }
}
