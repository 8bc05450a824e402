using System.Globalization;

namespace Art;

/// <summary>Writes numbers as players read them. Each language has its own separators and plural forms.</summary>
public static class NumberFormat
{
    static (string Sample, NumberFormatInfo Marks) cachedMarks = ("", NumberFormatInfo.InvariantInfo);

    /// <summary>The separators of the current language, taken from its way to write 12345.6.</summary>
    static NumberFormatInfo Marks
    {
        get
        {
            var sample = Texts.Get("Format/Number")!;
            if (sample != cachedMarks.Sample)
                cachedMarks = (sample, new()
                {
                    NumberGroupSeparator = sample[2..^5], NumberDecimalSeparator = sample[^2..^1], NumberDecimalDigits = 0
                });
            return cachedMarks.Marks;
        }
    }

    /// <summary>Writes a number with a separator between thousands.</summary>
    public static string Grouped(int number) => number.ToString("N", Marks);

    /// <summary>Writes an amount and how many are needed or fit, such as "812/1 400".</summary>
    public static string OutOf(int amount, int total) => $"{Grouped(amount)}/{Grouped(total)}";

    /// <summary>Writes an amount of money, or the word for "free" if it is 0.</summary>
    public static string Price(int amount) => amount == 0 ? Texts.Get("Free")! : Grouped(amount);

    /// <summary>Writes a share in percent, with up to two decimals.</summary>
    /// <param name="fraction">1 for 100 percent.</param>
    public static string Percent(double fraction) =>
        string.Format(Texts.Get("Format/Percent")!, Math.Round(fraction * 100, 2).ToString(Marks));

    /// <summary>Writes an amount in dollars, with two decimals.</summary>
    public static string Dollars(int cents) => string.Format(Texts.Get("Format/Dollars")!, (cents / 100m).ToString("0.00", Marks));

    /// <summary>
    /// Returns the form of a word that follows this number, without the number. There are three: for 1, for 2 to 4, and for all others. 22
    /// counts as 2, but 12 does not.
    /// </summary>
    /// <param name="term">The word's term without its ending: "_1", "_2_4" or "_5".</param>
    public static string GetPluralForm(long number, string term) =>
        Texts.Get(term + (number == 1 ? "_1" : number % 10 is >= 2 and <= 4 && number / 10 % 10 != 1 ? "_2_4" : "_5"))!;
}
