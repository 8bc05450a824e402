namespace Client.Tests.Net;

/// <summary>Content that the game creates itself instead of requesting it from a server.</summary>
public class LocalContentTests : ClientTest
{
    readonly List<string> answered = [];

    protected override string StartingZoo => "1D";

    [Fact]
    public void Content_requests_are_answered_after_a_short_delay()
    {
        // Open tasks would not be created again.
        var workshop = AppModel.mainPlayerState.getPrivateState().getZooMerge();
        workshop.getCurrentTasks().Clear();
        workshop.getNextTasks().Clear();
        var (net, producerId) = (AppNetwork.Session(), AppModel.GameData.getZooMerge().getMergeProducers()[0].getId());
        net.OrderCenterSendOrder(0, _ => answered.Add("orders"));
        net.OrderCenterRemoveOrder(0, order => answered.Add($"an order with {order.getRequiredItems().Count > 0}"));
        net.RescueCenterBuyHelicopter(flight => answered.Add($"a flight {flight != null}"));
        net.RescueCenterGetRewards(0, (cards, _) => answered.Add($"cards {cards.Count > 0}"));
        net.AnimatorAcceptLocalDeal(reward => answered.Add($"nothing for no deal {reward == null}"));
        net.AnimatorAcceptVisitorDeal(reward => answered.Add($"nothing for no deal {reward == null}"));
        net.AnimatorGetNewLocalDeal(_ => answered.Add("a deal, or none"));
        net.GetMarketplaceIndexesList(indexes => answered.Add($"places {indexes.Count}"));
        net.GetMergeItemsList(producerId, pieces => answered.Add($"pieces of {pieces.getId() == producerId}"));
        net.GetMergeTasks(tasks => answered.Add($"tasks {tasks.Count > 0}"));
        net.GetNextMergeTasks(tasks => answered.Add($"tasks {tasks.Count > 0}"));
        net.RefreshStore(_ => answered.Add("stock"));
        net.SpeedupRefreshStore(_ => answered.Add("stock"));
        net.RefreshMarketplaceItems(offers => answered.Add($"offers {offers.Count > 0}"));
        net.SpeedupRefreshMarketplaceItems(offers => answered.Add($"offers {offers.Count > 0}"));
        Wait(0.08);
        Assert.Empty(answered);
        Wait(0.05);
        Assert.Equal(13, answered.Count);
        Wait(0.4);
        Assert.Equal(15, answered.Count);
        Assert.DoesNotContain(answered, answer => answer.Contains("False"));
    }

    [Fact]
    public void A_missing_variant_is_replaced_by_the_first_and_logged()
    {
        AppModel.InitServerData(AppModel.ServerData, 99);
        AppNetwork.Session().OrderCenterRemoveOrder(0, _ => answered.Add("an order"));
        Wait(0.2);
        Assert.Single(answered);
        Assert.Equal("[AppNetwork]: Please choose actual algorithm variant, now will be used first!", Assert.Single(Errors));
        Errors.Clear();
    }

    /// <summary>A server knows the neighbor by another id, and the game keeps it when the session ends.</summary>
    [Fact]
    public void The_neighbor_has_the_same_zoo_after_a_session()
    {
        Assert.Equal(GetZooName("1A"), GetZooName("1A5f07"));
        Assert.NotEqual(GetZooName("1A"), GetZooName("4ABCD"));

        static string GetZooName(string id) => PackagedZoo.Load(id).getPublicState().getPlayerProfile().getZooName();
    }
}
