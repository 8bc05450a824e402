using System.Text.RegularExpressions;
using Tools.Data.Generation;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>The beginning of the terms of all captions on screens.</summary>
    const string CaptionPrefix = "UI/";

    /// <summary>
    /// Reports English texts that are missing, appear twice or are never shown, and parameters that the game does not fill in.
    /// </summary>
    public void CheckTexts()
    {
        var knownTerms = new HashSet<string>();
        foreach (var text in files.English.Texts)
        {
            if (!knownTerms.Add(text.Term))
                faults.Add($"{text.Row}: the text \"{text.Term}\" appears twice");
            foreach (var name in ParameterNamePattern().Matches(text.Text).Select(m => m.Value).Except(Terms.Parameters))
                faults.Add($"{text.Row}: the game does not fill in \"{name}\"");
        }
        var usedTerms = Terms.GetAll(data, tuning).Concat(GetZooNameTerms()).ToHashSet();
        foreach (var term in usedTerms.Except(knownTerms))
            ReportMissing(term);
        ReportUnused(text => !IsCaption(text) && !usedTerms.Contains(text.Term));
        CheckCaptions(knownTerms);
    }

    /// <summary>The terms for the names of the packaged zoos, which are translated as well.</summary>
    IEnumerable<string> GetZooNameTerms() =>
        from zoo in files.Tables.Read("zoos").Rows
        let name = zoo["public_state.player_profile.zoo_name"]
        where name != ""
        select $"Zoos/{name}";

    /// <summary>
    /// Checks the captions of screens. Code contains their terms as literal text, so they are searched for in the source files. Without
    /// source files, nothing is checked.
    /// </summary>
    void CheckCaptions(HashSet<string> knownTerms)
    {
        var sourceFolder = Path.Combine(files.Tables.Folder, "..", "src");
        if (!Directory.Exists(sourceFolder))
            return;
        var shownTerms = new HashSet<string>();
        var captionEndings = Terms.GetCaptionEndings(data);
        foreach (var file in Directory.EnumerateFiles(sourceFolder, "*.cs", SearchOption.AllDirectories))
        {
            var text = File.ReadAllText(file);
            var captionStarts = CaptionStartPattern().Matches(text).Select(m => m.Value).Distinct().ToList();
            faults.AddRange(captionStarts.Where(start => !captionEndings.ContainsKey(start))
                .Select(start => $"{Path.GetFileName(file)}: Terms.cs does not list the ends of the captions \"{start}…\""));
            foreach (var term in CaptionPattern().Matches(text).Select(m => m.Value)
                .Concat(captionStarts.SelectMany(start => captionEndings.GetValueOrDefault(start, []).Select(end => start + end))))
            {
                string[] possibleTerms = [term, .. Language.PluralEndings.Select(ending => term + ending)];
                shownTerms.UnionWith(possibleTerms);
                if (!possibleTerms.Any(knownTerms.Contains))
                    ReportMissing(term, $", but {Path.GetFileName(file)} shows it");
            }
        }
        ReportUnused(text => IsCaption(text) && !shownTerms.Contains(text.Term));
    }

    /// <summary>True for a caption on a screen. Its term is found in the source code.</summary>
    static bool IsCaption(Translation text) => text.Term.StartsWith(CaptionPrefix, StringComparison.Ordinal);

    /// <summary>Reports a missing text at the table that contains other texts of its family.</summary>
    /// <param name="reason">Follows the message, without a space between them.</param>
    void ReportMissing(string term, string reason = "") =>
        faults.Add((files.English.Texts.FirstOrDefault(text => GetTermFamily(text.Term) == GetTermFamily(term)) is { } sibling
            ? $"{sibling.Row.Table.Name}.csv" : $"texts/{files.English.Code}") + $": there is no text \"{term}\"{reason}");

    /// <summary>The term up to its first slash; empty if it has none.</summary>
    static string GetTermFamily(string term) => term[..(term.IndexOf('/') + 1)];

    /// <summary>Reports all English texts for which the condition is true.</summary>
    void ReportUnused(Func<Translation, bool> isUnused) =>
        faults.AddRange(files.English.Texts.Where(isUnused).Select(text => $"{text.Row}: nothing shows the text \"{text.Term}\""));

    /// <summary>The names of parameters in a text: "ZOO_NAME" in {[ZOO_NAME]}.</summary>
    [GeneratedRegex(@"(?<=\{\[)\w+(?=\]\})")]
    private static partial Regex ParameterNamePattern();

    /// <summary>Complete terms of captions in source code, such as "UI/Main_Menu/Tasks".</summary>
    [GeneratedRegex("(?<=\")UI/\\w+/\\w+(?=\")")]
    private static partial Regex CaptionPattern();

    /// <summary>The fixed beginnings of captions whose end is filled in by code, as in "UI/Tiles/{name}".</summary>
    [GeneratedRegex("(?<=\")UI/\\w+/\\w*(?=\\{)")]
    private static partial Regex CaptionStartPattern();
}
