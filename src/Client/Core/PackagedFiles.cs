using System.Text.Json;
using Records;

namespace Client.Core;

/// <summary>The configuration, tuning and zoos that come with the game.</summary>
static class PackagedFiles
{
    /// <summary>Reads a file. It must be as it was built: what damage has left out of it would also be removed from the save.</summary>
    /// <param name="name">The file's name without folder and extension.</param>
    /// <returns>Null when there is no such file.</returns>
    /// <exception cref="JsonException">It is damaged.</exception>
    public static ReadOnlyMemory<byte>? Load(string name)
    {
        var json = Assets.Load($"Session/{name}");
        if (json == null || Assets.Load("Session/checksums") is not { } checksums) return json;
        var checksum = JsonSerializer.Deserialize<Dictionary<string, string>>(checksums.Span)?.GetValueOrDefault(name);
        return checksum == null || checksum == Checksum.Compute(json.Value.Span) ? json : throw new JsonException("It has changed.");
    }
}
