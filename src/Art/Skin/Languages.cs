using System.Text.Json;

namespace Art;

/// <summary>The languages that are packaged beside the program, English first. What one does not say yet it says in English.</summary>
public static class Languages
{
    const string Name = "Settings/LanguageGlobal";

    /// <summary>For the one window of a game without any readable language.</summary>
    static readonly Dictionary<string, string> damagedGameTexts = new()
    {
        ["Misc/Technical Error Header"] = "Oops", ["UI/Dialog/Damaged"] = "The game is damaged. Please install it again.",
        ["UI/Dialog/Copy"] = "Copy the details", ["UI/Dialog/Quit"] = "Quit", ["UI/Preloader/Loading"] = "",
        ["Format/Number"] = "12345.6", ["Format/Percent"] = "{0}%",
    };

    static readonly HashSet<string> unfinishedLanguages = [];

    /// <summary>Those that a player may choose. Others are still being written, or made up to find texts that do not fit.</summary>
    public static IEnumerable<string> Selectable => Texts.Languages.Except(unfinishedLanguages);

    /// <summary>Leaves out those whose file is damaged.</summary>
    public static void Register()
    {
        unfinishedLanguages.Clear();
        var languages = Assets.List("Texts").ToDictionary(code => code, ReadTerms);
        var english = languages.GetValueOrDefault("en") ?? [];
        foreach (var (code, terms) in languages.OrderBy(one => one.Key != "en").ThenBy(one => one.Key, StringComparer.Ordinal))
        {
            if (terms == null) continue;
            if (code.EndsWith("-XA") || english.Keys.Any(term => !terms.ContainsKey(term))) unfinishedLanguages.Add(terms[Name]);
            foreach (var (term, text) in english) terms.TryAdd(term, text);
            Texts.Define(terms[Name], code, terms);
        }
        if (Texts.Languages.Count > 0) return;
        unfinishedLanguages.Add("English");
        Texts.Define("English", "en", damagedGameTexts);
    }

    /// <summary>Null for a damaged file.</summary>
    static Dictionary<string, string>? ReadTerms(string code)
    {
        try
        {
            var terms = JsonSerializer.Deserialize<Dictionary<string, string>>(Assets.Load($"Texts/{code}")!);
            return terms?.ContainsKey(Name) == true ? terms : throw new JsonException("It has no name.");
        }
        catch (Exception damage) when (damage is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Write(LogKind.Error, $"The language \"{code}\" is left out. {damage.Message}");
            return null;
        }
    }
}
