using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The languages of the operating system, as "de" or "en", the preferred one first.</summary>
/// <remarks>.NET cannot tell them, because the program is published without cultures.</remarks>
public static class SystemLanguages
{
    /// <summary>Asks Windows for names such as "de-AT", not for numbers.</summary>
    const uint LanguageNames = 8;

    /// <summary>The encoding in which a Mac returns its texts.</summary>
    const uint Utf8 = 0x08000100;

    const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    /// <summary>The codes, asked anew each time. Empty where the system does not tell them.</summary>
    public static IReadOnlyList<string> Codes => ToCodes(OperatingSystem.IsWindows() ? GetWindowsNames()
        : OperatingSystem.IsMacOS() ? GetMacNames() : GetUnixNames(Environment.GetEnvironmentVariable));

    /// <summary>Shortens names such as "de_AT.UTF-8" and "pt-BR" to their language codes.</summary>
    internal static IReadOnlyList<string> ToCodes(IEnumerable<string> names) =>
        [.. names.Select(name => name.Split('_', '-', '.', '@')[0].ToLowerInvariant()).Where(code => code.Length is 2 or 3).Distinct()];

    /// <summary>
    /// The languages in the environment variables of a Unix system, as "de_AT.UTF-8" or "de". The list in LANGUAGE counts only where a
    /// locale is set.
    /// </summary>
    internal static IEnumerable<string> GetUnixNames(Func<string, string?> getVariable)
    {
        var locale = ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(getVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value));
        return locale == null || locale.Split('.')[0] is "C" or "POSIX" ? [] : [.. (getVariable("LANGUAGE") ?? "").Split(':'), locale];
    }

    static string[] GetWindowsNames()
    {
        uint length = 0;
        if (!GetUserPreferredUILanguages(LanguageNames, out _, null, ref length)) return [];
        var names = new char[length];
        return GetUserPreferredUILanguages(LanguageNames, out _, names, ref length) ? new string(names).Split('\0') : [];
    }

    static IEnumerable<string> GetMacNames()
    {
        var languages = CFLocaleCopyPreferredLanguages();
        var name = new byte[64];
        for (nint i = 0; i < CFArrayGetCount(languages); i++)
            if (CFStringGetCString(CFArrayGetValueAtIndex(languages, i), name, name.Length, Utf8))
                yield return System.Text.Encoding.UTF8.GetString(name, 0, Array.IndexOf(name, (byte)0));
        CFRelease(languages);
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    static extern bool GetUserPreferredUILanguages(uint flags, out uint count, [Out] char[]? names, ref uint length);

    [DllImport(CoreFoundation)]
    static extern nint CFLocaleCopyPreferredLanguages();

    [DllImport(CoreFoundation)]
    static extern nint CFArrayGetCount(nint array);

    [DllImport(CoreFoundation)]
    static extern nint CFArrayGetValueAtIndex(nint array, nint index);

    [DllImport(CoreFoundation)]
    [return: MarshalAs(UnmanagedType.I1)]
    static extern bool CFStringGetCString(nint text, byte[] buffer, nint size, uint encoding);

    [DllImport(CoreFoundation)]
    static extern void CFRelease(nint reference);
}
