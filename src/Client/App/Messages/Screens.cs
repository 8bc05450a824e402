namespace Client;

/// <summary>A good of the barn was tapped.</summary>
/// <param name="itemAmount">−1 when the barn has none.</param>
public sealed record BarnItemInfoEventMessage(DataItem dataItem, Vector3 position, int itemAmount, int itemPrice) : EventMessage;

public sealed record BarnItemInfoClosedEventMessage : EventMessage;

public sealed record HideTooltipEventMessage : EventMessage;

/// <summary>A thing opens at a later level.</summary>
public sealed record LevelWarningEventMessage(int level, int tooltipHeight, Node target) : EventMessage;

public sealed record DragStartedEventMessage(Vector3 position) : EventMessage;

/// <summary>The shop for coins and cash opens.</summary>
/// <param name="currency">Its tab.</param>
public sealed record InAppMenuOpenEventMessage(PlayerValueType currency, Action? onOpen = null, Action? onDecline = null, bool onlyClose = false) : EventMessage;
