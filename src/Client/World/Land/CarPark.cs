namespace Client.World;

/// <summary>Bays along the street with the workshop's hut before them, and the footpath behind them that leads to the gate.</summary>
public sealed class CarPark : Component
{
    /// <summary>Two more than cars that wait at once: eight of guests, two of farmers and the entertainer's.</summary>
    const int BayCount = 13;

    /// <summary>The rows of the grid in which the bays begin, and between which the beds lie.</summary>
    const int FirstRow = 2;
    const int LastRow = FirstRow + BayCount - 1;

    const float MiddleX = 11.65f;
    const float Elevation = 0.04f;

    /// <summary>Where one walks on the footpath: clear of the gate's posts.</summary>
    public const float FootpathX = 5.6f;

    /// <summary>
    /// Where the entertainer's bay lies along the street: near the gate, where nobody misses it. The one before it stays free, or the hut
    /// would hide half of his car.
    /// </summary>
    public const float EntertainerBay = (FirstRow + 1) * Grid.CellSize;

    /// <summary>Where each of the others lies.</summary>
    public static IReadOnlyList<float> BayPositions { get; } =
        [.. Enumerable.Range(FirstRow + 2, BayCount - 2).Select(row => row * Grid.CellSize)];

    /// <summary>Some bays are for guests who drive in forwards; into the others they back.</summary>
    public static bool IsNoseFirst(float? bayPosition) => bayPosition / Grid.CellSize % 3 == 0;

    readonly Material pavingMaterial = new() { Queue = 2450 };

    protected override void OnCreated()
    {
        for (var row = 0; row <= LastRow; row++) AddFootpathTile(row, -1);
        AddFootpathTile(0, -2);
        for (var row = FirstRow; row <= LastRow; row++)
            AddModel("Parking_Bay", row * Grid.CellSize).Get<MeshView>()!.SharedMaterial = pavingMaterial;
        new Node("workshop", Node) { Position = new(MiddleX, Elevation, (FirstRow - 1) * Grid.CellSize) }.Add<WorkshopHut>();
        AddModel("Parking_Bed", (LastRow + 1) * Grid.CellSize);
    }

    /// <summary>The ground on which one walks outside of the gate.</summary>
    public static float GetGroundHeight(Vector3 position) =>
        position.X < Grid.CellSize * 1.5f || position.Z < Grid.CellSize / 2 ? Sizes.PavingHeight : Elevation;

    /// <summary>From the zoo's first road along the bays, and on to the street.</summary>
    static bool IsPaved(int row, int col) => col is 0 or -2 ? row == 0 : col == -1 && row is >= 0 and <= LastRow;

    void AddFootpathTile(int row, int col)
    {
        var corner = Grid.GetCellPosCenter(row, col) + new Vector3(-Grid.CellSize / 2, 0.01f, -Grid.CellSize / 2);
        var tile = new Node("footpath", Node) { Position = corner };
        Models.Find(TilePattern.GetName((rows, cols) => IsPaved(row + rows, col + cols)))!.AttachTo(tile);
    }

    Node AddModel(string modelName, float streetPosition)
    {
        var part = new Node(modelName, Node) { Position = new(MiddleX, Elevation, streetPosition) };
        Models.Find(modelName)!.AttachTo(part);
        return part;
    }
}
