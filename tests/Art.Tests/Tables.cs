namespace Art.Tests;

/// <summary>Reads the game's data tables, as far as these tests need them.</summary>
static class Tables
{
    /// <summary>The rows of a table. Splits at each comma, so that columns after the first quoted text are not reliable.</summary>
    public static string[][] Rows(string name) =>
        [.. File.ReadLines(Path.Combine(AppContext.BaseDirectory, name + ".csv")).Skip(1).Select(line => line.Split(','))];
}
