namespace Art.Tests;

/// <summary>The game's tables, as far as models follow them.</summary>
static class Tables
{
    /// <summary>The rows of a table; what stands in quotes comes after the columns that are read here.</summary>
    public static string[][] Rows(string name) =>
        [.. File.ReadLines(Path.Combine(AppContext.BaseDirectory, name + ".csv")).Skip(1).Select(line => line.Split(','))];
}
