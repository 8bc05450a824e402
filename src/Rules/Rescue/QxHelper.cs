using System.Globalization;

namespace com.bcv.sdk.helpers;

/// <summary>Keys of requests for help with a helicopter, such as "UID_{42}_heli_request".</summary>
public static class QxHelper
{
    const string KeyPrefix = "UID_{";
    const string KeySuffix = "}_heli_request";

    /// <summary>The key that stands for a helicopter's request for help in public profiles.</summary>
    /// <param name="uid">The unique id of the helicopter, not of a player.</param>
    public static string getHeliRequestKey(int uid) => $"{KeyPrefix}{uid}{KeySuffix}";

    /// <summary>The helicopter's unique id in such a key; −1 when the text is no key. Throws if no number stands in the key.</summary>
    public static int getHeliRequestUID(string key)
    {
        var (start, end) = (key.IndexOf(KeyPrefix, StringComparison.Ordinal), key.IndexOf(KeySuffix, StringComparison.Ordinal));
        return start < 0 || end < 0 ? -1 : int.Parse(key[(start + KeyPrefix.Length)..end], CultureInfo.InvariantCulture);
    }

    /// <summary>The helicopters' ids from these keys, for people to read: "[42][43]".</summary>
    public static string readableHelpRequest(IEnumerable<string> keys) => string.Concat(keys.Select(key => $"[{getHeliRequestUID(key)}]"));
}
