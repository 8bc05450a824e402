using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;

namespace Client;

/// <summary>What players show of themselves to others: name, picture and level.</summary>
public sealed partial class AppNetwork
{
    /// <summary>The level of somebody of whom the server has not told yet.</summary>
    const int Unknown = -1;

    readonly Dictionary<string, PublicProfileDto> profiles = [];
    int day;

    /// <summary>Who plays on this device.</summary>
    public AuthSignupResponseDto? userData { get; internal set; }

    public bool IsMe(string id) => userData?.getId() == id;

    /// <summary>Answers at once. In local play a player's packaged zoo tells who he is.</summary>
    public PublicProfileDto GetFriendPublicProfileCachedOrTemp(string id)
    {
        if (IsMe(id)) return Profile(id, AppModel.mainPlayerState);
        // Friends in packaged zoos want something new each day.
        if (day != (day = SessionTools.getDayTimestamp()) && !isSession) profiles.Clear();
        if (profiles.TryGetValue(id, out var known)) return known;
        return profiles[id] = isSession
            ? new PublicProfileDto().setId(id).setNick("LOADING").setLevel(Unknown) : Profile(id, PackagedZoo.Load(id));
    }

    public List<PublicProfileDto> GetFriendsPublicProfilesCachedOrTemp(IEnumerable<string> ids) =>
        [.. ids.Distinct().Select(GetFriendPublicProfileCachedOrTemp)];

    /// <summary>Answers at once when all are known, else when the server has told of them.</summary>
    public void GetFriendsPublicProfiles(IReadOnlyList<string> ids, Action<List<PublicProfileDto>> finished)
    {
        var found = GetFriendsPublicProfilesCachedOrTemp(ids);
        if (found.TrueForAll(profile => profile.getLevel() != Unknown))
        {
            finished(found);
            return;
        }
        Ask<PublicProfileGetProfilesResponseDto>(new PublicProfileGetProfilesRequestDto().setIds([.. ids.Distinct()]), answer =>
        {
            foreach (var profile in answer.getData()) profiles[profile.getId()] = profile;
            finished(GetFriendsPublicProfilesCachedOrTemp(ids));
        });
    }

    /// <summary>The player has filled a box of the zoo that he visits.</summary>
    public void UpdateFriendPublicProfile(string id, AllPlayerState state)
    {
        GetFriendPublicProfileCachedOrTemp(id).setRequestingHelpList(new RescueCenter(AppModel.GameData, state).getHelpRequestList());
        if (!isSession) PackagedZoo.Helped(id);
    }

    static PublicProfileDto Profile(string id, AllPlayerState state)
    {
        var zoo = state.getPublicState();
        return new PublicProfileDto().setAccessible(true).setId(id)
            .setNick(zoo.getPlayerProfile().getZooName()).setAvatar(zoo.getPlayerProfile().getPlayerAvatar())
            .setLevel(zoo.getPlayerLevelExp().getCurrentLevel()).setCurrentMilestone(zoo.getPlayerMilestone().getCurrentMilestone())
            .setRequestingHelpList(new RescueCenter(AppModel.GameData, state).getHelpRequestList());
    }
}
