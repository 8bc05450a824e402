using System.Text.RegularExpressions;
using Tools.Data.Generation;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    const string Captions = "UI/";

    public void Texts()
    {
        var known = new HashSet<string>();
        foreach (var text in files.English.Texts)
        {
            if (!known.Add(text.Term))
                faults.Add($"{text.From}: the text \"{text.Term}\" stands there twice");
            foreach (var name in Parameter().Matches(text.Text).Select(m => m.Value).Except(Terms.Parameters))
                faults.Add($"{text.From}: nobody fills in \"{name}\"");
        }
        var wanted = Terms.Of(data, tuning).Concat(Neighbours()).ToHashSet();
        foreach (var term in wanted.Except(known))
            Missing(term);
        Unused(text => !IsCaption(text) && !wanted.Contains(text.Term));
        ScreenCaptions(known);
    }

    /// <summary>What the zoos of others are called, which each language says in its own way.</summary>
    IEnumerable<string> Neighbours() =>
        from zoo in files.Tables.Read("zoos").Rows
        let name = zoo["public_state.player_profile.zoo_name"]
        where name != ""
        select $"Zoos/{name}";

    /// <summary>Code writes the term of a caption out, so it can be found there.</summary>
    void ScreenCaptions(HashSet<string> known)
    {
        var code = Path.Combine(files.Tables.Folder, "..", "src");
        if (!Directory.Exists(code))
            return;
        var shown = new HashSet<string>();
        var ends = Terms.CaptionEnds(data);
        foreach (var file in Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories))
        {
            var text = File.ReadAllText(file);
            var composed = CaptionStart().Matches(text).Select(m => m.Value).Distinct().ToList();
            faults.AddRange(composed.Where(start => !ends.ContainsKey(start))
                .Select(start => $"{Path.GetFileName(file)}: Terms.cs does not know what ends the captions \"{start}…\""));
            foreach (var term in Caption().Matches(text).Select(m => m.Value)
                .Concat(composed.SelectMany(start => ends.GetValueOrDefault(start, []).Select(end => start + end))))
            {
                string[] forms = [term, .. Language.PluralEndings.Select(ending => term + ending)];
                shown.UnionWith(forms);
                if (!forms.Any(known.Contains))
                    Missing(term, $", but {Path.GetFileName(file)} shows it");
            }
        }
        Unused(text => IsCaption(text) && !shown.Contains(text.Term));
    }

    static bool IsCaption(Translation text) => text.Term.StartsWith(Captions, StringComparison.Ordinal);

    /// <summary>Its relatives know the table where it belongs.</summary>
    void Missing(string term, string why = "") =>
        faults.Add((files.English.Texts.FirstOrDefault(text => Folder(text.Term) == Folder(term)) is { } relative
            ? $"{relative.From.Table.Name}.csv" : $"texts/{files.English.Code}") + $": there is no text \"{term}\"{why}");

    static string Folder(string term) => term[..(term.IndexOf('/') + 1)];

    void Unused(Func<Translation, bool> isUnused) =>
        faults.AddRange(files.English.Texts.Where(isUnused).Select(text => $"{text.From}: nothing shows the text \"{text.Term}\""));

    [GeneratedRegex(@"(?<=\{\[)\w+(?=\]\})")]
    private static partial Regex Parameter();

    [GeneratedRegex("(?<=\")UI/\\w+/\\w+(?=\")")]
    private static partial Regex Caption();

    /// <summary>Code fills in the end of these.</summary>
    [GeneratedRegex("(?<=\")UI/\\w+/\\w*(?=\\{)")]
    private static partial Regex CaptionStart();
}
