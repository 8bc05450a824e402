namespace Client.Tests.World;

public class RoadTests : ClientTest
{
    /// <summary>Where a tile's neighbours may lie, clockwise from the one above.</summary>
    static readonly (int Row, int Col)[] around = [(0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (-1, 0), (-1, 1)];

    /// <summary>Every shape that a road can take has its model.</summary>
    [Fact]
    public void All_256_neighbourhoods_have_a_tile()
    {
        var names = Enumerable.Range(0, 256).Select(bits => TilePattern.Of((row, col) => (bits >> Array.IndexOf(around, (row, col)) & 1) != 0)).Distinct().ToList();
        Assert.Equal([], names.Where(name => Models.Find(name) == null));
        Assert.Equal(47, names.Count);
    }

    /// <summary>Each turn of a neighbourhood turns the tile by a quarter, and no two of them look the same, unless they are.</summary>
    [Theory]
    [InlineData("RoadSingle", 0)]
    [InlineData("RoadStraightVertical", 0b00010001)]
    [InlineData("RoadStraightHorizontal", 0b01000100)]
    [InlineData("RoadEndTop", 0b00010000)]
    [InlineData("RoadEndBottom", 0b00000001)]
    [InlineData("RoadCross", 0b01010101)]
    [InlineData("RoadCenter", 0b11111111)]
    public void Neighbours_shape_a_tile(string name, int bits) => Assert.Equal(name, TilePattern.Of((row, col) => (bits >> Array.IndexOf(around, (row, col)) & 1) != 0));

    /// <summary>Guests take the shortest way, and only over roads.</summary>
    [Theory]
    [InlineData("###", 0, 2, "1 2")]
    [InlineData("#.#", 0, 2, "")]
    [InlineData("###/#.#/###", 0, 8, "1 2 5 8")]
    [InlineData("#../###/..#", 0, 8, "3 4 5 8")]
    public void Guests_find_their_way(string map, int from, int to, string way)
    {
        var rows = map.Split('/');
        var wide = rows[0].Length;
        EventUtils.Send(new RoadUpdatedEventMessage([.. from row in Enumerable.Range(0, rows.Length)
                                                        from col in Enumerable.Range(0, wide)
                                                        where rows[row][col] == '#'
                                                        select (RoadPlayerState)new RoadPlayerState().setId(row * wide + col).setDataId(1).setPosX(20 + row).setPosY(40 + col)]));
        Assert.Equal(way, string.Join(' ', Paths.Route(Cell(from), Cell(to)).Select(cell => Grid.GridIndexToPos(cell) is var (row, col) ? (row - 20) * wide + col - 40 : -1)));

        int Cell(int number) => Grid.IndexOf(20 + number / wide, 40 + number % wide);
    }

    /// <summary>Whatever its size and turn: a thing stands in the middle of the cells that it takes.</summary>
    [Fact]
    public void Buildings_stand_in_the_middle_of_their_ground()
    {
        foreach (var building in BuildingsController.I.Buildings)
        {
            var cells = Grid.IndexesOf(building.Place).Select(cell => Grid.GetCellPosCenter(cell)).ToList();
            var middle = cells.Aggregate(Vector3.Zero, (sum, cell) => sum + cell) / cells.Count;
            Assert.True(Vector3.Distance(middle, building.RealCenter with { Y = 0 }) < 0.01f, building.type);
        }
    }
}
