namespace Client.Core;

/// <summary>A part of the running game that must be ready before the player can play.</summary>
public interface ILoadable
{
    /// <summary>How much is loaded, from 0 to 1.</summary>
    float progress { get; }

    /// <summary>True when the player can play, as far as this part is concerned.</summary>
    bool isLoadingFinished { get; }
}

/// <summary>Adds a part to those for which the loading screen waits.</summary>
public sealed record LoadableRegisterEventMessage(ILoadable loadable) : EventMessage;
