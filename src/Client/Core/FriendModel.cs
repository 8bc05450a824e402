using com.bcv.sdk.dto.generated;

namespace Client.Core;

/// <summary>Another player, as his card shows him.</summary>
/// <param name="notification">True when he waits for help.</param>
public sealed record FriendModel(
    string id, FriendModel.Type type, int level, int currentMilestone, bool notification, string nickname, string avatar)
{
    /// <summary>Why this player is shown.</summary>
    public enum Type { None, RequestOutbound, Main, RequestInbound, Notification, FindFriend, RecentHelp, Last }

    public FriendModel(PublicProfileDto profile, Type type) : this(profile.getId(), type, profile.getLevel(), profile.getCurrentMilestone(),
        profile.getRequestingHelpList().Count > 0, profile.getNick(), profile.getAvatar())
    { }

    public string shortId => GetShortId(id);

    /// <summary>The short code by which friends find a player. Its first digit says how many characters follow.</summary>
    public static string GetShortId(string id) => id[..Math.Clamp(id.FirstOrDefault() - '0' + 1, 0, id.Length)];
}
