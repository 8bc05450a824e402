namespace Records;

/// <summary>All classes of records by their full name. Only these can be created from JSON.</summary>
public static partial class Registry
{
    static readonly Dictionary<string, Func<RecordType>> ByName = Rows()
        .ToDictionary(r => r.Name, r => r.Type, StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<RecordType> All => ByName.Values.Select(type => type());

    public static RecordType? Find(string fullName) =>
        FindAnyCase(fullName) is { } type && type.FullName == fullName ? type : null;

    internal static RecordType? FindAnyCase(string fullName) =>
        ByName.TryGetValue(fullName, out var type) ? type() : null;

    private static partial (string Name, Func<RecordType> Type)[] Rows();
}
