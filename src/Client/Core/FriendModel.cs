using com.bcv.sdk.dto.generated;

namespace Client.Core;

/// <summary>Another player, as shown on a card.</summary>
/// <param name="id">The full id of the player.</param>
/// <param name="type">The reason for showing the player, which also decides the buttons on the card.</param>
/// <param name="level">−1 until the server has sent the player's profile.</param>
/// <param name="currentMilestone">The number of the milestone that the player has reached.</param>
/// <param name="notification">True when the player waits for help.</param>
/// <param name="avatar">The name of the player's picture.</param>
public sealed record FriendModel(
    string id, FriendModel.Type type, int level, int currentMilestone, bool notification, string nickname, string avatar)
{
    /// <summary>The reason for showing a player. <c>Main</c> is a friend, <c>FindFriend</c> a suggestion.</summary>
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
