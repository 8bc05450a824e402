using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;

namespace Client.Tests.Net;

public class ProfileTests : ClientTest
{
    [Fact]
    public void In_local_play_profiles_come_from_packaged_zoos()
    {
        AppModel.mainPlayerState.getPublicState().getPlayerProfile().setZooName("Mine");
        List<PublicProfileDto> profiles = [];
        AppNetwork.I.GetFriendsPublicProfiles(["1C", AppModel.User!.getId(), "1C", "../gameData"], received => profiles = received);
        Assert.Equal([("Happy Acres", 12), ("Mine", 4), ("Sunny Meadow", 16)],
            profiles.Select(profile => (profile.getNick(), profile.getLevel())));

        Texts.Language = "German";
        Assert.Equal("Hof Sorgenfrei", AppNetwork.I.GetFriendPublicProfileCachedOrTemp("1C").getNick());
    }

    [Fact]
    public void Unknown_profiles_are_requested_from_the_server_once()
    {
        var requestCount = 0;
        AppNetwork.I.BeginSession((_, onAnswer, _) =>
        {
            requestCount++;
            onAnswer!(new PublicProfileGetProfilesResponseDto().setData(
                [new PublicProfileDto().setId("3NEW").setNick("Anna").setLevel(9)]));
        }, startTime: 0);
        Assert.Equal("LOADING", AppNetwork.I.GetFriendPublicProfileCachedOrTemp("3NEW").getNick());
        for (var i = 0; i < 2; i++)
            AppNetwork.I.GetFriendsPublicProfiles(["3NEW"], profiles => Assert.Equal("Anna", Assert.Single(profiles).getNick()));
        Assert.Equal(1, requestCount);

        // After the session, temporary profiles are replaced by those of packaged zoos.
        Assert.Equal(["Anna", "LOADING"], Nicks());
        AppNetwork.I.EndSession();
        Assert.Equal(["Anna", "Sunny Meadow"], Nicks());

        static IEnumerable<string> Nicks() =>
            AppNetwork.I.GetFriendsPublicProfilesCachedOrTemp(["3NEW", "3LATE"]).Select(profile => profile.getNick());
    }
}
