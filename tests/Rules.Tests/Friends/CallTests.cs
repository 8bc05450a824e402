using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using com.bcv.qx.shared_session.realtime;
using com.bcv.qx.shared_session.realtime.frontend;
using com.bcv.qx.shared_session.rpc.friends;
using com.bcv.qx.shared_session.rpc.rescue;
using com.bcv.sdk.core.rpc;
using static com.bcv.qx.shared_session.realtime.RpcErrors;

namespace Rules.Tests;

public class CallTests
{
    readonly TestZoo anna = new(), ben = new();

    public CallTests()
    {
        foreach (var zoo in new[] { anna, ben })
            zoo.Data.setMaxFriendsRequests(2);
    }

    /// <summary>The user of a zoo, as calls need it. In all tests Anna has the id "2anna" and Ben has "2ben".</summary>
    static QxUserInfo CreateUserInfo(TestZoo zoo, string id)
    {
        var info = new QxUserInfo();
        info.setId(id);
        info.setState(zoo.State);
        info.setData(zoo.Data);
        return info;
    }

    /// <summary>The friends, the received requests and the sent requests of a player, separated by "|".</summary>
    static string DescribeLists(TestZoo zoo)
    {
        var privateState = zoo.State.getPrivateState();
        return $"{string.Join(' ', privateState.getFriendsList().Select(f => f.getId()))}"
            + $"|{string.Join(' ', privateState.getFriendsRequests().Select(f => f.getId()))}|"
            + string.Join(' ', privateState.getFriendsRequestsOut().Select(f => f.getId()));
    }

    /// <summary>Converts a call to JSON and back, as on its way to another player.</summary>
    static RpcInterface SendAsJson(RpcInterface call) =>
        JsonSerializer.Deserialize(JsonSerializer.Serialize(new RpcsPlaceholder { actions = [call] }, RpcJson.Default.RpcsPlaceholder),
            RpcJson.Default.RpcsPlaceholder)!.actions.Single();

    /// <summary>Checks a call for the owner of a zoo, and applies it if it is allowed.</summary>
    static SessionHandlerResult Receive(TestZoo owner, string ownId, RpcInterface call)
    {
        var interactor = new QxPlayerStateInteractor();
        interactor.initialize(call.getActions(), CreateUserInfo(owner, ownId), call.getPerformerId(), call.getOwnerId());
        var result = interactor.validate();
        if (result.getState())
            interactor.apply();
        return result;
    }

    /// <summary>
    /// Sends a call from one player to the other as JSON and applies it. Then applies the performer's side of the call. The test fails if
    /// anything is refused.
    /// </summary>
    /// <param name="byAnna">True if Anna performs the call and Ben receives it, false for the opposite.</param>
    void Call<T>(bool byAnna, Func<QxUserInfo, FriendCall<T>> make) where T : RpcFrontendActionsPlaceholder, new()
    {
        var (performer, id, owner, ownerId) = byAnna ? (anna, "2anna", ben, "2ben") : (ben, "2ben", anna, "2anna");
        var call = SendAsJson(make(CreateUserInfo(performer, id)).setUserId(ownerId));
        Assert.True(call.isGenuine(ownerId));
        owner.AssertSucceeds(Receive(owner, ownerId, call));

        var performerInteractor = new QxPlayerStateInteractor();
        performerInteractor.initialize(call.getFrontend()!.getActions(ownerId, id), CreateUserInfo(performer, id), id, ownerId);
        performer.AssertSucceeds(performerInteractor.validate());
        performerInteractor.apply();
    }

    [Fact]
    public void Both_players_have_matching_lists_at_every_step_of_a_friendship()
    {
        void AssertLists(string ofAnna, string ofBen) => Assert.Equal((ofAnna, ofBen), (DescribeLists(anna), DescribeLists(ben)));

        Call(byAnna: true, p => new RequestFriendshipRpc(p));
        AssertLists("||2ben", "|2anna|");
        Call(byAnna: false, p => new ConfirmFriendshipRpc(p));
        AssertLists("2ben||", "2anna||");
        Assert.Equal(TestZoo.Now, anna.State.getPrivateState().getFriendsList()[0].getAdded());
        Call(byAnna: true, p => new RemoveFriendshipRpc(p));
        AssertLists("||", "||");
        Call(byAnna: true, p => new RequestFriendshipRpc(p));
        Call(byAnna: false, p => new RejectFriendshipRpc(p));
        AssertLists("||", "||");
        Call(byAnna: false, p => new RequestFriendshipRpc(p));
        Call(byAnna: false, p => new CancelFriendshipRequestRpc(p));
        AssertLists("||", "||");
    }

    public static TheoryData<string, Action<PrivateStatePlayerState>, RpcInterface, int, string> Refusals
    {
        get
        {
            var performer = new QxUserInfo();
            performer.setId("2ben");
            var request = new RequestFriendshipRpc(performer).setUserId("2anna");
            return new()
            {
                { "request to a friend", s => s.addElementToFriendsList(new FriendInfoPlayerState().setId("2ben")), request,
                    PRECONDITIONS_NOT_MET, "user contain such friend" },
                { "second request", s => s.addElementToFriendsRequests(new FriendRequestPlayerState().setId("2ben")), request,
                    PRECONDITIONS_NOT_MET, "inbound friend request found" },
                { "request to a player who has sent one",
                    s => s.addElementToFriendsRequestsOut(new FriendRequestPlayerState().setId("2ben")), request,
                    PRECONDITIONS_NOT_MET, "Outbound friend request found" },
                { "accepting without a request", s => { }, new ConfirmFriendshipRpc(performer).setUserId("2anna"), PRECONDITIONS_NOT_MET,
                    "No oubtbound friend request from `2ben` was found to accept it" },
                { "rejecting without a request", s => { }, new RejectFriendshipRpc(performer).setUserId("2anna"), PRECONDITIONS_NOT_MET,
                    "No such friendship outbound request to remove" },
                { "ending a friendship that does not exist", s => { },
                    new RemoveFriendshipRpc(performer).setUserId("2anna"), PRECONDITIONS_NOT_MET,
                    "You're trying to remove a friend but such user is not in the list of friends" },
                { "canceling a request that does not exist", s => { },
                    new CancelFriendshipRequestRpc(performer).setUserId("2anna"), PRECONDITIONS_NOT_MET,
                    "No such friendship request to remove" },
                { "request to oneself", s => { }, new RequestFriendshipRpc(performer).setUserId("2ben"), SELF_EXECUTING,
                    "Trying to send rpc to self" },
            };
        }
    }

    [Theory, MemberData(nameof(Refusals), DisableDiscoveryEnumeration = true)]
    public void Refuses(string _, Action<PrivateStatePlayerState> arrange, RpcInterface call, int code, string message)
    {
        arrange(anna.State.getPrivateState());
        anna.AssertRefuses(z => Receive(z, "2anna", call), code, message);
    }

    [Fact]
    public void The_number_of_sent_requests_is_limited()
    {
        anna.State.getPrivateState()
            .setFriendsRequestsOut([.. new[] { "1a", "1b" }.Select(id => new FriendRequestPlayerState().setId(id))]);
        var interactor = new QxPlayerStateInteractor();
        interactor.initialize(new RequestFriendshipRpcFrontend().getActions("2ben", "2anna"),
            CreateUserInfo(anna, "2anna"), "2anna", "2ben");
        anna.AssertRefuses(_ => interactor.validate(), SENDING_MORE_REQUESTS_THAN_ALLOWED,
            "You can't sent more than 2 outbound requests. Cancel some requests before");
    }

    public static TheoryData<string, Action<Rpc>> Forgeries => new()
    {
        { "addressed to another player", c => c.setOwner("2carl") },
        { "in another player's name", c => c.setPerformerId("2carl") },
        { "adds another player's request", c => c.actions[^1] = new AddFriendRequestAction().setUserId("2carl") },
        { "also takes items", c => c.actions.Add(new RemoveItemFromBarnAction().setItem("wheat").setQty(5)) },
        { "without its checks", c => c.actions.RemoveRange(0, 3) },
        { "without a performer", c => c.setPerformerId("") },
        { "with an empty action", c => c.actions[0] = null! },
    };

    [Theory, MemberData(nameof(Forgeries))]
    public void A_forged_call_is_recognized(string _, Action<Rpc> forge)
    {
        var call = (RequestFriendshipRpc)new RequestFriendshipRpc(CreateUserInfo(ben, "2ben")).setUserId("2anna");
        Assert.True(call.isGenuine("2anna"));
        forge(call);
        Assert.False(call.isGenuine("2anna"));
    }

    [Fact]
    public void JSON_can_name_all_calls_and_actions_and_nothing_else()
    {
        foreach (var kind in new[] { typeof(RpcInterface), typeof(PlayerStateInteraction) })
        {
            var concrete = kind.Assembly.GetTypes().Where(t => t.IsAssignableTo(kind) && !t.IsAbstract && t != typeof(Rpc))
                .Select(t => t.FullName).Order();
            Assert.Equal(concrete, kind.GetCustomAttributes<JsonDerivedTypeAttribute>().Select(a => (string?)a.TypeDiscriminator).Order());
        }
    }

    [Theory]
    [InlineData("""{"_t":"System.Object"}""")]
    [InlineData("""{"_t":"com.bcv.qx.shared_session.rpc.friends.CallOfTomorrow","owner_id":"2anna"}""")]
    [InlineData("""{"owner_id":"2anna"}""")]
    [InlineData("""{"_t":"com.bcv.qx.shared_session.rpc.friends.RejectFriendshipRpc","actions":[{"_t":"System.Object"}]}""")]
    [InlineData("5")]
    [InlineData("null")]
    public void An_unknown_call_is_left_out_and_the_others_remain(string unknown)
    {
        var known = $$"""{"_t":"{{typeof(ConfirmFriendshipRpc).FullName}}"}""";
        var push = JsonSerializer.Deserialize($$"""{"actions":[{{known}},{{unknown}},{{known}}],"count":3}""",
            RpcJson.Default.RpcsPlaceholder)!;
        Assert.Equal([typeof(ConfirmFriendshipRpc), typeof(ConfirmFriendshipRpc)], push.actions.Select(call => call.GetType()));
    }

    [Theory, InlineData("\"5fd\"", "5fd"), InlineData("12", "12"), InlineData("null", null)]
    public void The_id_of_a_call_can_be_a_text_or_a_number(string json, string? id)
    {
        var type = typeof(ConfirmFriendshipRpc).FullName;
        var text = $$"""{"actions":[{"_id":{{json}},"_t":"{{type}}","owner_id":"2anna","executing_type":3}],"count":1}""";
        var call = (Rpc)JsonSerializer.Deserialize(text, RpcJson.Default.RpcsPlaceholder)!.actions.Single();
        Assert.Equal((id, 3), (call.getId(), call.executing_type));
        Assert.IsType<ConfirmFriendRpcFrontend>(call.getFrontend());
    }

    [Theory]
    [InlineData(7, 0, "wheat", null)]
    [InlineData(8, 0, "wheat", "No such heli found")]
    [InlineData(7, 2, "wheat", "No such box found")]
    [InlineData(7, -1, "wheat", "No such box found")]
    [InlineData(7, 1, "bread", "Box already filled, can't")]
    [InlineData(7, 0, "bread", "Item which is going to be put into box is not the same which is required")]
    public void A_friend_can_fill_an_open_box_with_the_requested_item(int helicopter, int box, string item, string? refusal)
    {
        var boxes = new List<RescueItemRequiredPlayerState>
        {
            new RescueItemRequiredPlayerState().setId("wheat"), new RescueItemRequiredPlayerState().setId("bread").setCompleteStatus(true)
        };
        anna.State.getPublicState().getRescueCenter()
            .setHelicopters([null, new RescueHelicopterPlayerState().setUniqueId(7).setRequireItems(boxes)]);
        anna.State.getPrivateState().setLastHelpers([.. Enumerable.Range(0, 20).Select(i => new UserHelpPlayerState().setId($"{i}"))]);
        var help = new HelpFulfillHelicopterRpc(CreateUserInfo(ben, "2ben")).setBox(helicopter, box, item);
        help.setOwner("2anna");

        Assert.True(SendAsJson(help).isGenuine("2anna"));
        anna.AssertSucceeds(Receive(anna, "2anna", SendAsJson(help)));

        var helpers = anna.State.getPrivateState().getLastHelpers();
        Assert.Equal((20, refusal == null ? "2ben" : "19"), (helpers.Count, helpers[^1].getId()));
        Assert.Equal((refusal == null, refusal == null ? "2ben" : ""), (boxes[0].getCompleteStatus(), boxes[0].getHelpedBy()));
        var action = (HelpPutItemIntoBoxAction)help.getActions()[0];
        action.initialize(CreateUserInfo(anna, "2anna"), "2ben", "2anna");
        Assert.Equal(refusal ?? "Box already filled, can't", action.validateReal().getErrorMessage());
    }

    [Theory, InlineData(2, 0, ""), InlineData(3, NOT_ENOUGH_ITEMS_IN_BARN, "no item found to withdraw"),
        InlineData(0, NO_SUCH_ITEM_IN_BARN, "no item found to withdraw")]
    public void Items_can_only_be_removed_from_a_barn_that_has_them(int amount, int code, string message)
    {
        anna["wheat"] = 2;
        var action = new RemoveItemFromBarnAction().setItem(amount > 0 ? "wheat" : "milk").setQty(amount);
        action.initialize(CreateUserInfo(anna, "2anna"), "2ben", "2anna");
        Assert.Equal((code, message), (action.validate().getErrorCode(), action.validate().getErrorMessage()));
    }

    [Fact]
    public void All_requests_of_a_player_can_be_removed_at_once()
    {
        var privateState = anna.State.getPrivateState();
        privateState.setFriendsRequests([.. new[] { "2ben", "2carl", "2ben" }.Select(id => new FriendRequestPlayerState().setId(id))]);
        privateState.setFriendsRequestsOut([new FriendRequestPlayerState().setId("2ben")]);
        var action = new RemoveAllFriendRequestsAction().setUserId("2ben");
        action.initialize(CreateUserInfo(anna, "2anna"), "", "");
        action.perform();
        Assert.Equal("|2carl|", DescribeLists(anna));
    }

    [Fact]
    public void The_first_digit_of_an_id_is_the_length_of_its_short_form()
    {
        Assert.Equal("3abc", CreateUserInfo(anna, "3abcdef").getShortId());
        Assert.Equal("Unable to detect short id", Assert.Throws<ArgumentException>(() => new QxUserInfo().setId("0abc")).Message);
        Assert.Throws<FormatException>(() => new QxUserInfo().setId("abc"));
    }

    [Fact]
    public void The_start_time_of_a_session_is_set_once()
    {
        var info = new QxUserInfo();
        info.setStartTime(0);
        info.setStartTime(5);
        Assert.Throws<InvalidOperationException>(() => info.setStartTime(6));
    }
}
