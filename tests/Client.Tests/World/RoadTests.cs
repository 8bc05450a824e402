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

    /// <summary>Guests see what stands beside the roads that begin at the gate, here in the first cell.</summary>
    [Theory]
    [InlineData("#A", "A")]
    [InlineData("#.A", "")]
    [InlineData("###/A.B/#CD", "AB")]
    [InlineData("#A#/..B/C..", "A")]
    [InlineData("###/#A#/##B", "AB")]
    public void Guests_tour_the_zoo(string map, string sights)
    {
        Lay(map);
        Assert.Equal(sights, string.Concat(map.Replace("/", "").Select((sign, number) => (sign, number)).Where(thing => char.IsLetter(thing.sign))
            .Where(thing => Grid.GridIndexToPos(Cell(map, thing.number)) is var (row, col) && Paths.Beside(new(row, col, row, col), Cell(map, 0)) >= 0).Select(thing => thing.sign)));
    }

    /// <summary>Guests take the shortest way, and only over roads.</summary>
    [Theory]
    [InlineData("###", 0, 2, "1 2")]
    [InlineData("#.#", 0, 2, "")]
    [InlineData("###/#.#/###", 0, 8, "1 2 5 8")]
    [InlineData("#../###/..#", 0, 8, "3 4 5 8")]
    public void Guests_find_their_way(string map, int from, int to, string way)
    {
        Lay(map);
        var cells = Enumerable.Range(0, map.Length).ToDictionary(number => Cell(map, number));
        List<int> route = [];
        Paths.Route(Cell(map, from), Cell(map, to), route);
        Assert.Equal(way, string.Join(' ', route.Select(cell => cells[cell])));
    }

    /// <summary>Rows of a map are parted by strokes; its cells are numbered without them.</summary>
    static int Cell(string map, int number) => $"{map}/".IndexOf('/') is var wide ? Grid.IndexOf(20 + number / wide, 40 + number % wide) : -1;

    static void Lay(string map) =>
        EventUtils.Send(new RoadUpdatedEventMessage([.. map.Replace("/", "").Select((sign, number) => (sign, number)).Where(cell => cell.sign == '#')
            .Select(cell => Grid.GridIndexToPos(Cell(map, cell.number)) is var (row, col) ? (RoadPlayerState)new RoadPlayerState().setId(cell.number).setDataId(1).setPosX(row).setPosY(col) : null!)]));
}
