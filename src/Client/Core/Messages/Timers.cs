using com.bcv.sdk.core.rpc;

namespace Client.Core;

// These messages are sent when something begins that takes time, so that the player can be notified at its end.

/// <param name="dataItem">The id of the ordered item.</param>
public sealed record ProductionStartedEventMessage(int instanceId, string dataItem) : EventMessage;

/// <param name="dataItem">The id of the crop.</param>
public sealed record FieldStartedEventMessage(int instanceId, string dataItem) : EventMessage;

public sealed record AnimalFarmStartedEventMessage(int animalId) : EventMessage;

/// <param name="buildingId">The id of its kind. Its position says which building it is.</param>
public sealed record BuildingStartedEventMessage(string buildingId, int posX, int posY) : EventMessage;

/// <param name="helicopterId">Its index among the player's helicopters.</param>
public sealed record RescueStartedEventMessage(int helicopterId) : EventMessage;

public sealed record FertilizerStartedEventMessage(string dataId, int instanceId) : EventMessage;

/// <summary>The player has asked friends to fill a box.</summary>
public sealed record FriendHelpEventMessage(int helicopterId) : EventMessage;

/// <summary>Friends have done something in the player's own zoo, and the server has sent it.</summary>
public sealed record InboundRpcExecuted(RpcsPlaceholder rpcsPlaceholder) : EventMessage;
