namespace Client.Core;

/// <summary>How the game begins, for tests, pictures and the curious.</summary>
/// <param name="Zoo">A packaged zoo in place of a new player's, as long as there is no save.</param>
/// <param name="ClockOffset">How far the game's clock runs ahead of the machine's.</param>
/// <param name="LaunchLink">A developer's launch link.</param>
/// <param name="Guided">Somebody leads a new player through his first quarter of an hour.</param>
/// <param name="Dev">The developers' tools answer.</param>
/// <param name="PreferredLanguages">What a new player speaks, as "de", the dearest first. English without it.</param>
public sealed record RunOptions(string Zoo = "playerState", TimeSpan ClockOffset = default, string LaunchLink = "", bool Guided = false,
    bool Dev = false, IReadOnlyList<string>? PreferredLanguages = null);
