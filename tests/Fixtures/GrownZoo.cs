namespace Fixtures;

/// <summary>
/// A large zoo for tests and benches: a configuration that holds every id of the game, and the save of a diligent player
/// in which any command finds something to do. Made by formulas, so it is the same in every run.
/// </summary>
public static class GrownZoo
{
    /// <summary>The moment of the save, in milliseconds: 1 January 2030.</summary>
    public const long Now = 1_893_456_000_000;

    /// <summary>Shared by all; nobody changes a configuration.</summary>
    public static AllGameData Data { get; } = GrownConfiguration.Build();

    static readonly AllPlayerState original = GrownSave.Build(Data);

    public static string DataText { get; } = JsonUtils.SerializeJson(Data);
    public static string SaveText { get; } = JsonUtils.SerializeJson(original);

    /// <summary>A save of one's own, free to change.</summary>
    public static AllPlayerState Save() => original.Copy();
}
