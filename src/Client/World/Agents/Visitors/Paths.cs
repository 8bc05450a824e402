namespace Client.World;

/// <summary>How one walks on the roads of the zoo, from cell to cell.</summary>
public static class Paths
{
    static readonly (int Row, int Col)[] sides = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    /// <summary>The cell behind the gate.</summary>
    public static int Entrance { get; } = Grid.IndexOf(0, 0);

    // Reused: somebody looks for his way all the time.
    static readonly Dictionary<int, int> came = [];
    static readonly Queue<int> ahead = [];

    /// <summary>Walks from a cell everywhere, or until it meets another one.</summary>
    static void Search(int from, int to = -1)
    {
        came.Clear();
        ahead.Clear();
        came[from] = from;
        ahead.Enqueue(from);
        while (ahead.TryDequeue(out var cell) && cell != to)
        {
            var (row, col) = Grid.GridIndexToPos(cell);
            foreach (var (rows, cols) in sides)
                if (Grid.IndexOf(row + rows, col + cols) is >= 0 and var next && RoadController.I.IsLaid(next) && came.TryAdd(next, cell))
                    ahead.Enqueue(next);
        }
    }

    /// <summary>Every cell to which one can walk from the gate.</summary>
    public static List<int> Reach()
    {
        Search(Entrance);
        return [.. came.Keys];
    }

    /// <summary>Every other cell to which one can walk where a road ends or turns.</summary>
    public static List<int> Turns(int from)
    {
        Search(from);
        return [.. came.Keys.Where(cell => cell != from && !(Leads(cell, 0) && Leads(cell, 2)) && !(Leads(cell, 1) && Leads(cell, 3)))];
    }

    static bool Leads(int cell, int side) =>
        Grid.GridIndexToPos(cell) is var (row, col) && RoadController.I.IsLaid(Grid.IndexOf(row + sides[side].Row, col + sides[side].Col));

    /// <summary>The shortest way, without the cell on which one stands. False where there is none.</summary>
    public static bool Route(int from, int to, List<int> way)
    {
        way.Clear();
        Search(from, to);
        if (!came.ContainsKey(to)) return false;
        for (var cell = to; cell != from; cell = came[cell]) way.Add(cell);
        way.Reverse();
        return true;
    }

    /// <summary>What one can see from the roads that begin at the gate, and where they end or turn.</summary>
    public static int Targets
    {
        get
        {
            var turns = Turns(Entrance).Count;
            return turns + BuildingsController.I.Buildings.Count(sight =>
                sight is not DecorationGridElement && Edge(sight.Place).Any(came.ContainsKey));
        }
    }

    /// <summary>The cell nearest to a place to which one can walk from the gate.</summary>
    public static int Nearest(Vector3 place) => Reach().MinBy(cell => Vector3.Distance(place, Grid.GetCellPosCenter(cell)));

    /// <summary>Any cell at the edge of a place to which one can walk; −1 when no way leads there.</summary>
    /// <param name="fits">Which of them will do; without it, all.</param>
    public static int Beside(Footprint place, int from, Func<int, bool>? fits = null)
    {
        Search(from);
        var (found, count) = (-1, 0);
        foreach (var cell in Edge(place))
            if (came.ContainsKey(cell) && fits?.Invoke(cell) != false && Rng.Shared.Range(0, ++count) == 0) found = cell;
        return found;
    }

    /// <summary>The cell lies at the edge of a place.</summary>
    public static bool Touches(Footprint place, int cell) => Edge(place).Contains(cell);

    /// <summary>The cells around a place.</summary>
    static IEnumerable<int> Edge(Footprint place)
    {
        for (var row = place.Left - 1; row <= place.Right + 1; row++)
        {
            yield return Grid.IndexOf(row, place.Bottom - 1);
            yield return Grid.IndexOf(row, place.Top + 1);
        }
        for (var col = place.Bottom; col <= place.Top; col++)
        {
            yield return Grid.IndexOf(place.Left - 1, col);
            yield return Grid.IndexOf(place.Right + 1, col);
        }
    }
}
