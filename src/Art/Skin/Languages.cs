using System.Text.Json;

namespace Art;

/// <summary>The languages that are packaged beside the program, English first.</summary>
public static class Languages
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "data", "Texts");

    public static void Define()
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").OrderBy(file => Code(file) != "en")
            .ThenBy(Code, StringComparer.Ordinal))
        {
            using var texts = JsonDocument.Parse(File.ReadAllText(file));
            var terms = texts.RootElement.EnumerateObject().ToDictionary(text => text.Name, text => text.Value.GetString()!);
            Texts.Define(terms["Settings/LanguageGlobal"], Code(file), terms);
        }
    }

    /// <summary>Those that somebody speaks. Others are made up, to find texts that do not fit.</summary>
    public static IEnumerable<string> Spoken => Texts.Languages.Where((_, number) => !Texts.Codes[number].EndsWith("-XA"));

    static string Code(string file) => Path.GetFileNameWithoutExtension(file);
}
