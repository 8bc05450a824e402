namespace Engine;

/// <summary>Small settings by key, kept between runs.</summary>
public static class SavedValues
{
    public static int GetInt(string key, int missing = 0) => throw new NotImplementedException();
    public static float GetFloat(string key, float missing = 0) => throw new NotImplementedException();
    public static string GetText(string key, string missing = "") => throw new NotImplementedException();
    public static void Set(string key, int value) => throw new NotImplementedException();
    public static void Set(string key, float value) => throw new NotImplementedException();
    public static void Set(string key, string value) => throw new NotImplementedException();
    public static bool Has(string key) => throw new NotImplementedException();
    public static void Delete(string key) => throw new NotImplementedException();
    public static void Clear() => throw new NotImplementedException();
    public static void Save() => throw new NotImplementedException();
}

/// <summary>The player's files. One thread writes them in order; a file is never half written.</summary>
public static class Files
{
    /// <summary>A write that failed, told on the main thread.</summary>
    public static event Action<string, Exception>? Failed;

    public static string Folder => throw new NotImplementedException();
    public static T? Read<T>(string name, Func<string, T?> parse) where T : class => throw new NotImplementedException();
    public static void Write(string name, string text) => throw new NotImplementedException();
    public static bool Exists(string name) => throw new NotImplementedException();
    public static void Delete(string name) => throw new NotImplementedException();
    public static string[] List() => throw new NotImplementedException();
}

/// <summary>What is made in code or packaged, by path: made at its first load.</summary>
public static class Assets
{
    public static void Define<T>(string path, Func<T> make) where T : class => throw new NotImplementedException();
    public static T? Load<T>(string path) where T : class => throw new NotImplementedException();
    public static AsyncOp<T> LoadAsync<T>(string path) where T : class => throw new NotImplementedException();
}
