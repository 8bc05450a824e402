namespace Client.Core;

/// <summary>Something won flies to its counter.</summary>
/// <param name="position">In the world, or on the screen.</param>
public abstract record GainParticleEventMessage(Vector3 position, int amount, bool isWorld, Action? onComplete) : EventMessage;

public sealed record CollectCoinsEventMessage(Vector3 position, int amount, Action? onComplete = null, bool isWorld = false)
    : GainParticleEventMessage(position, amount, isWorld, onComplete);

public sealed record CollectCashEventMessage(Vector3 position, int amount, Action? onComplete = null, bool isWorld = false)
    : GainParticleEventMessage(position, amount, isWorld, onComplete);

public sealed record CollectTokenEventMessage(Vector3 position, int amount, Action? onComplete = null, bool isWorld = false)
    : GainParticleEventMessage(position, amount, isWorld, onComplete);

public sealed record CollectEnergyEventMessage(Vector3 position, int amount, Action? onComplete = null, bool isWorld = false)
    : GainParticleEventMessage(position, amount, isWorld, onComplete);

public sealed record GainExpEventMessage(Vector3 position, int amount, bool isWorld = false, Action? onComplete = null)
    : GainParticleEventMessage(position, amount, isWorld, onComplete);

/// <param name="speedFactor">How fast the icon flies.</param>
public sealed record CollectItemEventMessage(Vector3 position, string itemId, int amount, bool isWorld, float speedFactor,
    Action? onComplete) : GainParticleEventMessage(position, amount, isWorld, onComplete);

/// <summary>What animals need to be cared for flies to a counter of its own.</summary>
public sealed record CollectCareItemEventMessage(Vector3 position, string itemId, int amount, bool isWorld, float speedFactor,
    Action? onComplete) : GainParticleEventMessage(position, amount, isWorld, onComplete);

/// <summary>A piece of the workshop, which flies to those that wait there.</summary>
public sealed record CollectMergeItemEventMessage(Vector3 position, string itemId, int level, bool isWorld)
    : GainParticleEventMessage(position, 1, isWorld, null);

public sealed record GainPopulationEventMessage(Vector3 position, int amount, bool isWorld, Action? onComplete)
    : GainParticleEventMessage(position, amount, isWorld, onComplete);
