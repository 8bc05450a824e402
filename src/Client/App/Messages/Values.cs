namespace Client;

/// <summary>A view asks for the messages that set it up.</summary>
public sealed record AskSetupViewEventMessage(PlayerValueType type) : EventMessage;

public sealed record TextViewUpdateEventMessage(PlayerValueType valueType, string Value) : ValueTypeEventMessage(valueType);

/// <summary>The amount to show.</summary>
public sealed record SetupAmountValueEventMessage(int value, PlayerValueType valueType) : EventMessage;

/// <summary>The shown amount moves by so much.</summary>
/// <param name="timestamp">When a reward was granted, by the rule clock; else 0.</param>
public sealed record AmountValueChangeEventMessage(int change, PlayerValueType valueType, bool instantly = false, long timestamp = 0) : EventMessage;

public sealed record AmountValueAdjustEventMessage(int change, PlayerValueType valueType) : EventMessage;

public sealed record ProgressBarViewUpdateEventMessage(PlayerValueType valueType, float currentValue, float maxValue) : ValueTypeEventMessage(valueType);

public sealed record CorrectBarnBarViewEventMessage(PlayerValueType valueType, int currentValue) : ValueTypeEventMessage(valueType);

public sealed record SetupBarnBarValueEventMessage(int amount, int capacity) : EventMessage;

public sealed record BarnLevelImprovedEventMessage(int level) : CachableEventMessage;

public sealed record GameItemUpdatedEventMessage(PlayerValueType valueType, GameItemPlayerState itemState) : ValueTypeEventMessage(valueType);

public sealed record ProductionSlotsEventMessage(PlayerValueType valueType) : ValueTypeEventMessage(valueType);

public sealed record BuildPanelTooltipEventMessage(PlayerValueType valueType, IReadOnlyList<BuildObjectGameData> tooltips) : ValueTypeEventMessage(valueType);

public sealed record BuildSectionUpdatedEventMessage(PlayerValueType valueType, IReadOnlyList<GridObjectGameData> items) : ValueTypeEventMessage(valueType);

public sealed record SafeAreaUpdatedEventMessage : EventMessage;
