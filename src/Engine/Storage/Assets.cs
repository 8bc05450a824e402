namespace Engine;

/// <summary>What is made in code or packaged, by path: made at its first load.</summary>
public static class Assets
{
    static readonly Dictionary<(string Path, Type Type), Lazy<object?>> known = [];

    /// <summary>Where the packaged texts lie, beside the program.</summary>
    static string Folder { get; } = Path.Combine(AppContext.BaseDirectory, "data");

    public static void Define<T>(string path, Func<T> make) where T : class => known[(path, typeof(T))] = new(make, isThreadSafe: false);

    /// <summary>Null for a path that names nothing. Paths have no extension.</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (known.TryGetValue((path, typeof(T)), out var asset)) return (T?)asset.Value;
        return typeof(T) == typeof(string) ? ReadText(path) as T : null;
    }

    /// <summary>Loads in the next frame.</summary>
    public static AsyncOp<T> LoadAsync<T>(string path) where T : class
    {
        var loading = new AsyncOp<T>();
        App.Post(() =>
        {
            try { loading.Result = Load<T>(path); }
            finally { (loading.Progress, loading.Done) = (1, true); }
        });
        return loading;
    }

    /// <summary>The names of the packaged texts in a folder, in alphabetical order.</summary>
    public static IEnumerable<string> List(string folder) =>
        Directory.EnumerateFiles(Path.Combine(Folder, folder)).Select(file => Path.GetFileNameWithoutExtension(file)).Order();

    internal static void Reset() => known.Clear();

    static string? ReadText(string path)
    {
        var place = Path.GetFullPath(Path.Combine(Folder, path));
        var folder = Path.GetDirectoryName(place)!;
        if (!place.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) || !Directory.Exists(folder)) return null;
        var file = Directory.EnumerateFiles(folder)
            .FirstOrDefault(file => Path.GetFileNameWithoutExtension(file) == Path.GetFileName(place));
        return file == null ? null : File.ReadAllText(file);
    }
}
