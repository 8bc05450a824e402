namespace Data.Tests;

/// <summary>A folder of tables for one test.</summary>
sealed class TableFolder : IDisposable
{
    public TableFolder(params (string Name, string Text)[] tables)
    {
        foreach (var (name, text) in tables)
            File.WriteAllText(System.IO.Path.Combine(Path, name + ".csv"), text);
    }

    /// <summary>A copy of the game's own tables, which a test can change.</summary>
    public static TableFolder CopyGameTables()
    {
        var copy = new TableFolder();
        var gameFolder = Tools.Data.DataCommands.FindDataFolder(AppContext.BaseDirectory);
        foreach (var file in Directory.EnumerateFiles(gameFolder, "*.csv", SearchOption.AllDirectories))
        {
            var copyPath = System.IO.Path.Combine(copy.Path, System.IO.Path.GetRelativePath(gameFolder, file));
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(copyPath)!);
            File.Copy(file, copyPath);
        }
        return copy;
    }

    public string Path { get; } = Directory.CreateTempSubdirectory("tables").CreateSubdirectory("data").FullName;

    public void Dispose() => Directory.GetParent(Path)!.Delete(recursive: true);
}
