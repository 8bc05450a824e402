using System.Collections;

namespace Engine;

/// <summary>A behaviour of a node. Its hooks run on the main thread in the order of the frame.</summary>
public abstract class Component
{
    public Node Node { get; internal set; } = null!;
    public bool Enabled { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Alive => throw new NotImplementedException();

    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFixedUpdate() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }
    protected internal virtual void OnPause(bool paused) { }
    protected internal virtual void OnFocus(bool focused) { }
    protected internal virtual void OnQuit() { }

    /// <summary>The engine's own pair around <see cref="OnEnabled"/> and <see cref="OnDisabled"/>: enters the
    /// component in the lists that drawing, input, sound and tweens walk. Runs before the one, after the other.</summary>
    internal virtual void Appear() { }

    internal virtual void Vanish() { }

    public Routine Run(IEnumerator steps) => throw new NotImplementedException();
    public void StopAll() => throw new NotImplementedException();

    /// <summary>Destroys this component only.</summary>
    public void Destroy() => throw new NotImplementedException();
}

/// <summary>Moves a component's update and start before (negative) or after others of the frame.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

public static class Life
{
    /// <summary>True for a reference to something that is there and not destroyed.</summary>
    public static bool Exists(this Node? node) => node is { Alive: true };

    public static bool Exists(this Component? component) => component is { Alive: true };
}
