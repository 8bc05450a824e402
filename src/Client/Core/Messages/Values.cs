namespace Client.Core;

/// <summary>A view asks for the messages that set it up.</summary>
public sealed record AskSetupViewEventMessage(PlayerValueType type) : EventMessage;

/// <summary>The amount to show.</summary>
public sealed record SetupAmountValueEventMessage(int value, PlayerValueType valueType) : EventMessage;

/// <summary>The shown amount moves by so much.</summary>
/// <param name="timestamp">When a reward was granted, by the rule clock; else 0.</param>
public sealed record AmountValueChangeEventMessage(int change, PlayerValueType valueType, bool instantly = false, long timestamp = 0)
    : EventMessage;

public sealed record SetupBarnBarValueEventMessage(int amount, int capacity) : EventMessage;

/// <summary>What the zoo is called.</summary>
/// <param name="changed">The player has just given his own another name.</param>
public sealed record ZooNameEventMessage(string name, bool changed = false) : EventMessage;

public sealed record BarnLevelImprovedEventMessage(int level) : CachableEventMessage;

/// <summary>The words that stand for a value.</summary>
public sealed record TextViewUpdateEventMessage(PlayerValueType valueType, string Value) : ValueTypeEventMessage(valueType);

public sealed record GameItemUpdatedEventMessage(PlayerValueType valueType, GameItemPlayerState itemState)
    : ValueTypeEventMessage(valueType);

public sealed record ProductionSlotsEventMessage(PlayerValueType valueType) : ValueTypeEventMessage(valueType);

/// <summary>What a part of the build menu offers.</summary>
public sealed record BuildSectionUpdatedEventMessage(PlayerValueType valueType, IReadOnlyList<GridObjectGameData> items)
    : ValueTypeEventMessage(valueType);

/// <summary>What is new there.</summary>
public sealed record BuildPanelTooltipEventMessage(PlayerValueType valueType, IReadOnlyList<BuildObjectGameData> tooltips)
    : ValueTypeEventMessage(valueType);

public sealed record SetupPlayerLevelViewEventMessage(int lvl, int exp) : EventMessage;

public sealed record FertilizerFactoryImprovedEventMessage(int level) : CachableEventMessage;
