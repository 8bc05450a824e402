namespace Bench;

/// <summary>A folder for the save of a measured game, so that no player's zoo is touched. It is deleted at the end.</summary>
sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("tallowmere").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
