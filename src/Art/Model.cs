namespace Art;

/// <summary>The most triangles that a kind of thing may cost, in the zoo and close up.</summary>
public readonly record struct Budget(int Far, int Near)
{
    public static readonly Budget Decoration = new(200, 800), Person = new(300, 900), Animal = new(600, 2000), Building = new(900, 3000);
}

/// <summary>One row of the table of models: a view's name and how to make it. Meshes are made when first needed.</summary>
public sealed record Model(string Name, Budget Budget, Func<Sculpt> Make)
{
    readonly Lazy<Sculpt> sculpt = new(Make);
    Mesh? far, near;

    public Mesh Far => far ??= sculpt.Value.Build(Detail.Far, Budget.Far);
    public Mesh Near => near ??= sculpt.Value.Build(Detail.Near, Budget.Near);
    public IReadOnlyList<Mark> Marks => sculpt.Value.Marks;

    /// <summary>Whether the mesh has z up and its view has to be turned by −90° about X.</summary>
    public bool Lying => sculpt.Value.Lying;

    /// <summary>What it can do; null for still things.</summary>
    public AnimGraph? Moves { get; init; }

    /// <summary>Shows the model at a node: its mesh, its movements and its marks as children.</summary>
    public void Show(Node view)
    {
        var shape = view.Add<MeshView>();
        (shape.Mesh, shape.Near) = (Far, Near);
        foreach (var mark in Marks)
        {
            var child = new Node(mark.Name, view) { LocalPosition = mark.At, LocalEuler = mark.Turn };
            if (mark.Area != null) child.Add<MeshView>().Mesh = mark.Area.Build(Detail.Far);
        }
        if (Moves != null) view.Add<AnimPlayer>().Graph = Moves;
    }
}
