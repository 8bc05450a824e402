namespace Engine;

/// <summary>The text files that come with the program.</summary>
public static class Assets
{
    /// <summary>Only files with this extension count: editors and backups leave copies such as "de.json~".</summary>
    const string Extension = ".json";

    /// <summary>
    /// The whole path of the folder with the files: Windows may name the program's own in short, such as "C:\MYGAME~1". Tests that need
    /// damaged files use a folder of their own.
    /// </summary>
    internal static string Folder { get; set; } = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "data"));

    /// <summary>
    /// Reads a file as UTF-8, which is several times faster than as a string. Its path is relative to the folder and has no extension. Null
    /// when there is no such file.
    /// </summary>
    public static ReadOnlyMemory<byte>? Load(string path)
    {
        // Windows understands no slash in a path of more than 260 letters.
        var fullPath = Path.GetFullPath(Path.Combine(Folder, path.Replace('/', Path.DirectorySeparatorChar))) + Extension;
        if (!fullPath.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) || !File.Exists(fullPath)) return null;
        var bytes = File.ReadAllBytes(fullPath);
        // Some editors begin a file with a mark of its encoding, which JSON does not allow.
        return bytes.AsMemory(bytes.AsSpan().StartsWith("\uFEFF"u8) ? 3 : 0);
    }

    /// <summary>
    /// The names of the files in a folder, without extension and in alphabetical order. Empty when there is no such folder.
    /// </summary>
    public static IEnumerable<string> List(string folder) => !Directory.Exists(Path.Combine(Folder, folder)) ? []
        : Directory.EnumerateFiles(Path.Combine(Folder, folder)).Where(file => Path.GetExtension(file) == Extension)
            .Select(file => Path.GetFileNameWithoutExtension(file)).Order();
}
