using System.Text.Json;

namespace Records;

/// <summary>Describes a field of a record class.</summary>
/// <param name="IsSecret">True for a text that logs mask.</param>
/// <param name="IsSigned">True for a number that may be negative.</param>
/// <param name="HasNullableElements">True for a list that may contain null.</param>
public sealed record RecordField(string Name, bool IsSecret = false, bool IsSigned = false, bool HasNullableElements = false)
{
    internal JsonEncodedText JsonName { get; } = JsonEncodedText.Encode(Name);
}

/// <summary>Describes a class of records.</summary>
public sealed class RecordType
{
    readonly Dictionary<string, int> fieldIndexes = new(StringComparer.Ordinal);
    readonly Dictionary<string, int> fieldIndexesIgnoringCase = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Describes a class, and adds the fields of its base classes.</summary>
    /// <param name="create">Creates a record with default values.</param>
    /// <param name="ownFields">The fields that the class itself declares.</param>
    internal RecordType(string namespaceName, string name, Dialect dialect, RecordType? parent, Func<IRecord> create,
        RecordField[] ownFields)
    {
        Namespace = namespaceName;
        Name = name;
        FullName = $"{namespaceName}.{name}";
        Dialect = dialect;
        Parent = parent;
        New = create;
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
    /// <summary>The base class. Null when there is none.</summary>
    public RecordType? Parent { get; }

    /// <summary>Creates a record with default values.</summary>
    public Func<IRecord> New { get; }

    /// <summary>All fields, those of base classes first.</summary>
    public RecordField[] Fields { get; }

    /// <summary>Canonical texts show only the full name of such a record, without its fields.</summary>
    public bool Mute { get; init; }

    /// <summary>The class in the save that belongs to this class of the game data. Null when there is none.</summary>
    public RecordType? StatePartner => Dialect == Dialect.GameData ? Registry.Find(FullName.Replace("GameData", "PlayerState")) : null;

    /// <summary>The full name, as it stands behind "_t" in JSON.</summary>
    internal JsonEncodedText JsonName { get; }

    /// <summary>True if this is the other class or derives from it, directly or not.</summary>
    public bool IsOrDerivesFrom(RecordType other) => this == other || Parent?.IsOrDerivesFrom(other) == true;

    /// <summary>
    /// The index of a field by its name in JSON. The case matters only if two names differ in nothing else. −1 when there is no such field.
    /// </summary>
    internal int FindField(string member) =>
        fieldIndexes.TryGetValue(member, out var index) || fieldIndexesIgnoringCase.TryGetValue(member, out index) ? index : -1;

    /// <summary>False for a field of a base class that a later field with the same name hides.</summary>
    internal bool IsInJson(int field) => fieldIndexes[Fields[field].Name] == field;
}
