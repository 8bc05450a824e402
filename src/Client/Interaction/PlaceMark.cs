namespace Client;

/// <summary>The ground under something that is being placed: a frame that says whether it fits, and faint cells around it.</summary>
public sealed class PlaceMark : Component
{
    const double Up = 0.12;

    static readonly Color free = "7DFF00", taken = "FF3B30";

    Material frame = null!;
    GridElement element = null!;

    public static PlaceMark Under(GridElement element)
    {
        var mark = new Node("place", element.Node).Add<PlaceMark>();
        mark.element = element;
        var (rows, columns) = (element.Height, element.Width);
        double half = rows * Grid.Cell / 2, across = columns * Grid.Cell / 2;
        var cells = new Sculpt();
        for (var i = -1; i <= rows; i++)
            for (var j = -1; j <= columns; j++)
                Tile(cells, (i - (rows - 1) / 2.0) * Grid.Cell, (j - (columns - 1) / 2.0) * Grid.Cell, Grid.Cell / 2 - 0.15, Grid.Cell / 2 - 0.15, Up, Color.White.Fade(0.24f));
        Tile(cells, 0, 0, half + 1.1, across + 1.1, Up + 0.05, Color.White.Fade(0.9f));
        var ground = mark.Node.Add<MeshView>();
        (ground.Shared, ground.Mesh) = (new Material { Queue = 2500 }, cells.Build(Detail.Far));
        var inner = new Sculpt();
        Tile(inner, 0, 0, half + 0.8, across + 0.8, Up + 0.1, Color.White.Fade(0.8f));
        var view = new Node("frame", mark.Node).Add<MeshView>();
        (view.Shared, view.Mesh) = (mark.frame = new Material { Queue = 2501 }, inner.Build(Detail.Far));
        element.OnElementMoved += mark.Show;
        mark.Show(element);
        return mark;
    }

    protected override void OnDestroyed() => element.OnElementMoved -= Show;

    void Show(GridElement moved)
    {
        var fits = moved.CanBePutDown();
        frame.SetColor("_Color", fits ? free : taken);
        CameraController.I.MainCam.Outline?.SetColor("_Color", fits ? Color.White : taken);
    }

    static void Tile(Sculpt sculpt, double x, double z, double half, double across, double up, Color color) =>
        sculpt.Panel([(x - half, up, z + across), (x + half, up, z + across), (x + half, up, z - across), (x - half, up, z - across)], color);
}
