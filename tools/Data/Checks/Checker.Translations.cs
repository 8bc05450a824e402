using System.Text.RegularExpressions;
using Tools.Data.Generation;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>
    /// A translated text needs an English one, the same parameters and the right number of forms, and must not be too long. A missing
    /// translation is no fault.
    /// </summary>
    public void CheckTranslations()
    {
        var english = files.English.Texts.DistinctBy(text => text.Term).ToDictionary(text => text.Term);
        var maxLengths = GetMaxLengths();
        foreach (var language in files.Translations)
        {
            var knownTerms = new HashSet<string>();
            foreach (var text in language.Texts)
                if (FindFault(text) is not "" and var fault)
                    files.Tables.ReportError(text.Row, fault);
            foreach (var name in languageTerms.Where(name => !knownTerms.Contains(name)))
                faults.Add($"texts/{language.Code}: there is no text \"{name}\", by which players choose the language");

            string FindFault(Translation text)
            {
                if (!knownTerms.Add(text.Term))
                    return "the text appears twice";
                if (!english.TryGetValue(text.Term, out var original))
                    return english.ContainsKey(text.Term + Language.PluralEndings[0])
                        ? $"it needs {language.PluralFormCount} forms, as in \"hour | hours\"" : "English has no such text";
                if (text.FormCount != (original.FormCount > 1 ? language.PluralFormCount : 1))
                    return $"it has {text.FormCount} forms and needs {language.PluralFormCount}";
                if (GetParameters(text).Except(GetParameters(original)).FirstOrDefault() is { } addedParameter)
                    return $"the game does not fill in {addedParameter}";
                if (GetParameters(original).Except(GetParameters(text)).FirstOrDefault() is { } missingParameter)
                    return $"{missingParameter} is missing";
                if (text.Term == "Format/Number" && !NumberPattern().IsMatch(text.Text))
                    return "write 12345.6 as your language does";
                var length = text.Text.Length;
                var maxLength = maxLengths[GetLengthGroup(text)];
                return length > maxLength ? $"it has {length} letters, and there is room for {maxLength}" : "";
            }
        }
    }

    /// <summary>The texts by which players choose the language.</summary>
    static readonly string[] languageTerms = ["Settings/Language", "Settings/LanguageGlobal"];

    /// <summary>Any text may have this many letters: short words grow most, as "Sell" becomes "Verkaufen".</summary>
    const int AlwaysAllowedLength = 9;

    /// <summary>
    /// How many letters a text may have, by length group: as many as the longest text of that group in the pseudo-language, and at least
    /// <see cref="AlwaysAllowedLength"/>.
    /// </summary>
    Dictionary<string, int> GetMaxLengths() =>
        PseudoLanguage.Create(files.English).Texts.GroupBy(GetLengthGroup)
            .ToDictionary(group => group.Key, group => Math.Max(AlwaysAllowedLength, group.Max(text => text.Text.Length)));

    /// <summary>Texts of a family are shown in the same places, so they share one limit. Each caption has its own.</summary>
    static string GetLengthGroup(Translation text) => IsCaption(text) || !text.Term.Contains('/') ? text.Term
        : text.Term[..text.Term.IndexOf('/')];

    /// <summary>The parameters that a text contains, such as {[AMOUNT]}.</summary>
    static IEnumerable<string> GetParameters(Translation text) =>
        PseudoLanguage.ParameterPattern().Matches(text.Text).Select(match => match.Value);

    /// <summary>The number 12345.6, with or without a separator for thousands.</summary>
    [GeneratedRegex(@"^12\D?345\D6$")]
    private static partial Regex NumberPattern();
}
