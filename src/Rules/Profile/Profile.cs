using System.Text.RegularExpressions;
using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>The zoo name and the avatar, which other players see.</summary>
public class Profile : SessionHandler
{
    /// <summary>
    /// The characters that a zoo name may contain: Latin letters, digits, spaces and some signs. In it, <c>;-_</c> is a range, which also
    /// allows &lt; = &gt; [ \ ]. Hyphens are not allowed.
    /// </summary>
    public const string NAME_MATCH_PATTERN = "^[a-zA-Z0-9$@$!%*?&()#^:;-_. +]*$";

    /// <summary>The shortest zoo name, in characters.</summary>
    public const int MIN_LENGTH = 3;

    /// <summary>The longest zoo name, in characters.</summary>
    public const int MAX_LENGTH = 14;

    public Profile(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    /// <summary>The zoo name and the avatar in the save.</summary>
    PlayerProfilePlayerState ProfileState => state.getPublicState().getPlayerProfile();

    /// <summary>Chooses an avatar. Refused when the player's level is too low for it.</summary>
    /// <param name="avatar">The avatar's id in the game data.</param>
    public SessionHandlerResult setAvatar(string avatar)
    {
        if (data.getProfile().getOneOfAvatars(avatar) is not { } avatarData)
            return Refused(WRONG_GAMEDATA, "such object type not exists");
        if (state.getPublicState().getPlayerLevelExp().getCurrentLevel() < avatarData.getRequiredLevel())
            return Refused(LOW_EXP, "This action require higher level to execute");

        ProfileState.setPlayerAvatar(avatar);
        return Done;
    }

    /// <summary>
    /// Changes the zoo name. Refused when it is too short or too long, or contains other characters than <see cref="NAME_MATCH_PATTERN"/>
    /// allows.
    /// </summary>
    public SessionHandlerResult setZooName(string name)
    {
        if (name is not { Length: >= MIN_LENGTH })
            return Refused(ZOO_NAME_TOO_SHORT, "Zoo name is too short");
        if (name.Length > MAX_LENGTH)
            return Refused(ZOO_NAME_TOO_LONG, "Zoo name is too long");
        if (!Regex.IsMatch(name, NAME_MATCH_PATTERN))
            return Refused(ZOO_NAME_BAD_SYMBOLS, "Zoo name can not contain bad symbols");

        ProfileState.setZooName(name);
        return Done;
    }
}
