namespace Rules.Tests;

public class DailyBonusTests
{
    readonly TestZoo zoo = new();

    public DailyBonusTests() => zoo.Data.setDailyBonuses([new DailyBonusGameData().setLevel(5).setCoins(30)]);

    DailyBonus Rules => new(zoo.Data, zoo.State);

    /// <summary>Replaces all items with care items of which a player may hold 10 each.</summary>
    /// <param name="amounts">How many of each the player has.</param>
    void SetCareItems(params int[] amounts)
    {
        zoo.Data.setItems([.. amounts.Select((_, i) => new CareItemGameData().setMaxAmount(10).setId($"care{i}"))]);
        for (var i = 0; i < amounts.Length; i++)
            zoo[$"care{i}"] = amounts[i];
    }

    [Theory]
    [InlineData(new[] { 5, 2, 7 }, "care1 care2")]
    [InlineData(new[] { 2, 5, 7 }, "care0 care1")]
    [InlineData(new[] { 10, 0, 12 }, "care1")]
    [InlineData(new[] { 10, 10, 10 }, "")]
    public void The_scarcest_care_items_are_given(int[] ownedAmounts, string expectedItems)
    {
        SetCareItems(ownedAmounts);
        Assert.Equal(expectedItems, string.Join(' ', Rules.getDailyItems().Select(i => i.getId())));
        Assert.All(zoo.State.getPrivateState().getGameItems(), item => Assert.IsType<CareItemPlayerState>(item));
        Assert.Equal(ownedAmounts, zoo.State.getPrivateState().getGameItems().Select(i => i.getAmount()));
    }

    [Fact]
    public void The_bonus_can_be_collected_once_a_day()
    {
        SetCareItems(5, 2, 7);
        Assert.Equal([5], TestZoo.CollectEvents("collectDailyBonus", "player_level", () => zoo.AssertSucceeds(Rules.collectDailyBonus())));
        Assert.Equal((1030, 5, 3, 8), (zoo[CurrencyType.COINS], zoo["care0"], zoo["care1"], zoo["care2"]));
        zoo.AssertRefuses(_ => Rules.collectDailyBonus(), DAILY_FOR_TODAY_ALREADY_COLLECTED, "Daily already collected today!");

        var rulesTomorrow = Rules;
        rulesTomorrow.setCurrentTimestamp(TestZoo.Now + 86_400_000);
        zoo.AssertSucceeds(rulesTomorrow.collectDailyBonus());
    }

    [Fact]
    public void A_level_without_a_bonus_gets_none()
    {
        zoo.State.getPublicState().getPlayerLevelExp().setCurrentLevel(6);
        zoo.AssertRefuses(_ => Rules.collectDailyBonus(), WRONG_GAMEDATA, "Can't find daily data for level 6");
    }
}
