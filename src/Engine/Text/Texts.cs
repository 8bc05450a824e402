namespace Engine;

/// <summary>The texts of the game by term and language.</summary>
public static class Texts
{
    /// <summary>Comes in the frame after the language was set.</summary>
    public static event Action? Changed;

    public static string Language { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static string Code => throw new NotImplementedException();
    public static IReadOnlyList<string> Languages => throw new NotImplementedException();
    public static IReadOnlyList<string> Codes => throw new NotImplementedException();

    /// <summary>Adds or replaces a language.</summary>
    public static void Define(string language, string code, IReadOnlyDictionary<string, string> terms) => throw new NotImplementedException();

    /// <summary>Null for a term that is missing.</summary>
    public static string? Get(string term, string? language = null) => throw new NotImplementedException();
}

/// <summary>Keeps the label of its node in the chosen language.</summary>
public class TermLabel : Component
{
    public string Term { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public void SetParam(string name, string value) => throw new NotImplementedException();
    public void Refresh() => throw new NotImplementedException();
}
