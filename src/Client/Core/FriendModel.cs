using com.bcv.sdk.dto.generated;

namespace Client.Core;

/// <summary>Another player, as his card shows him.</summary>
/// <param name="id">The full id of the player.</param>
/// <param name="type">Why he is shown, which also decides which buttons his card has.</param>
/// <param name="level">−1 until the server has sent the player's profile.</param>
/// <param name="currentMilestone">The number of the milestone that the player has reached.</param>
/// <param name="notification">True when he waits for help.</param>
/// <param name="avatar">The name of the player's picture.</param>
public sealed record FriendModel(
    string id, FriendModel.Type type, int level, int currentMilestone, bool notification, string nickname, string avatar)
{
    /// <summary>Why this player is shown.</summary>
    public enum Type { None, RequestOutbound, Main, RequestInbound, Notification, FindFriend, RecentHelp, Last }

    public FriendModel(PublicProfileDto profile, Type type) : this(profile.getId(), type, profile.getLevel(), profile.getCurrentMilestone(),
        profile.getRequestingHelpList().Count > 0, profile.getNick(), profile.getAvatar())
    { }

    /// <summary>The short code by which friends find this player.</summary>
    public string shortId => GetShortId(id);

    /// <summary>
    /// Returns the short code by which friends find a player: the start of the full id. Its first digit says how many characters follow.
    /// </summary>
    public static string GetShortId(string id) => id[..Math.Clamp(id.FirstOrDefault() - '0' + 1, 0, id.Length)];
}
