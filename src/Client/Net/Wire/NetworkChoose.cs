namespace Client.Net;

/// <summary>One of several ways to a server, kept by its number. Developers choose it.</summary>
/// <param name="SettingKey">Names the setting.</param>
/// <param name="Names">Of all ways. The first has the number 1.</param>
/// <param name="AllowedTypes">The numbers of those that serve here. The first of them holds until another is chosen.</param>
sealed record NetworkChoose(string SettingKey, IReadOnlyList<string> Names, params int[] AllowedTypes)
{
    public int type => SavedValues.GetInt(SettingKey) is var chosen && AllowedTypes.Contains(chosen) ? chosen : AllowedTypes[0];

    public string Name => Names[type - 1];

    public void SelectNext() => SavedValues.Set(SettingKey, AllowedTypes[(Array.IndexOf(AllowedTypes, type) + 1) % AllowedTypes.Length]);
}

/// <summary>What can carry the requests of a channel.</summary>
static class NetworkChooseMethods
{
    static readonly (string Name, Func<ANetwork> Make)[] transports =
    [
        (nameof(WebRequestNetwork), () => new WebRequestNetwork()), (nameof(TcpNetwork), () => new TcpNetwork()),
        (nameof(TcpSystemNetwork), () => new TcpSystemNetwork()), (nameof(FormHttpNetwork), () => new FormHttpNetwork()),
    ];

    /// <summary>In the order of their numbers.</summary>
    public static IReadOnlyList<string> GetAssignable() => [.. transports.Select(transport => transport.Name)];

    /// <param name="type">Counts from 1.</param>
    public static ANetwork CreateNetwork(int type) => transports[type - 1].Make();
}
