namespace Records;

/// <summary>All classes of records by their full name. Only these can be created from JSON.</summary>
public static partial class Registry
{
    static readonly Dictionary<string, Func<RecordType>> ByName = Rows()
        .ToDictionary(r => r.Name, r => r.Type, StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<RecordType> All => ByName.Values.Select(type => type());

    /// <summary>The class with this full name. Null when there is none.</summary>
    public static RecordType? Find(string fullName) =>
        FindAnyCase(fullName) is { } type && type.FullName == fullName ? type : null;

    /// <summary>The class with this full name, whether letters are upper or lower case. Null when there is none.</summary>
    internal static RecordType? FindAnyCase(string fullName) =>
        ByName.TryGetValue(fullName, out var type) ? type() : null;

    /// <summary>The build generates the list: for each class its full name, and a function that returns it.</summary>
    private static partial (string Name, Func<RecordType> Type)[] Rows();
}
