namespace Bench;

/// <summary>Where a measured game keeps its save, so that no player's zoo is touched.</summary>
sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("tallowmere").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
