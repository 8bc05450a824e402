using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;

namespace Client;

/// <summary>What players show of themselves to others: name, picture and level.</summary>
public sealed partial class AppNetwork
{
    /// <summary>The level of somebody of whom the server has not told yet.</summary>
    const int Unknown = -1;

    readonly Dictionary<string, PublicProfileDto> profiles = [];

    /// <summary>Who plays on this device.</summary>
    public AuthSignupResponseDto? userData { get; internal set; }

    public bool IsMe(string id) => userData?.getId() == id;

    /// <summary>Answers at once. In local play a player's packaged zoo tells who he is.</summary>
    public PublicProfileDto GetFriendPublicProfileCachedOrTemp(string id)
    {
        if (profiles.TryGetValue(id, out var known)) return known;
        return profiles[id] = IsMe(id) ? Profile(id, AppModel.mainPlayerState)
            : isSession ? new PublicProfileDto().setId(id).setNick("LOADING").setLevel(Unknown)
            : Profile(id, LocalDataSaver.LoadLocalUserPlayerState(id));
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

    static PublicProfileDto Profile(string id, AllPlayerState state)
    {
        var (shown, level) = (state.getPublicState().getPlayerProfile(), state.getPublicState().getPlayerLevelExp());
        return new PublicProfileDto()
            .setAccessible(true).setId(id).setNick(shown.getZooName()).setAvatar(shown.getPlayerAvatar()).setLevel(level.getCurrentLevel());
    }
}
