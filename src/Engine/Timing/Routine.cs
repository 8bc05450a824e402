using System.Collections;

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

/// <summary>A sequence of steps that runs beside the frame: see <see cref="Component.Run"/>.</summary>
public sealed class Routine
{
    public bool Done => throw new NotImplementedException();

    /// <summary>The last value yielded: the routine's result.</summary>
    public object? Last => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}

/// <summary>What a routine yields to wait. Objects hold no progress and can be reused.</summary>
public abstract class Wait
{
    public static Wait FrameEnd => throw new NotImplementedException();
    public static Wait FixedStep => throw new NotImplementedException();
    public static Wait Seconds(float seconds) => throw new NotImplementedException();
    public static Wait RealSeconds(float seconds) => throw new NotImplementedException();
    public static Wait Until(Func<bool> condition) => throw new NotImplementedException();
    public static Wait While(Func<bool> condition) => throw new NotImplementedException();
}
