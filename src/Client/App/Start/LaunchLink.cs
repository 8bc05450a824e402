using com.bcv.sdk.dto.generated;

namespace Client;

/// <summary>
/// A developer's link, "tallowmere://launch?id=…&amp;accesscode=…", says who plays on this device. Only a build with -p:LaunchLinks=true
/// follows it: a player's account is not for others to replace.
/// </summary>
static class LaunchLink
{
    internal const string Switch = "Tallowmere.LaunchLinks";

    public static void Follow(string link)
    {
        if (link == "") return;
        if (!AppContext.TryGetSwitch(Switch, out var on) || !on)
        {
            EngineLog.Write(LogKind.Warning, "This build follows no links.");
            return;
        }
        var (path, query) = link.Split('?', 2) is [var before, var after] ? (before, after) : (link, "");
        var options = new Dictionary<string, string>();
        foreach (var part in path.Contains("launch") ? query.Split('&') : [])
        {
            var pair = part.Split('=');
            if (pair.Length > 2)
                EngineLog.Write(LogKind.Error,
                    $"Launch params must contains key or kay+value params, {pair[0]}, contains {pair.Length} params");
            else options[pair[0].ToLowerInvariant()] = pair.ElementAtOrDefault(1) ?? "";
        }
        if (options.GetValueOrDefault("id") is { Length: > 0 } id && options.GetValueOrDefault("accesscode") is { Length: > 0 } code)
            LocalDataSaver.SaveUser(new AuthSignupResponseDto().setId(id).setAccessCode(code));
        else
            EngineLog.Write(LogKind.Warning, "The launch link does not say who plays. It takes \"tallowmere://launch?id=…&accesscode=…\".");
    }
}
