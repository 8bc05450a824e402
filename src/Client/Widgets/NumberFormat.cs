using System.Globalization;

namespace Client.Widgets;

/// <summary>Numbers as players read them: each language has its own marks, and its own words beside them.</summary>
static class NumberFormat
{
    static (string Sample, NumberFormatInfo Marks) cachedMarks = ("", NumberFormatInfo.InvariantInfo);

    /// <summary>A language shows its marks by writing 12345.6.</summary>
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

    /// <summary>With a mark between thousands.</summary>
    public static string Grouped(int number) => number.ToString("N", Marks);

    /// <summary>What costs nothing says so.</summary>
    public static string Price(int amount) => amount == 0 ? Texts.Get("Free")! : Grouped(amount);

    /// <param name="fraction">1 is all of it.</param>
    public static string Percent(double fraction) =>
        string.Format(Texts.Get("Format/Percent")!, Math.Round(fraction * 100, 2).ToString(Marks));

    public static string Dollars(int cents) => string.Format(Texts.Get("Format/Dollars")!, (cents / 100m).ToString("0.00", Marks));

    /// <summary>The form that a word has beside a number: 1, 2 to 4, or more. 22 is like 2, but 12 is not.</summary>
    public static string GetPluralForm(long number, string term) =>
        Texts.Get(term + (number == 1 ? "_1" : number % 10 is >= 2 and <= 4 && number / 10 % 10 != 1 ? "_2_4" : "_5"))!;
}
