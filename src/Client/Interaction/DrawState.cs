namespace Client;

/// <summary>What the player draws on the ground cell by cell.</summary>
/// <param name="Build">Lays a tile at a row and column.</param>
/// <param name="Remove">Takes a tile of the save away.</param>
/// <param name="Send">Tells the server what one saving built and removed.</param>
sealed record Pen(GameScenes Scene, PlayerValueType Value, Func<TilesController> Layer, Func<int, int, SessionHandlerResult> Build, Func<int, SessionHandlerResult> Remove, Action Send)
{
    public const int Road = 1, Hedge = 2;

    public static readonly Pen[] All =
    [
        new(GameScenes.Edit_Mode_Roads, PlayerValueType.Roads, () => RoadController.I,
            (x, y) => Told(Own.Road, rule => rule.buildRoad(Road, x, y), net => net.AddToBuildRoad(x, y, Road)),
            id => Told(Own.Road, rule => rule.removeRoad(id), net => net.AddToRemoveRoad(id)),
            () => { AppNetwork.I.BuildRoad(); AppNetwork.I.RemoveRoad(); }),
        new(GameScenes.Edit_Mode_Walls, PlayerValueType.Walls, () => WallsController.I,
            (x, y) => Told(Own.Walls, rule => rule.buildWall(Hedge, x, y), net => net.AddToBuildWall(x, y, Hedge)),
            id => Told(Own.Walls, rule => rule.removeWall(id), net => net.AddToRemoveWall(id)),
            () => { AppNetwork.I.BuildWall(); AppNetwork.I.RemoveWall(); }),
    ];

    static SessionHandlerResult Told<T>(T rule, Func<T, SessionHandlerResult> act, Action<AppNetwork> tell) where T : SessionHandler
    {
        var done = act(rule);
        if (done.getState()) tell(AppNetwork.Session(rule));
        return done;
    }
}

/// <summary>The finger draws paths or hedges, or rubs them out. Nothing is built before the player says so. Where there is nothing to draw, it carries the ground.</summary>
public sealed class DrawState : AbstractState
{
    readonly Pen pen;
    readonly HashSet<int> drawn = [], rubbed = [];
    int last;
    bool works, adds;

    DrawState(Pen pen) => this.pen = pen;

    /// <summary>The other end of the pencil.</summary>
    public bool Rubs { get; set; }

    TilesController Layer => pen.Layer();

    static int Cell => Grid.GetGridIndex(Pointing.Ground);

    public static DrawState For(GameScenes scene) => new(Array.Find(Pen.All, pen => pen.Scene == scene)!);

    public override void OnStateEnter()
    {
        ScalableTooltipObject.ShowAll(false);
        FabricUIController.LoadUI(pen.Scene);
    }

    public override void OnStateExit()
    {
        foreach (var cell in drawn) Layer.Draw(cell, on: false);
        foreach (var cell in rubbed) Layer.Show(cell, VisualType.Default);
        CameraController.DragEnabled = true;
        FabricUIController.UnloadUI(pen.Scene);
        ScalableTooltipObject.ShowAll(true);
    }

    public override void OnTouchDown()
    {
        last = Cell;
        works = Takes(last);
        adds = !Marked.Contains(last);
        CameraController.DragEnabled = !works;
    }

    public override void OnTap() => Mark(Cell);

    public override void OnDrag()
    {
        if (!works) return;
        foreach (var cell in Way(last, Cell)) Mark(cell);
        last = Cell;
        CameraController.I.Follow(Pointing.Ground);
    }

    public override void OnTouchUp() => CameraController.DragEnabled = true;

    public override void Cancel() => StatesController.I.EnableDefaultState();

    public override void Accept()
    {
        foreach (var cell in rubbed) Check(pen.Remove(Layer.InstanceOf(cell)));
        foreach (var (row, col) in drawn.Select(Grid.GridIndexToPos)) Check(pen.Build(row, col));
        if (drawn.Count + rubbed.Count > 0) SoundsUtils.PlaySoundForce("building_place");
        pen.Send();
        drawn.Clear();
        rubbed.Clear();
        EventUtils.SendUpdateView(pen.Value);
        StatesController.I.EnableDefaultState();

        static void Check(SessionHandlerResult done)
        {
            if (!done.getState()) Refusals.Log(done);
        }
    }

    HashSet<int> Marked => Rubs ? rubbed : drawn;

    bool Takes(int cell) => Rubs ? Layer.IsLaid(cell) && !Layer.IsStatic(cell) : drawn.Contains(cell) || Grid.CellAvailable(cell) && Grid.CellsAvailable(Of(cell));

    /// <summary>One stroke either marks or takes marks back, as it began.</summary>
    void Mark(int cell)
    {
        if (!Takes(cell) || !(adds ? Marked.Add(cell) : Marked.Remove(cell))) return;
        if (Rubs) Layer.Show(cell, adds ? VisualType.Red : VisualType.Default);
        else Layer.Draw(cell, adds);
    }

    static Footprint Of(int cell) => Grid.GridIndexToPos(cell) is var (row, col) ? new(row, col, row, col) : default;

    /// <summary>From cell to cell over their sides, so that a quick stroke leaves no gaps.</summary>
    static IEnumerable<int> Way(int from, int to)
    {
        var ((row, col), (lastRow, lastCol)) = (Grid.GridIndexToPos(from), Grid.GridIndexToPos(to));
        yield return from;
        while ((row, col) != (lastRow, lastCol))
        {
            if (Math.Abs(lastRow - row) > Math.Abs(lastCol - col)) row += Math.Sign(lastRow - row);
            else col += Math.Sign(lastCol - col);
            yield return Grid.IndexOf(row, col);
        }
    }
}
