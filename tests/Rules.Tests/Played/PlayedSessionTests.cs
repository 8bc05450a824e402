namespace Rules.Tests.Played;

public class PlayedSessionTests
{
    [Fact]
    public void Events_account_for_everything_gained_and_spent_in_the_first_days()
    {
        var player = new SimulatedPlayer();
        using var ledger = new EventLedger(player);
        using var reports = player.CreateReports();

        // The zoo gets an entrance, a habitat for lions, and fields.
        player.SetZooName("Lion Hill");
        player.BuildRoad(x: 0, from: 0, to: 11);
        player.Build("habitat_lion", -8, 9);
        foreach (var (x, y) in new[] { (-9, 5), (-8, 5), (-9, 4), (-8, 4) })
            player.Build("field", x, y);

        // The player bakes bread and sends the first orders.
        player.Build("bakery", 2, 8);
        player.CompleteQuests("bakery_end");
        for (var day = 0; day < 5; day++)
            player.GrowOnAllFields("wheat");
        player.GrowOnAllFields("corn");
        for (var loaf = 0; loaf < 4; loaf++)
            player.Produce("bread", at: "bakery");
        player.SetUpOrders();
        for (var slot = 0; slot < 3; slot++)
            player.SendOrder(slot);

        // A helicopter takes food away and returns with lion cards.
        player.CompleteRescueFlight("card_lion", 10);
        player.BuyAnimal("lion1");
        player.CompleteQuests("habitat_lion_end", "lion1");
        player.CollectLevelUpRewards();

        // The player gets hens. They need feed from the mill, and the lion needs care.
        player.Build("farm_chicken_1", 6, 3);
        player.Build("feedmill", 2, 3);
        player.CompleteQuests("feedmill_end");
        player.Produce("chicken_feed", at: "feedmill");
        player.FeedFarmAnimals();
        player.CareForAnimals();

        // On the merge board, two hens become a producer of eggs, and an egg completes the cook's task.
        player.SetUpMergeTutorial(requiredPiece: "eggs", level: 2, tokens: 10);
        player.Merge("chicken_5", from: 4, to: 2);
        player.Tap("chicken_6", producerIndex: 2, itemIndex: 4);
        player.Tap("chicken_6", producerIndex: 2, itemIndex: 3);
        player.Merge("eggs", from: 4, to: 3);
        player.CompleteMergeTutorial();

        // A new service building brings more visitors, and a plot of forest is cleared.
        player.BuyInAppStore("cash1");
        player.Buy("material_support_bricks", 1);
        player.Build("animal_food", 7, 8);
        player.ClearPlot("exp_row1_8");
        player.AcceptAndCancelDeals(coins: 60, "corn", 3);
        player.BuyAnimal("lion2");
        player.CollectRankReward(1);
        player.UpgradeBarn();

        // Three similar days follow.
        for (var day = 0; day < 3; day++)
        {
            player.WaitADayAndCollectBonus();
            player.GrowOnAllFields("wheat");
            player.GrowOnAllFields("wheat");
            player.GrowOnAllFields("corn");
            player.Produce("chicken_feed", at: "feedmill");
            player.Produce("bread_corn", at: "bakery");
            player.FeedFarmAnimals();
            player.CareForAnimals();
            player.Sell("egg", 2);
        }
        player.SetUpOrders();
        player.RemoveOrder(0);

        Assert.True(player.Level >= 3);
        Assert.Equal(Enumerable.Range(2, player.Level - 1), reports.Levels);
        ledger.AssertEquals(player.GetAmounts());
    }
}
