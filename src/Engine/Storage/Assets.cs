namespace Engine;

/// <summary>The packaged texts that lie beside the program.</summary>
public static class Assets
{
    /// <summary>Tests have one of their own where they spoil something.</summary>
    internal static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>Null for a path that names nothing. Paths have no extension.</summary>
    public static string? Load(string path)
    {
        var fullPath = Path.GetFullPath(Path.Combine(Folder, path));
        var folder = Path.GetDirectoryName(fullPath)!;
        if (!fullPath.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) || !Directory.Exists(folder)) return null;
        var file = Directory.EnumerateFiles(folder)
            .FirstOrDefault(file => Path.GetFileNameWithoutExtension(file) == Path.GetFileName(fullPath));
        return file == null ? null : File.ReadAllText(file);
    }

    /// <summary>The names of the packaged texts in a folder, in alphabetical order. Empty for a missing folder.</summary>
    public static IEnumerable<string> List(string folder) => !Directory.Exists(Path.Combine(Folder, folder)) ? []
        : Directory.EnumerateFiles(Path.Combine(Folder, folder)).Select(file => Path.GetFileNameWithoutExtension(file)).Order();
}
