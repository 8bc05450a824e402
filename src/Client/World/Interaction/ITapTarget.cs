namespace Client.World;

/// <summary>An object or an animal in the zoo on which the player can tap.</summary>
public interface ITapTarget
{
    Node Node { get; }

    /// <summary>Makes it brighter than its surroundings, or normal again.</summary>
    bool IsHighlighted { set; }
}
