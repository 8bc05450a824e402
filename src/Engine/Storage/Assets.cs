namespace Engine;

/// <summary>The text files that come with the program.</summary>
public static class Assets
{
    /// <summary>Only files with this extension count: editors and backups leave copies such as "de.json~".</summary>
    const string Extension = ".json";

    /// <summary>The folder of the files. Tests that need damaged files use one of their own.</summary>
    internal static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>Reads a file. Its path is relative to the folder and has no extension. Null when there is no such file.</summary>
    public static string? Load(string path)
    {
        var fullPath = Path.GetFullPath(Path.Combine(Folder, path)) + Extension;
        return fullPath.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) && File.Exists(fullPath)
            ? File.ReadAllText(fullPath) : null;
    }

    /// <summary>
    /// The names of the files in a folder, without extension and in alphabetical order. Empty when there is no such folder.
    /// </summary>
    public static IEnumerable<string> List(string folder) => !Directory.Exists(Path.Combine(Folder, folder)) ? []
        : Directory.EnumerateFiles(Path.Combine(Folder, folder)).Where(file => Path.GetExtension(file) == Extension)
            .Select(file => Path.GetFileNameWithoutExtension(file)).Order();
}
