using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The languages in which the operating system speaks to its user, as "de" or "en", the dearest first.</summary>
/// <remarks>.NET cannot tell, because the program brings no cultures along.</remarks>
public static class SystemLanguages
{
    const uint ByName = 8, Utf8 = 0x08000100;
    const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    public static IReadOnlyList<string> Codes => Read(OperatingSystem.IsWindows() ? Windows()
        : OperatingSystem.IsMacOS() ? Mac() : Unix(Environment.GetEnvironmentVariable));

    /// <param name="names">Such as "de_AT.UTF-8" and "pt-BR".</param>
    internal static IReadOnlyList<string> Read(IEnumerable<string> names) =>
        [.. names.Select(name => name.Split('_', '-', '.', '@')[0].ToLowerInvariant()).Where(code => code.Length is 2 or 3).Distinct()];

    /// <summary>The list of languages counts only where one is set at all.</summary>
    internal static IEnumerable<string> Unix(Func<string, string?> variable)
    {
        var chosen = ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(variable).FirstOrDefault(value => !string.IsNullOrEmpty(value));
        return chosen == null || chosen.Split('.')[0] is "C" or "POSIX" ? [] : [.. (variable("LANGUAGE") ?? "").Split(':'), chosen];
    }

    static string[] Windows()
    {
        uint length = 0;
        if (!GetUserPreferredUILanguages(ByName, out _, null, ref length)) return [];
        var names = new char[length];
        return GetUserPreferredUILanguages(ByName, out _, names, ref length) ? new string(names).Split('\0') : [];
    }

    static IEnumerable<string> Mac()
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

    [DllImport(Foundation)]
    static extern nint CFLocaleCopyPreferredLanguages();

    [DllImport(Foundation)]
    static extern nint CFArrayGetCount(nint array);

    [DllImport(Foundation)]
    static extern nint CFArrayGetValueAtIndex(nint array, nint index);

    [DllImport(Foundation)]
    [return: MarshalAs(UnmanagedType.I1)]
    static extern bool CFStringGetCString(nint text, byte[] buffer, nint size, uint encoding);

    [DllImport(Foundation)]
    static extern void CFRelease(nint thing);
}
