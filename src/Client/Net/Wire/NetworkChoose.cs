namespace Client.Net;

/// <summary>A saved setting for developers: one of several implementations, stored as its number.</summary>
/// <param name="SettingKey">The key under which the choice is saved.</param>
/// <param name="Names">The names of all implementations. The first one has the number 1.</param>
/// <param name="AllowedTypes">The numbers that can be chosen here. The first one is the default.</param>
sealed record NetworkChoose(string SettingKey, IReadOnlyList<string> Names, params int[] AllowedTypes)
{
    /// <summary>The number of the chosen implementation, from 1. An invalid or missing choice counts as the default.</summary>
    public int type => SavedValues.GetInt(SettingKey) is var chosen && AllowedTypes.Contains(chosen) ? chosen : AllowedTypes[0];

    /// <summary>The name of the chosen implementation.</summary>
    public string Name => Names[type - 1];

    /// <summary>
    /// Chooses the next allowed number, and after the last one the first, and stores it. Existing connections stay as they are: the choice
    /// counts for new ones.
    /// </summary>
    public void SelectNext() => SavedValues.Set(SettingKey, AllowedTypes[(Array.IndexOf(AllowedTypes, type) + 1) % AllowedTypes.Length]);
}

/// <summary>Creates the transports for requests.</summary>
static class NetworkChooseMethods
{
    /// <summary>
    /// All transports, and how to create them. The first one has the number 1. The order must not change, since settings store these
    /// numbers.
    /// </summary>
    static readonly (string Name, Func<ANetwork> Make)[] transports =
    [
        (nameof(WebRequestNetwork), () => new WebRequestNetwork()), (nameof(TcpNetwork), () => new TcpNetwork()),
        (nameof(TcpSystemNetwork), () => new TcpSystemNetwork()), (nameof(FormHttpNetwork), () => new FormHttpNetwork()),
    ];

    /// <summary>The names of all transports, in the order of their numbers.</summary>
    public static IReadOnlyList<string> GetAssignable() => [.. transports.Select(transport => transport.Name)];

    /// <summary>Creates a new transport, which is not connected yet.</summary>
    /// <param name="type">The number of the transport, from 1.</param>
    public static ANetwork CreateNetwork(int type) => transports[type - 1].Make();
}
