namespace Client.World;

/// <summary>Places groups of trees at random, so that no two pieces of forest look the same.</summary>
static class Forest
{
    /// <summary>Average distance between groves. A plot has four of them and one in the center.</summary>
    public const float GroveSpacing = 12.5f;

    /// <summary>Shows a random grove of the forest around the zoo.</summary>
    /// <param name="grove">The node that gets the model, a scale and perhaps a turn.</param>
    public static void ShowRandomGrove(Node grove, Rng random) => ShowModel(ChooseGrove(random), grove, random.Float(1, 1.3f), random);

    /// <summary>Plants the groves of a plot. The same plot always looks the same.</summary>
    /// <param name="plot">Has to be at its position already, since its look depends on that.</param>
    /// <param name="centerModel">The model in the center, by which the player recognizes the plot.</param>
    /// <param name="suffix">Ending of the models' names, for plots that are being cleared.</param>
    public static void PlantPlot(Node plot, string centerModel, string suffix = "")
    {
        const float MaxCenterOffset = 1.5f;
        const float Overhang = 1;
        const float MinScale = 0.8f;
        const float MaxScale = 0.95f;
        const float MinTreeHeight = 4;
        var random = new Rng((int)plot.Position.X * 7919 + (int)plot.Position.Z);
        var offset = new Vector3(random.Float(-MaxCenterOffset, MaxCenterOffset), 0, random.Float(-MaxCenterOffset, MaxCenterOffset));
        ShowModel(centerModel + suffix, new Node(centerModel, plot) { LocalPosition = offset }, 1, random);
        // Small groves leave room for a pond or mushrooms, in which no tree may stand.
        var isClearing = Models.Find(centerModel)!.FarMesh.Bounds.Max.Y < MinTreeHeight;
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (-1, 1), (1, -1), (1, 1)])
        {
            var (model, scale) = (ChooseGrove(random), isClearing ? MinScale : random.Float(MinScale, MaxScale));
            var bounds = Models.Find(model)!.FarMesh.Bounds;
            var extent = Vector3.Max(bounds.Max, -bounds.Min) * scale;
            // As far outside as possible: nearer to the middle, trees would grow into each other.
            var distance = GroveSpacing + Overhang - Math.Max(extent.X, extent.Z);
            ShowModel(model + suffix, new Node(model, plot) { LocalPosition = new(x * distance, 0, z * distance) }, scale, random);
        }
    }

    /// <summary>Chooses the name of a random grove's model. Round and colored trees are rare, and so are boulders.</summary>
    static string ChooseGrove(Rng random)
    {
        const int CommonKinds = 6;
        const int KindCount = 11;
        return $"Grove_{(random.Range(0, 7) > 0 ? random.Range(0, CommonKinds) : random.Range(CommonKinds, KindCount)) + 1:00}";
    }

    /// <summary>
    /// Shows a model on a node, and scales the node. Half of the models are mirrored, so that the same trees look like another grove.
    /// </summary>
    public static void ShowModel(string model, Node node, float scale, Rng random)
    {
        node.LocalScale = new(scale);
        if (random.Range(0, 2) > 0)
        {
            node.Rotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, -MathF.PI / 2);
            node.LocalScale *= new Vector3(-1, 1, 1);
        }
        Models.Find(model)!.AttachTo(node);
    }
}
