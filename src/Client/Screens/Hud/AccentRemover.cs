using System.Text;

namespace Client.Screens;

/// <summary>Writes letters with an accent as one does who has none.</summary>
/// <remarks>A table, because the game runs without the system's knowledge of languages.</remarks>
static class AccentRemover
{
    static readonly Dictionary<char, string> plain = Table(("a", "àáâãäåāăąǎạảấầẩẫậắằẳẵặ"), ("ae", "æ"), ("c", "çćĉċč"), ("d", "ðďđ"),
        ("e", "èéêëēĕėęěẹẻẽếềểễệ"), ("g", "ĝğġģ"), ("h", "ĥħ"), ("i", "ìíîïĩīĭįıǐỉị"), ("j", "ĵ"), ("k", "ķ"), ("l", "ĺļľŀł"),
        ("n", "ñńņňŉ"), ("o", "òóôõöøōŏőǒơọỏốồổỗộớờởỡợ"), ("oe", "œ"), ("r", "ŕŗř"), ("s", "śŝşšș"), ("ss", "ß"), ("t", "ţťŧț"),
        ("th", "þ"), ("u", "ùúûüũūŭůűųǔưụủứừửữự"), ("w", "ŵ"), ("y", "ýÿŷỳỵỷỹ"), ("z", "źżž"));

    /// <summary>Germans write two letters.</summary>
    static readonly Dictionary<char, string> german = Table(("ae", "ä"), ("oe", "ö"), ("ue", "ü"));

    static Dictionary<char, string> Table(params IEnumerable<(string Plain, string Letters)> rows) =>
        rows.SelectMany(row => row.Letters.Select(letter => (letter, row.Plain))).ToDictionary();

    /// <param name="after">What stands before it.</param>
    public static string Of(string typed, string after = "")
    {
        var written = new StringBuilder();
        foreach (var letter in typed)
        {
            // An accent can also follow its letter. Apostrophes are left out: "Leo's" becomes "Leos".
            if (letter is >= '\u0300' and <= '\u036F' or '\'' or '’' or '‘' or '´' or '`') continue;
            var before = written.Length > 0 ? written[^1] : after.LastOrDefault();
            written.Append(Spelled(char.ToLowerInvariant(letter)) is not { } small ? $"{letter}"
                : char.IsLower(letter) ? small
                : char.IsUpper(before) ? small.ToUpperInvariant()
                : char.ToUpperInvariant(small[0]) + small[1..]);
        }
        return written.ToString();
    }

    static string? Spelled(char letter) =>
        Texts.LanguageCode == "de" && german.TryGetValue(letter, out var letters) ? letters : plain.GetValueOrDefault(letter);
}
