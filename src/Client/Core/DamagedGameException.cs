namespace Client.Core;

/// <summary>A packaged file that the game cannot do without is missing or damaged.</summary>
sealed class DamagedGameException(string file, Exception? cause = null)
    : Exception($"The packaged \"{file}\" cannot be read. {cause?.Message}", cause);
