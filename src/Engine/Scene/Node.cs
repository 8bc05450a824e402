namespace Engine;

/// <summary>A thing in the scene: a place, a name, components and children.</summary>
public sealed class Node
{
    public Node(string name, Node? parent = null) => throw new NotImplementedException();

    public int Id { get; }
    public string Name { get; set; }
    public string Tag { get; set; }
    public int Layer { get; set; }

    public bool Active { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool ActiveInTree => throw new NotImplementedException();
    public bool Alive => throw new NotImplementedException();

    public Node? Parent => throw new NotImplementedException();
    public IReadOnlyList<Node> Children => throw new NotImplementedException();

    /// <summary>The place among its parent's children.</summary>
    public int Index { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Vector3 LocalPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalScale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 LocalEuler { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion LocalRotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 Euler { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion Rotation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vector3 Forward { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Matrix4x4 World => throw new NotImplementedException();

    /// <summary>Rises whenever <see cref="World"/> may have changed: lets the drawing keep what stands still.</summary>
    internal int Moves => throw new NotImplementedException();

    public T Add<T>() where T : Component, new() => throw new NotImplementedException();
    public T? Get<T>() where T : class => throw new NotImplementedException();
    public T? GetUp<T>(int levels = int.MaxValue) where T : class => throw new NotImplementedException();
    public T? GetDown<T>() where T : class => throw new NotImplementedException();
    public List<T> All<T>() where T : class => throw new NotImplementedException();
    public List<T> AllDown<T>() where T : class => throw new NotImplementedException();
    public Node? Child(string name) => throw new NotImplementedException();

    public void SetParent(Node? parent, bool keepWorld) => throw new NotImplementedException();
    public Vector3 ToWorld(Vector3 local) => throw new NotImplementedException();
    public Vector3 ToLocal(Vector3 world) => throw new NotImplementedException();
    public void LookAt(Vector3 point) => throw new NotImplementedException();

    public void Destroy(float after = 0) => throw new NotImplementedException();
    public void DestroyChildren() => throw new NotImplementedException();

    /// <summary>Moves the node to the root, where it survives scene changes.</summary>
    public void Keep() => throw new NotImplementedException();
}
