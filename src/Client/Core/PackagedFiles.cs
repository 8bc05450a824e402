using System.Text;
using System.Text.Json;
using Records;

namespace Client.Core;

/// <summary>The configuration, tuning and zoos that come with the game. All names are without folder and extension.</summary>
public static class PackagedFiles
{
    /// <summary>A file with fewer bytes is damaged, even if it is valid JSON such as "{}".</summary>
    const int MinBytes = 1000;

    /// <summary>The names of all zoos.</summary>
    internal static IReadOnlyList<string> Zoos => field ??= [.. Assets.List("Session").Where(IsZoo)];

    /// <summary>True when there is a zoo of this name.</summary>
    public static bool IsZoo(string name) => Assets.Load($"Session/{name}") is { } json
        && json.Span[..Math.Min(json.Length, 100)].IndexOf(Encoding.UTF8.GetBytes(typeof(AllPlayerState).FullName!)) >= 0;

    /// <summary>Reads the record in a file.</summary>
    /// <exception cref="DamagedGameException">The file is missing or damaged.</exception>
    internal static T Load<T>(string name) where T : class, IRecord
    {
        try
        {
            var json = Read(name) ?? throw new FileNotFoundException("It is missing.");
            return json.Length >= MinBytes ? JsonUtils.DeserializeJson<T>(json) : throw new JsonException("It is empty.");
        }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException or JsonException)
        {
            throw new DamagedGameException(name, cause);
        }
    }

    /// <summary>
    /// Reads the text of a file. It must be as it was built: what damage has left out of it would also be removed from the save.
    /// </summary>
    /// <returns>Null when there is no such file.</returns>
    /// <exception cref="JsonException">It is damaged.</exception>
    internal static ReadOnlyMemory<byte>? Read(string name)
    {
        var json = Assets.Load($"Session/{name}");
        if (json == null || Assets.Load("Session/checksums") is not { } checksums) return json;
        var checksum = JsonSerializer.Deserialize<Dictionary<string, string>>(checksums.Span)?.GetValueOrDefault(name);
        return checksum == null || checksum == Checksum.Compute(json.Value.Span) ? json : throw new JsonException("It has changed.");
    }
}
