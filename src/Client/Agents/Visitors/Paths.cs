namespace Client;

/// <summary>How one walks on the roads of the zoo, from cell to cell.</summary>
public static class Paths
{
    static readonly (int Row, int Col)[] sides = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    /// <summary>The cell behind the gate.</summary>
    public static int Entrance { get; } = Grid.IndexOf(0, 0);

    static IEnumerable<int> Next(int cell)
    {
        var (row, col) = Grid.GridIndexToPos(cell);
        foreach (var (rows, cols) in sides)
            if (Grid.IndexOf(row + rows, col + cols) is >= 0 and var next && RoadController.I.IsLaid(next)) yield return next;
    }

    /// <summary>The shortest way, without the cell on which one stands; empty where there is none.</summary>
    public static List<int> Route(int from, int to)
    {
        var came = new Dictionary<int, int> { [from] = from };
        var ahead = new Queue<int>([from]);
        while (ahead.TryDequeue(out var cell) && cell != to)
            foreach (var next in Next(cell))
                if (came.TryAdd(next, cell)) ahead.Enqueue(next);
        var way = new List<int>();
        if (!came.ContainsKey(to)) return way;
        for (var cell = to; cell != from; cell = came[cell]) way.Add(cell);
        way.Reverse();
        return way;
    }

    /// <summary>The nearest cell of a road, for whoever lost his own; −1 when there is no road at all.</summary>
    public static int Nearest(Vector3 place) =>
        RoadController.I.Laid.OrderBy(cell => Vector3.DistanceSquared(Grid.GetCellPosCenter(cell), place)).DefaultIfEmpty(-1).First();

    /// <summary>Cells of roads along the edges of a place.</summary>
    public static IEnumerable<int> Beside(Footprint place)
    {
        for (var row = place.Left; row <= place.Right; row++)
            foreach (var col in (int[])[place.Bottom - 1, place.Top + 1])
                if (Grid.IndexOf(row, col) is >= 0 and var cell && RoadController.I.IsLaid(cell)) yield return cell;
        for (var col = place.Bottom; col <= place.Top; col++)
            foreach (var row in (int[])[place.Left - 1, place.Right + 1])
                if (Grid.IndexOf(row, col) is >= 0 and var cell && RoadController.I.IsLaid(cell)) yield return cell;
    }
}
