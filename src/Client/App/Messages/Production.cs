namespace Client;

public sealed record StartProductionAnimationEventMessage(ProductionPlayerState productionBuilding, FinishedGoodGameData itemData, ProductionItemPlayerState productionItemState) : EventMessage;

public sealed record StartProductionTimerEventMessage(ProductionPlayerState productionBuilding, FinishedGoodGameData itemData, ProductionItemPlayerState productionItemState) : CachableEventMessage;

/// <param name="itemId">The entry of the queue, or −1.</param>
public sealed record EndProductionEventMessage(ProductionPlayerState productionBuilding, GameItemGameData itemData, int itemId) : EventMessage;

public sealed record EndProductionAnimationEventMessage(ProductionPlayerState productionBuilding, int itemId) : EventMessage;

public sealed record SpeedUpProductionEventMessage(ProductionPlayerState productionBuilding) : EventMessage;

/// <summary>A product was put into the queue of a shop.</summary>
public sealed record AddProductionItemEventMessage(int id, DataItem dataItem) : EventMessage;

/// <summary>A product was lifted off the bar.</summary>
public sealed record ProductionPrepareItemEventMessage(DataItem dataItem) : EventMessage;

public sealed record ProductionRemoveItemEventMessage : EventMessage;

/// <summary>A finished product was taken off the shelf.</summary>
public sealed record CollectProductionItemEventMessage(int itemIndex) : EventMessage;

/// <summary>A good did not fit into the barn.</summary>
/// <param name="sceneName">The screen on whose front this is told.</param>
public sealed record BarnFullEventMessage(Vector3 startPosition, string sceneName) : EventMessage;
