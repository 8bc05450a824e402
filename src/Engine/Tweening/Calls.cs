namespace Engine;

/// <summary>A list of callbacks. It runs over a copy, so a callback may change it or destroy its owner.</summary>
public sealed class Calls
{
    public void Add(Action? action, bool once = false) => throw new NotImplementedException();
    public void Remove(Action? action) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
    public bool Has(Action action) => throw new NotImplementedException();
    public void Run() => throw new NotImplementedException();
    public void RunFirst() => throw new NotImplementedException();
}

/// <summary>How a movement spends its time: both axes from 0 to 1.</summary>
public sealed class Curve
{
    public Curve(params (float At, float Value)[] keys) => throw new NotImplementedException();

    public static Curve Linear => throw new NotImplementedException();
    public static Curve OutQuad => throw new NotImplementedException();
    public static Curve InQuad => throw new NotImplementedException();

    public float this[float at] => throw new NotImplementedException();
}
