using System.Text;

namespace Client.Screens;

/// <summary>Replaces letters that have an accent, and hyphens, because a zoo's name may only have English letters.</summary>
/// <remarks>It uses a table, because the game runs without the system's language data.</remarks>
static class AccentRemover
{
    /// <summary>The English letters for each lowercase letter with an accent, and a space for each kind of hyphen.</summary>
    static readonly Dictionary<char, string> replacements = CreateTable(
        ("a", "àáâãäåāăąǎạảấầẩẫậắằẳẵặ"), ("ae", "æ"), ("c", "çćĉċč"), ("d", "ðďđ"),
        ("e", "èéêëēĕėęěẹẻẽếềểễệ"), ("g", "ĝğġģ"), ("h", "ĥħ"), ("i", "ìíîïĩīĭįıǐỉị"), ("j", "ĵ"), ("k", "ķ"), ("l", "ĺļľŀł"),
        ("n", "ñńņňŉ"), ("o", "òóôõöøōŏőǒơọỏốồổỗộớờởỡợ"), ("oe", "œ"), ("r", "ŕŗř"), ("s", "śŝşšș"), ("ss", "ß"), ("t", "ţťŧț"),
        ("th", "þ"), ("u", "ùúûüũūŭůűųǔưụủứừửữự"), ("w", "ŵ"), ("y", "ýÿŷỳỵỷỹ"), ("z", "źżž"), (" ", "-‐‑–"));

    /// <summary>In German, an umlaut becomes two letters.</summary>
    static readonly Dictionary<char, string> germanReplacements = CreateTable(("ae", "ä"), ("oe", "ö"), ("ue", "ü"));

    /// <summary>Creates a table that has an entry for each single letter.</summary>
    static Dictionary<char, string> CreateTable(params IEnumerable<(string Replacement, string AccentedLetters)> rows) =>
        rows.SelectMany(row => row.AccentedLetters.Select(letter => (letter, row.Replacement))).ToDictionary();

    /// <summary>
    /// Replaces all letters that have an accent, and all hyphens. Leaves out apostrophes. All other characters stay.
    /// </summary>
    /// <param name="textBefore">The text that comes before this one. After a capital letter, "Ä" becomes "AE" and not "Ae".</param>
    public static string RemoveAccents(string text, string textBefore)
    {
        var result = new StringBuilder();
        foreach (var letter in text)
        {
            // An accent can also be a character of its own after the letter. Apostrophes are left out: "Leo's" becomes "Leos".
            if (letter is >= '\u0300' and <= '\u036F' or '\'' or '’' or '‘' or '´' or '`') continue;
            var previousLetter = result.Length > 0 ? result[^1] : textBefore.LastOrDefault();
            result.Append(FindReplacement(char.ToLowerInvariant(letter)) is not { } replacement ? $"{letter}"
                : char.IsLower(letter) ? replacement
                : char.IsUpper(previousLetter) ? replacement.ToUpperInvariant()
                : char.ToUpperInvariant(replacement[0]) + replacement[1..]);
        }
        return result.ToString();
    }

    /// <summary>Finds what to write for a lowercase letter with an accent, or for a hyphen.</summary>
    /// <returns>Null for all other characters.</returns>
    static string? FindReplacement(char letter) =>
        Texts.LanguageCode == "de" && germanReplacements.TryGetValue(letter, out var replacement) ? replacement
            : replacements.GetValueOrDefault(letter);
}
