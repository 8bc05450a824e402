using com.bcv.sdk.core.rpc;

namespace Client.Core;

// What takes its time from now on, so that the player can be told when it is over.

/// <param name="dataItem">What was ordered.</param>
public sealed record ProductionStartedEventMessage(int instanceId, string dataItem) : EventMessage;

/// <param name="dataItem">What was sown.</param>
public sealed record FieldStartedEventMessage(int instanceId, string dataItem) : EventMessage;

public sealed record AnimalFarmStartedEventMessage(int animalId) : EventMessage;

/// <param name="buildingId">Its kind. It has a number of its own, but who hears this finds it by its place.</param>
public sealed record BuildingStartedEventMessage(string buildingId, int posX, int posY) : EventMessage;

/// <param name="helicopterId">Its place among the player's helicopters.</param>
public sealed record RescueStartedEventMessage(int helicopterId) : EventMessage;

public sealed record FertilizerStartedEventMessage(string dataId, int instanceId) : EventMessage;

/// <summary>The player has asked his friends to fill a box.</summary>
public sealed record FriendHelpEventMessage(int helicopterId) : EventMessage;

/// <summary>Friends have done something in the player's own zoo.</summary>
public sealed record InboundRpcExecuted(RpcsPlaceholder rpcsPlaceholder) : EventMessage;
