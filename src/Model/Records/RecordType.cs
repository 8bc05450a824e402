using System.Text.Json;

namespace Records;

/// <param name="Secret">Masked in log texts.</param>
/// <param name="Signed">May be below zero.</param>
/// <param name="Gaps">A list with empty places.</param>
public sealed record RecordField(string Name, bool Secret = false, bool Signed = false, bool Gaps = false)
{
    internal JsonEncodedText JsonName { get; } = JsonEncodedText.Encode(Name);
}

/// <summary>What is known of a record class: its row in the closed registry.</summary>
public sealed class RecordType
{
    readonly Dictionary<string, int> fieldIndexes = new(StringComparer.Ordinal),
        fieldIndexesIgnoringCase = new(StringComparer.OrdinalIgnoreCase);

    internal RecordType(string namespaceName, string name, Dialect dialect, RecordType? parent, Func<IRecord> create,
        RecordField[] ownFields)
    {
        (Namespace, Name, FullName, Dialect, Parent, New) = (namespaceName, name, $"{namespaceName}.{name}", dialect, parent, create);
        Fields = [.. parent?.Fields ?? [], .. ownFields];
        JsonName = JsonEncodedText.Encode(FullName);
        for (var i = 0; i < Fields.Length; i++)
        {
            fieldIndexes[Fields[i].Name] = i;
            fieldIndexesIgnoringCase[Fields[i].Name] = i;
        }
    }

    public string Namespace { get; }
    public string Name { get; }
    public string FullName { get; }
    public Dialect Dialect { get; }
    public RecordType? Parent { get; }

    /// <summary>A record as its constructor makes it.</summary>
    public Func<IRecord> New { get; }

    /// <summary>The bases' fields first.</summary>
    public RecordField[] Fields { get; }

    /// <summary>Stands for itself in texts by its full name, without fields.</summary>
    public bool Mute { get; init; }

    /// <summary>The save's class for this configuration class; null when there is none.</summary>
    public RecordType? StatePartner => Dialect == Dialect.GameData ? Registry.Find(FullName.Replace("GameData", "PlayerState")) : null;

    internal JsonEncodedText JsonName { get; }

    public bool IsOrDerivesFrom(RecordType other) => this == other || Parent?.IsOrDerivesFrom(other) == true;

    /// <summary>The field of a JSON member: by its exact name, else ignoring case; −1 when there is none.</summary>
    internal int FindField(string member) =>
        fieldIndexes.TryGetValue(member, out var index) || fieldIndexesIgnoringCase.TryGetValue(member, out index) ? index : -1;

    /// <summary>False for a base's field whose name a later one took over.</summary>
    internal bool IsInJson(int field) => fieldIndexes[Fields[field].Name] == field;
}
