using System.Text.Json;

namespace Records;

/// <param name="Secret">Masked in log texts.</param>
/// <param name="Signed">May be below zero.</param>
/// <param name="Gaps">A list with empty places.</param>
public sealed record RecordField(string Name, bool Secret = false, bool Signed = false, bool Gaps = false)
{
    internal JsonEncodedText Json { get; } = JsonEncodedText.Encode(Name);
}

/// <summary>What is known of a record class: its row in the closed registry.</summary>
public sealed class RecordType
{
    readonly Dictionary<string, int> exact = new(StringComparer.Ordinal), anyCase = new(StringComparer.OrdinalIgnoreCase);

    internal RecordType(string space, string name, Dialect dialect, RecordType? parent, Func<IRecord> create, RecordField[] own)
    {
        (Namespace, Name, FullName, Dialect, Parent, New) = (space, name, $"{space}.{name}", dialect, parent, create);
        Fields = [.. parent?.Fields ?? [], .. own];
        Json = JsonEncodedText.Encode(FullName);
        for (var i = 0; i < Fields.Length; i++)
        {
            exact[Fields[i].Name] = i;
            anyCase[Fields[i].Name] = i;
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

    internal JsonEncodedText Json { get; }

    public bool Is(RecordType other) => this == other || Parent?.Is(other) == true;

    /// <summary>The field of a JSON member: by its exact name, else ignoring case; −1 when there is none.</summary>
    internal int FieldOf(string member) =>
        exact.TryGetValue(member, out var index) || anyCase.TryGetValue(member, out index) ? index : -1;

    /// <summary>False for a base's field whose name a later one took over.</summary>
    internal bool InJson(int field) => exact[Fields[field].Name] == field;
}
