namespace Client.Core;

public sealed record ExpansionsUpdateEventMessage(IReadOnlyList<ExpansionPlayerState> expansions) : CachableEventMessage;

public sealed record BuildsUpdateEventMessage(IReadOnlyList<BuildObjectPlayerState> builds) : CachableEventMessage;

public sealed record RoadUpdatedEventMessage(IReadOnlyList<RoadPlayerState> road) : CachableEventMessage;

public sealed record WallsUpdatedEventMessage(IReadOnlyList<WallPlayerState> wall) : CachableEventMessage;

/// <summary>Something was chosen in the build menu.</summary>
public sealed record BuildPreviewEventMessage(BuildObjectGameData bogd) : EventMessage;

public sealed record SowEventMessage(Vector3 position, string itemId) : EventMessage;

public sealed record FieldBarnFullEventMessage(Vector3 startPosition) : EventMessage;
