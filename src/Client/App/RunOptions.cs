namespace Client;

/// <summary>How the program was started.</summary>
/// <param name="Data">The folder for saves and settings; null is the player's own.</param>
/// <param name="Zoo">A prepared zoo to begin with, for tests, pictures and the curious.</param>
/// <param name="Ahead">How far the game's clock runs ahead of the machine's.</param>
public sealed record RunOptions(string? Data = null, string? Zoo = null, TimeSpan Ahead = default);
