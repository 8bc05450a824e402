namespace Data.Tests;

/// <summary>A folder of tables for one test.</summary>
sealed class TableFolder : IDisposable
{
    public TableFolder(params (string Name, string Text)[] tables)
    {
        foreach (var (name, text) in tables)
            File.WriteAllText(System.IO.Path.Combine(Path, name + ".csv"), text);
    }

    /// <summary>The game's own tables, to be spoiled.</summary>
    public static TableFolder OfTheGame()
    {
        var copy = new TableFolder();
        var own = Tools.Data.GameData.Folder(AppContext.BaseDirectory);
        foreach (var file in Directory.EnumerateFiles(own, "*.csv", SearchOption.AllDirectories))
        {
            var place = System.IO.Path.Combine(copy.Path, System.IO.Path.GetRelativePath(own, file));
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(place)!);
            File.Copy(file, place);
        }
        return copy;
    }

    public string Path { get; } = Directory.CreateTempSubdirectory("tables").CreateSubdirectory("data").FullName;

    public void Dispose() => Directory.GetParent(Path)!.Delete(recursive: true);
}
