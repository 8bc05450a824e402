namespace Client.Core;

/// <summary>A part of the running game that must be ready before the player can play.</summary>
public interface ILoadable
{
    /// <summary>From 0 to 1.</summary>
    float progress { get; }

    bool isLoadingFinished { get; }
}

public sealed record LoadableRegisterEventMessage(ILoadable loadable) : EventMessage;
