namespace Client.World;

/// <summary>Fences and hedges. They stand; nobody walks on them.</summary>
public sealed class WallsController : TilesController
{
    static readonly Dictionary<int, string> kinds = new() { [1] = "Wall", [2] = "Wall2", [3] = "WallBush", [4] = "WallBush2" };

    /// <summary>Which piece a shape takes, and how far it is turned for each way in its name.</summary>
    static readonly (string Shape, string Piece)[] pieces =
        [("RoadTriangle", "Side"), ("RoadTurn", "Corner"), ("RoadCorner", "Corner"), ("RoadCross", "Cross"), ("RoadCenter", "Cross"),
            ("Road4Way", "Cross")];

    static readonly (string Way, int Turn)[] turns =
        [("TopLeft", 0), ("TopRight", 90), ("BottomRight", 180), ("BottomLeft", 270), ("Vertical", 90), ("Horizontal", 0), ("Top", 90),
            ("Right", 180), ("Bottom", 270), ("Left", 0)];

    public static WallsController I { get; private set; } = null!;

    public int TileType { get; set; } = 2;

    protected override int Queue => 2000;

    protected override void OnCreated() => I = this;

    protected override void Listen() =>
        Hear<WallsUpdatedEventMessage>(message => Update(message.wall, wall => wall.getDataId(), wall => wall.getId()));

    protected override void ShowTile(Node cell, string pattern, int kind, Material material)
    {
        var piece = Array.Find(pieces, row => pattern.StartsWith(row.Shape)).Piece ?? "";
        var turn = Array.Find(turns, row => pattern.EndsWith(row.Way)).Turn;
        var model = Models.Find(kinds.GetValueOrDefault(kind, kinds[TileType]) + piece)!;
        var view = new Node(model.Name, new Node("turn", cell) { LocalEuler = new(0, piece == "Cross" ? 0 : turn, 0) })
        {
            LocalEuler = model.Euler
        };
        model.Show(view);
        view.Get<MeshView>()!.Shared = material;
    }
}
