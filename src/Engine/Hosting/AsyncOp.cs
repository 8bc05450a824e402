namespace Engine;

/// <summary>Something that goes on for some frames, and tells how far it is.</summary>
public class AsyncOp
{
    public float Progress { get; protected internal set; }
    public bool Done { get; protected internal set; }
}

public class AsyncOp<T> : AsyncOp
{
    public T? Result { get; protected internal set; }
}
