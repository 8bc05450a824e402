using System.Text;
using System.Text.RegularExpressions;

namespace Tools.Data.Making;

/// <summary>
/// English as it might look abroad: accented, and longer by two fifths. It shows which texts do not fit or do not translate.
/// </summary>
static partial class MadeUpLanguage
{
    const string Plain = "AEIOUYaeiouyCcDdGgLlNnRrSsTtZz", Accented = "ÀÉÎÕÜÝàéîõüýÇçĎďĞğĹĺÑñŘřŠšŤťŽž", Vowels = "AEIOUYaeiouy";

    /// <summary>They name a font and a picture.</summary>
    static readonly string[] notWords = ["defaultFonts", "Settings/LanguageIcon"];

    public static Language From(Language english) =>
        new("en-XA", [.. english.Texts.Select(t => notWords.Contains(t.Term) ? t : t with { Text = Abroad(t.Text) })]);

    /// <summary>Vowels are drawn out, so that words grow as they do in other languages; marks and parameters stay.</summary>
    public static string Abroad(string text)
    {
        var said = new StringBuilder();
        var owed = 0;
        foreach (var part in Marks().Split(text))
            if (Marks().IsMatch(part)) said.Append(part);
            else foreach (var letter in part) Say(letter);
        return said.Append('~', (owed + 2) / 5).ToString();

        void Say(char letter)
        {
            var accented = Plain.IndexOf(letter) is >= 0 and var at ? Accented[at] : letter;
            said.Append(accented);
            for (owed += 2; owed >= 5 && Vowels.Contains(letter); owed -= 5) said.Append(char.ToLowerInvariant(accented));
        }
    }

    /// <summary>{[AMOUNT]}, {0}, and the marks of colours and links.</summary>
    [GeneratedRegex(@"(\{\[#?\w+\]\}|\{\d\}|\[/?(?:[0-9A-Fa-f]{6}|-|c|url(?:=[^\]]*)?)\])")]
    private static partial Regex Marks();
}
