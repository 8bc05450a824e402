namespace Rules.Tests;

public class SocialTests
{
    readonly Zoo zoo = new();

    PrivateStatePlayerState Own => zoo.State.getPrivateState();
    Social Rules => new(zoo.Data, zoo.State);

    [Theory, InlineData(98, 1, false), InlineData(99, 1, true), InlineData(100, 0, true)]
    public void Friends_are_limited(int listed, int onTheirWay, bool most)
    {
        Own.setFriendsList([.. Enumerable.Range(0, listed).Select(i => new FriendInfoPlayerState().setId($"{i}"))]);
        var rules = Rules;
        rules.addUnaccountedFriendsCount(onTheirWay);
        Assert.Equal(most, rules.isMaxFriends());
    }

    [Theory, InlineData(4, false), InlineData(5, true)]
    public void Open_requests_are_limited(int sent, bool most)
    {
        zoo.Data.setMaxFriendsRequests(5);
        Own.setFriendsRequestsOut([.. Enumerable.Range(0, sent).Select(_ => new FriendRequestPlayerState())]);
        Assert.Equal(most, Rules.isMaxOutboundRequests());
    }

    [Theory, InlineData(3_600_000, false), InlineData(3_600_001, true)]
    public void Suggestions_stay_fresh_for_an_hour(long later, bool outdated)
    {
        List<string> near = ["1a"];
        var rules = Rules;
        rules.setFriendsSuggestions(near, ["1b"]);
        near.Clear();
        rules.setCurrentTimestamp(Zoo.Now + later);
        Assert.Equal(outdated, rules.suggestionsOutdated());
        Assert.Equal(["1a"], Own.getFriendsSuggestions().getCurrent());
    }

    [Fact]
    public void Lists_survive_the_way_to_the_server_and_back()
    {
        Own.addElementToFriendsList(new FriendInfoPlayerState().setId("1a").setAdded(11));
        Own.addElementToFriendsRequests(new FriendRequestPlayerState().setId("1b").setCreated(12));
        Own.addElementToFriendsRequestsOut(new FriendRequestPlayerState().setId("1c").setCreated(13));
        var before = Records.JsonUtils.SerializeJson(zoo.State);

        var (friends, received, sent) = (Rules.getFriendsDto(), Rules.getFriendsRequestDto(true), Rules.getFriendsRequestDto(false));
        Assert.Equal((0, 11, 12, 0),
            (friends[0].getCreated(), friends[0].getApproved(), received[0].getCreated(), received[0].getApproved()));
        Rules.correctFriendsList([], [], []);
        Assert.Empty(Own.getFriendsList());
        Rules.correctFriendsList(friends, received, sent);
        Assert.Equal(before, Records.JsonUtils.SerializeJson(zoo.State));
    }
}
