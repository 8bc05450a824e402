namespace Client;

/// <summary>An animal that one sees in its home or on its farm.</summary>
public abstract class Animal : Component
{
    public int id { get; protected set; }
    public string type { get; protected set; } = "";
}
