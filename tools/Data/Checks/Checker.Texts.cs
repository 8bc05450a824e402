using System.Text.RegularExpressions;
using Tools.Data.Making;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    const string Captions = "UI/";

    void Texts()
    {
        var seen = new HashSet<string>();
        foreach (var text in files.English.Texts)
            if (!seen.Add(text.Term))
                faults.Add($"{text.From}: the text \"{text.Term}\" stands there twice");
        foreach (var text in files.English.Texts)
            foreach (var name in Parameter().Matches(text.Text).Select(m => m.Value).Except(Terms.Parameters))
                faults.Add($"{text.From}: nobody fills in \"{name}\"");

        var wanted = Terms.Of(data, tuning).ToHashSet();
        Missing(wanted.Except(seen), "");
        foreach (var text in files.English.Texts.Where(t => !t.Term.StartsWith(Captions, StringComparison.Ordinal) && !wanted.Contains(t.Term)))
            Unused(text);
        ScreenCaptions(seen);
    }

    /// <summary>Code writes the term of a caption out, so it can be found there. Those of a screen that is not built yet may wait.</summary>
    void ScreenCaptions(HashSet<string> texts)
    {
        var code = Path.Combine(files.Tables.Folder, "..", "src");
        if (!Directory.Exists(code))
            return;
        var named = Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Caption().Matches(File.ReadAllText(file)).Select(m => (Term: m.Value, File: Path.GetFileName(file)))).ToArray();
        foreach (var (term, file) in named.Where(n => !texts.Contains(n.Term) && !texts.Contains(n.Term + Language.PluralEndings[0])))
            Missing([term], $", but {file} shows it");

        var shown = named.Select(n => n.Term).ToHashSet();
        var built = shown.Select(Screen).ToHashSet();
        foreach (var text in files.English.Texts.Where(t => t.Term.StartsWith(Captions, StringComparison.Ordinal) && built.Contains(Screen(t.Term))))
            if (!shown.Contains(text.Term) && !Language.PluralEndings.Any(ending => text.Term.EndsWith(ending, StringComparison.Ordinal) && shown.Contains(text.Term[..^ending.Length])))
                Unused(text);
    }

    static string Screen(string caption) => caption[..caption.LastIndexOf('/')];

    void Missing(IEnumerable<string> terms, string why) => faults.AddRange(terms.Select(term => $"texts/{files.English.Code}: there is no text \"{term}\"{why}"));

    void Unused(Translation text) => faults.Add($"{text.From}: nothing shows the text \"{text.Term}\"");

    [GeneratedRegex(@"(?<=\{\[)\w+(?=\]\})")]
    private static partial Regex Parameter();

    [GeneratedRegex("(?<=\")UI/\\w+/\\w+(?=\")")]
    private static partial Regex Caption();
}
