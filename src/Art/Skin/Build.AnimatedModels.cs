namespace Art;

// Living models on a screen.
public static partial class Build
{
    /// <summary>Animated models fill this share of the width or the height of their area.</summary>
    const float FilledShare = 0.94f;

    /// <summary>An animated model, as large as fits into the given size. Returns its player, which can start other animations.</summary>
    /// <param name="name">The name of the model, which must have animations.</param>
    /// <param name="turn">Degrees around the vertical axis; at 0 the model looks at the player.</param>
    /// <param name="cameraSlope">How far the camera looks down: its height as a part of its horizontal distance.</param>
    /// <param name="standsOnEdge">
    /// True for a model that stands on the lower edge of the area. Otherwise one that is too wide to fill its height is in the middle.
    /// </param>
    public static AnimPlayer AnimatedModel(this Node parent, string name, float x, float y, int width, int height, float turn = 0,
        float cameraSlope = 0.12f, bool standsOnEdge = false)
    {
        var player = parent.AnimatedModels(x, y, width, height, cameraSlope, (name, 0, turn))[0];
        if (!standsOnEdge) return player;
        var (viewport, size) = (player.Node.GetInParents<ModelViewport>()!, player.Node.Get<MeshView>()!.Bounds.Size);
        viewport.Node.LocalPosition -= (FilledShare * height - viewport.Scale * (size.Y + cameraSlope * size.Z)) / 2 * Vector3.UnitY;
        return player;
    }

    /// <summary>
    /// Several animated models side by side. Drawn together, they cost little more than one. Returns their players in the same order.
    /// </summary>
    /// <param name="models">X is the position from left to right, in units of the models; Turn is in degrees.</param>
    public static IReadOnlyList<AnimPlayer> AnimatedModels(this Node parent, float x, float y, int width, int height, float cameraSlope,
        params (string Name, float X, float Turn)[] models)
    {
        const float CameraDistance = 40;
        var viewport = parent.AddWidget<ModelViewport>(models[0].Name, x, y, width, height);
        var nodes = Array.ConvertAll(models, one =>
        {
            var model = Models.Find(one.Name)!;
            var node = new Node(one.Name, viewport.Content)
            {
                LocalPosition = new(one.X, 0, 0), LocalEuler = model.ViewEuler + new Vector3(0, 180 + one.Turn, 0)
            };
            model.AttachTo(node);
            return node;
        });
        var bounds = nodes.Select(node => node.Get<MeshView>()!.Bounds)
            .Aggregate((all, next) => new(Vector3.Min(all.Min, next.Min), Vector3.Max(all.Max, next.Max)));
        (viewport.Target, viewport.CameraPosition) =
            (bounds.Center, bounds.Center + Vector3.Normalize(new(0, cameraSlope, -1)) * CameraDistance);
        viewport.Scale = FilledShare * Math.Min(width / bounds.Size.X, height / (bounds.Size.Y + cameraSlope * bounds.Size.Z));
        // Neighbors start at different moments, or they would all blink at once. Fields do not move.
        foreach (var (index, node) in nodes.Index())
        {
            var start = (x + 57 * index) / 162;
            if (node.Get<AnimPlayer>() is { } player) player.Play(player.StateId, start - MathF.Floor(start));
        }
        return Array.ConvertAll(nodes, node => node.Get<AnimPlayer>()!);
    }
}
