using com.bcv.sdk.core.rpc;

namespace Client.Core;

// These messages are sent when something begins that takes time, so that the player can be notified at its end.

/// <summary>An item was ordered in a shop.</summary>
/// <param name="instanceId">The id of the shop.</param>
/// <param name="dataItem">The id of the ordered item.</param>
public sealed record ProductionStartedEventMessage(int instanceId, string dataItem) : EventMessage;

/// <summary>A field was sown.</summary>
/// <param name="instanceId">The id of the field.</param>
/// <param name="dataItem">The id of the crop.</param>
public sealed record FieldStartedEventMessage(int instanceId, string dataItem) : EventMessage;

/// <summary>A farm animal was fed, and makes its product now.</summary>
/// <param name="animalId">The id of this one animal, not of its species.</param>
public sealed record AnimalFarmStartedEventMessage(int animalId) : EventMessage;

/// <summary>The construction of a building has begun.</summary>
/// <param name="buildingId">The id of its kind. Its position says which building it is.</param>
public sealed record BuildingStartedEventMessage(string buildingId, int posX, int posY) : EventMessage;

/// <summary>A helicopter has taken off.</summary>
/// <param name="helicopterId">Its index among the player's helicopters.</param>
public sealed record RescueStartedEventMessage(int helicopterId) : EventMessage;

/// <summary>The next batch of fertilizer has begun.</summary>
/// <param name="dataId">The kind of the building.</param>
/// <param name="instanceId">The id of this one building.</param>
public sealed record FertilizerStartedEventMessage(string dataId, int instanceId) : EventMessage;

/// <summary>The player has asked friends to fill a box.</summary>
/// <param name="helicopterId">The index among the player's helicopters.</param>
public sealed record FriendHelpEventMessage(int helicopterId) : EventMessage;

/// <summary>Friends have done something in the player's own zoo, and the server has sent it.</summary>
public sealed record InboundRpcExecuted(RpcsPlaceholder rpcsPlaceholder) : EventMessage;
