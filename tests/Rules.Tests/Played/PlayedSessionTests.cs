namespace Rules.Tests.Played;

public class PlayedSessionTests
{
    [Fact]
    public void The_first_days_of_a_zoo_add_up()
    {
        var keeper = new Keeper();
        using var ledger = new Ledger(keeper);
        using var reports = keeper.Reports();

        // An empty meadow gets a way in, a home for lions, and fields to live on.
        keeper.Names("Lion Hill");
        keeper.Paves(x: 0, from: 0, to: 11);
        keeper.Builds("habitat_lion", -8, 9);
        foreach (var (x, y) in new[] { (-9, 5), (-8, 5), (-9, 4), (-8, 4) })
            keeper.Builds("field", x, y);

        // The first bread comes out of the oven, and visitors ask for more.
        keeper.Builds("bakery", 2, 8);
        keeper.Completes("bakery_end");
        for (var day = 0; day < 5; day++)
            keeper.Grows("wheat");
        keeper.Grows("corn");
        for (var loaf = 0; loaf < 4; loaf++)
            keeper.Makes("bread", at: "bakery");
        keeper.HearsOfOrders();
        for (var slot = 0; slot < 3; slot++)
            keeper.SendsOrder(slot);

        // A helicopter flies food to animals in need, and comes back with cards of a lion.
        keeper.FliesToTheRescue("card_lion", 10);
        keeper.Welcomes("lion1");
        keeper.Completes("habitat_lion_end", "lion1");
        keeper.CollectsLevelUps();

        // Hens move in. They want feed from the mill, and the lion wants his dinner.
        keeper.Builds("farm_chicken_1", 6, 3);
        keeper.Builds("feedmill", 2, 3);
        keeper.Completes("feedmill_end");
        keeper.Makes("chicken_feed", at: "feedmill");
        keeper.Feeds();
        keeper.CaresForAnimals();

        // On the merge board two hens become one that lays, and the cook gets the egg that he asked for.
        keeper.MeetsTheCook(wish: "eggs", level: 2, tokens: 10);
        keeper.Merges("chicken_5", from: 4, onto: 2);
        keeper.Taps("chicken_6", at: 2, into: 4);
        keeper.Taps("chicken_6", at: 2, into: 3);
        keeper.Merges("eggs", from: 4, onto: 3);
        keeper.ServesTheCook();

        // With a kitchen for the animals more visitors come, and the wood beside the gate makes room for them.
        keeper.BuysInTheStore("cash1");
        keeper.Buys("material_support_bricks", 1);
        keeper.Builds("animal_food", 7, 8);
        keeper.Clears("exp_row1_8");
        keeper.DealsWithAnAnimator(coins: 60, "corn", 3);
        keeper.Welcomes("lion2");
        keeper.ReachesRank(1);
        keeper.EnlargesTheBarn();

        // Now the zoo runs by itself: three days that are much alike.
        for (var day = 0; day < 3; day++)
        {
            keeper.ComesBackTomorrow();
            keeper.Grows("wheat");
            keeper.Grows("wheat");
            keeper.Grows("corn");
            keeper.Makes("chicken_feed", at: "feedmill");
            keeper.Makes("bread_corn", at: "bakery");
            keeper.Feeds();
            keeper.CaresForAnimals();
            keeper.Sells("egg", 2);
        }
        keeper.HearsOfOrders();
        keeper.RefusesOrder(0);

        Assert.True(keeper.Level >= 3);
        Assert.Equal(Enumerable.Range(2, keeper.Level - 1), reports.Levels);
        ledger.AddsUpTo(keeper.Belongings());
    }
}
