namespace Engine;

/// <summary>
/// One thing of each kind, too small to be seen. A driver finishes a program when something is first drawn with it, which can take as long
/// as several frames. The first picture of the world, which nobody sees yet, gets that done for all that come later.
/// </summary>
static class Rehearsal
{
    const int SeeThrough = 2600;

    static readonly Mesh[] meshes = [Square(null), Square(new byte[4])];

    static readonly Material[] materials =
    [
        .. from texture in (Picture?[])[null, new("nothing", 1, 1, _ => { })]
           from queue in (int[])[Material.Painted.Queue, SeeThrough]
           select new Material { Texture = texture, Queue = queue }
    ];

    public static void Add(DrawList list)
    {
        foreach (var mesh in meshes)
            foreach (var material in materials)
            {
                list.Add(new Instance(default), null);
                list.Run(Shape.Of(mesh), list.Count - 1, material);
            }
    }

    static Mesh Square(byte[]? joints) => new()
    {
        Vertices = Mesh.Square.Vertices, Triangles = Mesh.Square.Triangles, Uv = new Vector2[4], Joints = joints,
    };
}
