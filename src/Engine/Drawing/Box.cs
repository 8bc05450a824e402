namespace Engine;

/// <summary>A box that rays hit.</summary>
public class Box : Component
{
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    internal override void Appear() => Picking.Boxes.Add(this);
    internal override void Vanish() => Picking.Boxes.Remove(this);

    /// <summary>The distance at which a ray enters the box, read from the node's place at the call; null when it misses.</summary>
    internal float? Meet(Ray ray)
    {
        if (!Matrix4x4.Invert(Node.World, out var toLocal)) return null;
        // The direction keeps its stretched length, so that distances stay those of the world.
        var from = Vector3.Transform(ray.Origin, toLocal) - Center;
        var along = Vector3.TransformNormal(ray.Direction, toLocal);
        var (enter, leave) = (0f, float.MaxValue);
        for (var axis = 0; axis < 3; axis++)
        {
            var half = Math.Abs(Size[axis]) / 2;
            if (along[axis] == 0)
            {
                if (Math.Abs(from[axis]) > half) return null;
                continue;
            }
            var (a, b) = ((-half - from[axis]) / along[axis], (half - from[axis]) / along[axis]);
            enter = Math.Max(enter, Math.Min(a, b));
            leave = Math.Min(leave, Math.Max(a, b));
        }
        return enter <= leave ? enter : null;
    }
}
