namespace Client.Core;

/// <summary>A packaged file without which nobody can play is missing or damaged.</summary>
sealed class DamagedGameException(string file, Exception? cause = null)
    : Exception($"The packaged \"{file}\" cannot be read. {cause?.Message}", cause);
