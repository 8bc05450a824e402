namespace Fixtures;

/// <summary>
/// A large zoo for tests and benchmarks: game data with every id of the game, and a save in which every command finds something to do. Both
/// are calculated, so they are the same in every run.
/// </summary>
public static class GrownZoo
{
    /// <summary>The time of the save in Unix milliseconds: 1 January 2030.</summary>
    public const long Now = 1_893_456_000_000;

    /// <summary>Shared by all tests. They must not change it.</summary>
    public static AllGameData Data { get; } = GrownConfiguration.Build();

    static readonly AllPlayerState original = GrownSave.Build(Data);

    /// <summary>The game data as JSON.</summary>
    public static string DataText { get; } = JsonUtils.SerializeJson(Data);
    /// <summary>The save as JSON.</summary>
    public static string SaveText { get; } = JsonUtils.SerializeJson(original);

    /// <summary>A new copy of the save, which a test may change.</summary>
    public static AllPlayerState Save() => original.Copy();
}
