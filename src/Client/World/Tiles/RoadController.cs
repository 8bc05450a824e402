using Client.Catalogues;

namespace Client.World;

/// <summary>The paths of the zoo.</summary>
public sealed class RoadController() : TilesController(firstKind: TileBrush.FirstRoad)
{
    /// <summary>The height of paths above the lawn.</summary>
    const float Elevation = 0.01f;

    /// <summary>The controller of the running game.</summary>
    public static RoadController I { get; private set; } = null!;

    protected override void OnCreated() => I = this;

    /// <summary>The first path of the zoo leads on through the gate, which is wide enough for a second one beside it.</summary>
    protected override bool HasOuterNeighbor(int row, int col) => col == -1 && row is 0 or 1;

    /// <summary>Shows the paths of the save whenever they have changed.</summary>
    protected override void Listen() =>
        Subscribe<RoadUpdatedEventMessage>(message => ShowSaved(message.road, road => road.getDataId(), road => road.getId()));

    protected override void ShowTile(Node cell, string pattern, int kind, VisualType type)
    {
        // The origin of the model is a corner of the cell.
        var view = new Node(pattern, cell) { LocalPosition = new(-Grid.CellSize / 2, Elevation, -Grid.CellSize / 2) };
        Models.Find(pattern)!.AttachTo(view);
        view.Get<MeshView>()!.SharedMaterial = GetTinted(Models.Find(Pictures.GetRoadViewId(kind))!.Material!, type);
    }
}
