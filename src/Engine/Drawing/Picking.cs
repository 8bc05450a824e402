namespace Engine;

/// <summary>A box that rays hit.</summary>
public class Box : Component
{
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Takes the size of the meshes on this node.</summary>
    public void FitMesh()
    {
        var meshes = Node.All<MeshView>().Where(view => view.Mesh != null).Select(view => view.Mesh!.Bounds).ToList();
        if (meshes.Count == 0) return;
        var all = new Bounds(meshes.Select(b => b.Min).Aggregate(Vector3.Min), meshes.Select(b => b.Max).Aggregate(Vector3.Max));
        (Center, Size) = (all.Center, all.Size);
    }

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

/// <summary>A physics body: the node that a hit names when one of its boxes is hit.</summary>
public class Body : Component;

public readonly record struct Hit(Box? Box, Node? Node, Vector3 Point, float Distance);

public static class Picking
{
    internal static readonly List<Box> Boxes = [];

    /// <summary>Fills the buffer with what the ray meets, nearest first, and returns the count.</summary>
    public static int Cast(Ray ray, float max, int mask, Hit[] into)
    {
        var count = 0;
        foreach (var box in Boxes)
        {
            if ((mask >> box.Node.Layer & 1) == 0 || box.Meet(ray) is not { } distance || distance > max) continue;
            var slot = count;
            while (slot > 0 && into[slot - 1].Distance > distance) slot--;
            if (slot == into.Length) continue;
            if (count < into.Length) count++;
            Array.Copy(into, slot, into, slot + 1, count - slot - 1);
            into[slot] = new(box, box.Node.GetUp<Body>()?.Node ?? box.Node, ray.At(distance), distance);
        }
        return count;
    }

    internal static void Reset() => Boxes.Clear();
}
