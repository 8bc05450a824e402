namespace Engine;

/// <summary>The text files that come with the program.</summary>
public static class Assets
{
    /// <summary>Tests that need damaged files use a folder of their own.</summary>
    internal static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>Reads a file. Its path is relative to the folder and has no extension. Null when there is no such file.</summary>
    public static string? Load(string path)
    {
        var fullPath = Path.GetFullPath(Path.Combine(Folder, path));
        var folder = Path.GetDirectoryName(fullPath)!;
        if (!fullPath.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) || !Directory.Exists(folder)) return null;
        var file = Directory.EnumerateFiles(folder)
            .FirstOrDefault(file => Path.GetFileNameWithoutExtension(file) == Path.GetFileName(fullPath));
        return file == null ? null : File.ReadAllText(file);
    }

    /// <summary>
    /// The names of the files in a folder, without extension and in alphabetical order. Empty when there is no such folder.
    /// </summary>
    public static IEnumerable<string> List(string folder) => !Directory.Exists(Path.Combine(Folder, folder)) ? []
        : Directory.EnumerateFiles(Path.Combine(Folder, folder)).Select(file => Path.GetFileNameWithoutExtension(file)).Order();
}
