namespace Engine;

/// <summary>A change over time: one mechanism for widgets and for values.</summary>
public abstract class Tween
{
    public float Duration { get; set; }
    public float Delay { get; set; }
    public Curve Curve { get; set; } = null!;

    /// <summary>Passes to play; −1 is endless.</summary>
    public int Loops { get; set; } = 1;

    /// <summary>There and back, which counts as two passes.</summary>
    public bool PingPong { get; set; }

    public bool Enabled { get; set; }
    public bool Forward { get; set; }
    public object? Owner { get; set; }
    public Calls Done { get; } = new();

    /// <summary>Called once a pass.</summary>
    public Action? Cycle { get; set; }

    /// <summary>The place between start and end, 0 to 1.</summary>
    public float Factor { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Seconds with all repeats.</summary>
    public float Length => throw new NotImplementedException();

    public bool Running => throw new NotImplementedException();

    public void Play(bool forward = true) => throw new NotImplementedException();
    public void Goto(float seconds) => throw new NotImplementedException();
    public void ToStart() => throw new NotImplementedException();
    public void Kill() => throw new NotImplementedException();
}

public abstract class Tween<T> : Tween
{
    public T From { get; set; } = default!;
    public T To { get; set; } = default!;
    public T Value => throw new NotImplementedException();
}

public static class Tweens
{
    /// <summary>Blends a float, vector, colour or rotation from its present value, through getter and setter.</summary>
    public static Tween<T> To<T>(Func<T> get, Action<T> set, T to, float seconds, object? owner = null) => throw new NotImplementedException();

    public static void KillOf(object owner) => throw new NotImplementedException();

    /// <summary>Moves everything that runs.</summary>
    internal static void Step(float seconds) => throw new NotImplementedException();

    /// <summary>Writes the first sample of what was started since <see cref="Step"/>.</summary>
    internal static void FirstSamples() => throw new NotImplementedException();
}

/// <summary>A tween set in a layout, that stays on its node and can be replayed either way.</summary>
public abstract class NodeTween : Component
{
    public abstract Tween Tween { get; }
    public int Group { get; set; }

    /// <summary>Writes the value for a place between start and end.</summary>
    protected internal abstract void Apply(float factor);
}

public abstract class NodeTween<T> : NodeTween
{
    public T From { get; set; } = default!;
    public T To { get; set; } = default!;
    public abstract T Value { get; set; }
    public override Tween Tween => throw new NotImplementedException();
}

/// <summary>Plays the tweens of a node, and of its children if set, as one.</summary>
public class TweenGroup : Component
{
    public Node? Target { get; set; }
    public bool Children { get; set; }
    public bool ResetOnPlay { get; set; }
    public bool Reverse { get; set; }
    public bool SkipDisabled { get; set; }
    public int Group { get; set; }
    public Calls Done { get; } = new();

    public void Play(bool forward = true) => throw new NotImplementedException();
}
