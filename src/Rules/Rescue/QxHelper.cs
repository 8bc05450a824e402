using System.Globalization;

namespace com.bcv.sdk.helpers;

/// <summary>The keys under which a helicopter's request for help is filed, as in "UID_{42}_heli_request".</summary>
public static class QxHelper
{
    const string Opening = "UID_{", Closing = "}_heli_request";

    public static string getHeliRequestKey(int uid) => $"{Opening}{uid}{Closing}";

    /// <summary>−1 for a text that is no such key.</summary>
    public static int getHeliRequestUID(string key)
    {
        var (start, end) = (key.IndexOf(Opening, StringComparison.Ordinal), key.IndexOf(Closing, StringComparison.Ordinal));
        return start < 0 || end < 0 ? -1 : int.Parse(key[(start + Opening.Length)..end], CultureInfo.InvariantCulture);
    }

    public static string readableHelpRequest(IEnumerable<string> keys) => string.Concat(keys.Select(key => $"[{getHeliRequestUID(key)}]"));
}
