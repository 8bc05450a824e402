namespace Client.World;

/// <summary>How a tile is coloured while the player draws.</summary>
public enum VisualType { Default, Green, Red }

/// <summary>What lies cell by cell on the ground. Roads and walls differ in their models only.</summary>
public abstract class TilesController : Listener
{
    sealed record Tile(int Type, int InstanceId, bool IsStatic);

    static readonly Dictionary<VisualType, Color> colors = new()
    {
        [VisualType.Default] = Color.White, [VisualType.Green] = "D8FFC4", [VisualType.Red] = "FF7A6B"
    };

    readonly Dictionary<int, Tile> tiles = [];
    readonly Dictionary<int, Node> views = [];
    readonly Dictionary<VisualType, Material> materials = [];

    // Drawn, but not paid for yet.
    readonly HashSet<int> drawn = [];

    /// <summary>Higher ones lie above roads.</summary>
    protected abstract int Queue { get; }

    /// <summary>Called after tiles have come or gone for good.</summary>
    public event Action? Changed;

    public bool IsLaid(int index) => tiles.ContainsKey(index);
    public bool IsStatic(int index) => tiles.TryGetValue(index, out var tile) && tile.IsStatic;
    public int InstanceOf(int index) => tiles.TryGetValue(index, out var tile) ? tile.InstanceId : -1;

    /// <summary>Takes over what the save has.</summary>
    protected void Update<T>(IEnumerable<T> saved, Func<T, int> typeOf, Func<T, int> idOf) where T : GridObjectPlayerState
    {
        var wanted = saved.GroupBy(tile => Grid.IndexOf(tile.getPosX(), tile.getPosY()))
            .ToDictionary(same => same.Key, same => new Tile(typeOf(same.Last()), idOf(same.Last()), same.Last().getIsStatic() != 0));
        var changed = tiles.Keys.Where(index => !wanted.TryGetValue(index, out var tile) || tile != tiles[index])
            .Union(wanted.Keys.Where(index => !tiles.ContainsKey(index))).Union(drawn).ToList();
        if (changed.Count == 0) return;
        drawn.Clear();
        foreach (var index in changed)
        {
            if (tiles.Remove(index)) Grid.Free(Grid.PlaceOf(index));
            if (!wanted.TryGetValue(index, out var tile)) continue;
            tiles[index] = tile;
            Grid.Occupy(Grid.PlaceOf(index));
        }
        Rebuild(changed);
        Changed?.Invoke();
    }

    /// <summary>Shows a tile that the player is drawing, or takes it away again.</summary>
    public void Draw(int index, bool on)
    {
        if (on ? drawn.Add(index) : drawn.Remove(index)) Rebuild([index]);
    }

    public void Show(int index, VisualType type)
    {
        if (views.TryGetValue(index, out var view)) view.GetDown<MeshView>()!.Shared = MaterialOf(type);
    }

    /// <summary>The model for a tile of this shape. Its turn is part of the name.</summary>
    /// <param name="kind">0 while the player draws it.</param>
    protected abstract void ShowTile(Node cell, string pattern, int kind, Material material);

    /// <summary>It goes on where the grid ends.</summary>
    protected virtual bool LeadsOn(int row, int col) => false;

    bool Lies(int index) => tiles.ContainsKey(index) || drawn.Contains(index);

    /// <summary>Makes these tiles anew, and all around them, whose shape they change.</summary>
    void Rebuild(IEnumerable<int> changed)
    {
        foreach (var index in changed.SelectMany(Around).Distinct())
        {
            if (views.Remove(index, out var old)) old.Destroy();
            if (!Lies(index)) continue;
            var (row, col) = Grid.GridIndexToPos(index);
            var cell = new Node("tile", Node) { Position = Grid.GetCellPosCenter(row, col) };
            ShowTile(cell, TilePattern.Of((rows, cols) => Lies(Grid.IndexOf(row + rows, col + cols)) || LeadsOn(row + rows, col + cols)),
                tiles.TryGetValue(index, out var tile) ? tile.Type : 0,
                MaterialOf(drawn.Contains(index) ? VisualType.Green : VisualType.Default));
            views[index] = cell;
        }
    }

    static IEnumerable<int> Around(int index)
    {
        var (row, col) = Grid.GridIndexToPos(index);
        for (var i = -1; i <= 1; i++)
            for (var j = -1; j <= 1; j++)
                if (Grid.IndexOf(row + i, col + j) is >= 0 and var near) yield return near;
    }

    Material MaterialOf(VisualType type)
    {
        if (materials.TryGetValue(type, out var known)) return known;
        var material = new Material { Queue = Queue };
        material.SetColor("_Color", colors[type]);
        return materials[type] = material;
    }
}
