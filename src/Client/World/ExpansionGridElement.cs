namespace Client;

/// <summary>A plot that is still to be cleared.</summary>
public sealed class ExpansionGridElement : GridElement;
