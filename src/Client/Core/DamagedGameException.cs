namespace Client.Core;

/// <summary>A packaged file without which nobody can play is missing or damaged.</summary>
sealed class DamagedGameException(string file, Exception? reason = null)
    : Exception($"The packaged \"{file}\" cannot be read. {reason?.Message}", reason);
