using System.Globalization;

namespace Client;

/// <summary>Numbers as players read them.</summary>
static class Numbers
{
    static readonly NumberFormatInfo grouped = new() { NumberGroupSeparator = " ", NumberDecimalDigits = 0 };

    /// <summary>With a space between thousands.</summary>
    public static string Grouped(int number) => number.ToString("N", grouped);

    /// <summary>What costs nothing says so.</summary>
    public static string Price(int amount) => amount == 0 ? Texts.Get("Free")! : Grouped(amount);
}
