namespace Rules.Tests;

public class SocialTests
{
    readonly TestZoo zoo = new();

    PrivateStatePlayerState PrivateState => zoo.State.getPrivateState();
    Social Rules => new(zoo.Data, zoo.State);

    [Theory, InlineData(98, 1, false), InlineData(99, 1, true), InlineData(100, 0, true)]
    public void The_number_of_friends_is_limited(int listed, int unaccounted, bool isMax)
    {
        PrivateState.setFriendsList([.. Enumerable.Range(0, listed).Select(i => new FriendInfoPlayerState().setId($"{i}"))]);
        var rules = Rules;
        rules.addUnaccountedFriendsCount(unaccounted);
        Assert.Equal(isMax, rules.isMaxFriends());
    }

    [Theory, InlineData(4, false), InlineData(5, true)]
    public void The_number_of_open_requests_is_limited(int sent, bool isMax)
    {
        zoo.Data.setMaxFriendsRequests(5);
        PrivateState.setFriendsRequestsOut([.. Enumerable.Range(0, sent).Select(_ => new FriendRequestPlayerState())]);
        Assert.Equal(isMax, Rules.isMaxOutboundRequests());
    }

    [Theory, InlineData(3_600_000, false), InlineData(3_600_001, true)]
    public void Suggestions_are_outdated_after_an_hour(long later, bool outdated)
    {
        List<string> suggestions = ["1a"];
        var rules = Rules;
        rules.setFriendsSuggestions(suggestions, ["1b"]);
        suggestions.Clear();
        rules.setCurrentTimestamp(TestZoo.Now + later);
        Assert.Equal(outdated, rules.suggestionsOutdated());
        Assert.Equal(["1a"], PrivateState.getFriendsSuggestions().getCurrent());
    }

    [Fact]
    public void Friend_lists_stay_equal_when_sent_to_the_server_and_back()
    {
        PrivateState.addElementToFriendsList(new FriendInfoPlayerState().setId("1a").setAdded(11));
        PrivateState.addElementToFriendsRequests(new FriendRequestPlayerState().setId("1b").setCreated(12));
        PrivateState.addElementToFriendsRequestsOut(new FriendRequestPlayerState().setId("1c").setCreated(13));
        var before = Records.JsonUtils.SerializeJson(zoo.State);

        var (friends, received, sent) = (Rules.getFriendsDto(), Rules.getFriendsRequestDto(true), Rules.getFriendsRequestDto(false));
        Assert.Equal((0, 11, 12, 0),
            (friends[0].getCreated(), friends[0].getApproved(), received[0].getCreated(), received[0].getApproved()));
        Rules.correctFriendsList([], [], []);
        Assert.Empty(PrivateState.getFriendsList());
        Rules.correctFriendsList(friends, received, sent);
        Assert.Equal(before, Records.JsonUtils.SerializeJson(zoo.State));
    }
}
