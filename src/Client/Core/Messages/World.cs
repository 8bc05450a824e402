namespace Client.Core;

/// <summary>All plots of land of the zoo on display, for the views.</summary>
public sealed record ExpansionsUpdateEventMessage(IReadOnlyList<ExpansionPlayerState> expansions) : CachableEventMessage;

/// <summary>All buildings of the zoo on display, for the views.</summary>
public sealed record BuildsUpdateEventMessage(IReadOnlyList<BuildObjectPlayerState> builds) : CachableEventMessage;

/// <summary>All road tiles of the zoo on display, for the views.</summary>
public sealed record RoadUpdatedEventMessage(IReadOnlyList<RoadPlayerState> road) : CachableEventMessage;

/// <summary>All pieces of wall of the zoo on display, for the views.</summary>
public sealed record WallsUpdatedEventMessage(IReadOnlyList<WallPlayerState> wall) : CachableEventMessage;

/// <summary>The player has chosen something in the build menu.</summary>
public sealed record BuildPreviewEventMessage(BuildObjectGameData bogd) : EventMessage;

/// <summary>A crop was sown: its icon drops onto the field.</summary>
public sealed record SowEventMessage(Vector3 position, string itemId) : EventMessage;

/// <summary>Something did not fit into the barn: a text over it says so.</summary>
public sealed record FieldBarnFullEventMessage(Vector3 startPosition) : EventMessage;
