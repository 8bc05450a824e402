namespace Client.Core;

/// <summary>Asks for the messages that set up the view of a value.</summary>
public sealed record AskSetupViewEventMessage(PlayerValueType type) : EventMessage;

/// <summary>Sets the displayed amount.</summary>
public sealed record SetupAmountValueEventMessage(int value, PlayerValueType valueType) : EventMessage;

/// <summary>
/// Changes the displayed amount. The amount itself has already changed. Counters do not need this: they follow the save.
/// </summary>
/// <param name="change">The difference, not the new amount.</param>
/// <param name="instantly">True to show the new amount without counting up to it.</param>
/// <param name="timestamp">When the reward was granted, on the clock of the rules; 0 for other changes.</param>
public sealed record AmountValueChangeEventMessage(int change, PlayerValueType valueType, bool instantly = false, long timestamp = 0)
    : EventMessage;

/// <summary>Sets the displayed number of items in the barn, and how many fit into it.</summary>
public sealed record SetupBarnBarValueEventMessage(int amount, int capacity) : EventMessage;

/// <summary>Sets the displayed name of the zoo.</summary>
/// <param name="changed">True when the player has just renamed the zoo.</param>
public sealed record ZooNameEventMessage(string name, bool changed = false) : EventMessage;

/// <summary>Tells the level of the barn, so that the view shows the right building.</summary>
public sealed record BarnLevelImprovedEventMessage(int level) : CachableEventMessage;

/// <summary>Sets the displayed text of a value.</summary>
public sealed record TextViewUpdateEventMessage(PlayerValueType valueType, string Value) : ValueTypeEventMessage(valueType);

/// <summary>Tells the current amount of an item, for the views that show it.</summary>
public sealed record GameItemUpdatedEventMessage(PlayerValueType valueType, GameItemPlayerState itemState)
    : ValueTypeEventMessage(valueType);

/// <summary>Tells the views of shops that the price of the next production slot may have changed.</summary>
public sealed record ProductionSlotsEventMessage(PlayerValueType valueType) : ValueTypeEventMessage(valueType);

/// <summary>The buildings that a section of the build menu offers.</summary>
public sealed record BuildSectionUpdatedEventMessage(PlayerValueType valueType, IReadOnlyList<GridObjectGameData> items)
    : ValueTypeEventMessage(valueType);

/// <summary>The buildings of a section that the player has not seen yet.</summary>
public sealed record BuildPanelTooltipEventMessage(PlayerValueType valueType, IReadOnlyList<BuildObjectGameData> tooltips)
    : ValueTypeEventMessage(valueType);

/// <summary>Sets the displayed level and experience points.</summary>
public sealed record SetupPlayerLevelViewEventMessage(int lvl, int exp) : EventMessage;

/// <summary>Tells the level of the fertilizer factory, so that the view shows the right building.</summary>
public sealed record FertilizerFactoryImprovedEventMessage(int level) : CachableEventMessage;
