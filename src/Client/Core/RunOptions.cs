namespace Client.Core;

/// <summary>How the game starts.</summary>
/// <param name="Zoo">The packaged zoo for a player without a save.</param>
/// <param name="ClockOffset">How far the rules' clock is ahead of the computer's.</param>
/// <param name="LaunchLink">A link of a developer that chooses account and server; empty for none.</param>
/// <param name="Guided">Shows new players the first-run tutorial.</param>
/// <param name="Dev">Makes the developers' tools available.</param>
/// <param name="PreferredLanguages">Language codes of a new player, such as "de", the preferred one first. English without them.</param>
public sealed record RunOptions(string Zoo = "playerState", TimeSpan ClockOffset = default, string LaunchLink = "", bool Guided = false,
    bool Dev = false, IReadOnlyList<string>? PreferredLanguages = null);
