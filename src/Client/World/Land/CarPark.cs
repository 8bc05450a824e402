namespace Client.World;

/// <summary>
/// The parking bays along the street, the workshop's hut in front of them, and the footpath behind them that leads to the gate.
/// </summary>
public sealed class CarPark : Component
{
    /// <summary>Two more than there are cars at once: eight of visitors, two of farmers and one of the entertainer.</summary>
    const int BayCount = 13;

    /// <summary>Row of the grid with the first bay.</summary>
    const int FirstRow = 2;

    /// <summary>Row of the grid with the last bay.</summary>
    const int LastRow = FirstRow + BayCount - 1;

    /// <summary>The x of the center line of the parking bays, in the world.</summary>
    const float MiddleX = 11.65f;

    /// <summary>Height of the car park above the lawn.</summary>
    const float Elevation = 0.04f;

    /// <summary>Visitors walk along this x on the footpath, clear of the gate's posts.</summary>
    public const float FootpathX = 5.6f;

    /// <summary>
    /// Position of the entertainer's bay along the street. It is near the gate, where the player notices him. The bay before it stays free,
    /// because the hut would hide half of his car.
    /// </summary>
    public const float EntertainerBay = (FirstRow + 1) * Grid.CellSize;

    /// <summary>Positions along the street of all bays where cars of visitors and farmers park.</summary>
    public static IReadOnlyList<float> BayPositions { get; } =
        [.. Enumerable.Range(FirstRow + 2, BayCount - 2).Select(row => row * Grid.CellSize)];

    /// <summary>True if visitors' cars drive into this bay forwards. They back into the others.</summary>
    /// <param name="bayPosition">One of <see cref="BayPositions"/>. False for null.</param>
    public static bool IsNoseFirst(float? bayPosition) => bayPosition / Grid.CellSize % 3 == 0;

    readonly Material pavingMaterial = new() { Queue = 2450 };

    /// <summary>The tiles of the footpath behind the gate, whose shape depends on the zoo's path.</summary>
    readonly List<Node> entranceTiles = [];

    /// <summary>True while the zoo's path is two cells wide at the gate.</summary>
    bool hasWideEntrance;

    /// <summary>The value of <see cref="Grid.ChangeCount"/> at the last check.</summary>
    int seenChangeCount;

    /// <summary>Creates the footpath, the bays and the workshop's hut.</summary>
    protected override void OnCreated()
    {
        Grid.Cover(new(0, Grid.colStart, LastRow + 1, -1));
        for (var row = 2; row <= LastRow; row++) AddFootpathTile(row, -1);
        ShowEntranceTiles();
        AddFootpathTile(0, -2);
        for (var row = FirstRow; row <= LastRow; row++)
            AddModel("Parking_Bay", row * Grid.CellSize).Get<MeshView>()!.SharedMaterial = pavingMaterial;
        new Node("workshop", Node) { Position = new(MiddleX, Elevation, (FirstRow - 1) * Grid.CellSize) }.Add<WorkshopHut>();
        AddModel("Parking_Bed", (LastRow + 1) * Grid.CellSize);
    }

    /// <summary>The footpath joins the zoo's path over its whole width.</summary>
    protected override void OnUpdate()
    {
        if (seenChangeCount.SetIfChanged(Grid.ChangeCount)
            && hasWideEntrance.SetIfChanged(RoadController.I.GetVisibleKind(Grid.IndexOf(1, 0)) != 0)) ShowEntranceTiles();
    }

    /// <summary>Creates the tiles behind the gate, again if they exist.</summary>
    void ShowEntranceTiles()
    {
        entranceTiles.ForEach(tile => tile.Destroy());
        entranceTiles.Clear();
        for (var row = 0; row < 2; row++) entranceTiles.Add(AddFootpathTile(row, -1));
    }

    /// <summary>Height of the ground outside of the gate, where people walk: that of the footpath, or of the car park.</summary>
    public static float GetGroundHeight(Vector3 position) =>
        position.X < Grid.CellSize * 1.5f || position.Z < Grid.CellSize / 2 ? Sizes.PavingHeight : Elevation;

    /// <summary>
    /// True if a cell of the grid is part of the footpath, which leads from the zoo's first path along the bays, and to the street.
    /// </summary>
    bool IsPaved(int row, int col) => col switch
    {
        0 => row == 0 || row == 1 && hasWideEntrance,
        -1 => row is >= 0 and <= LastRow,
        _ => (row, col) == (0, -2),
    };

    /// <summary>Adds a tile of the footpath on a cell of the grid. Its shape connects it with the tiles around it.</summary>
    Node AddFootpathTile(int row, int col)
    {
        var corner = Grid.GetCellPosCenter(row, col) + new Vector3(-Grid.CellSize / 2, 0.01f, -Grid.CellSize / 2);
        var tile = new Node("footpath", Node) { Position = corner };
        Models.Find(TilePattern.GetName((rows, cols) => IsPaved(row + rows, col + cols)))!.AttachTo(tile);
        return tile;
    }

    /// <summary>Adds a model in the row of the bays.</summary>
    /// <param name="streetPosition">Position along the street: the z in the world.</param>
    Node AddModel(string modelName, float streetPosition)
    {
        var part = new Node(modelName, Node) { Position = new(MiddleX, Elevation, streetPosition) };
        Models.Find(modelName)!.AttachTo(part);
        return part;
    }
}
