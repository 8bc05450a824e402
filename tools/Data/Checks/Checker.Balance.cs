using com.bcv.qx.shared_session.handlers;
using Tools.Data.Reports;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>The busiest kind of farm may have this many times as much work as the next one.</summary>
    const double MaxFarmWorkRatio = 2;

    /// <summary>
    /// Orders must not ask so much of one kind of farm that its product is always the one that is missing. Holds as soon as the player can
    /// have all kinds.
    /// </summary>
    void CheckFarmWork()
    {
        var farms = data.getBuildings().OfType<AnimalFarmGameData>().ToLookup(farm => farm.FamilyOrId());
        for (var level = farms.Max(kind => kind.Min(farm => farm.getRequiredLevel())); level <= levelCount; level++)
        {
            var busyFarms = new AverageOrder(data, tuning.getOrderAlgorithm(), availability, level).GetWorkTimes()
                .Where(work => farms.Contains(work.Maker)).OrderByDescending(work => work.Time).Take(2).ToArray();
            var (busiest, next) = (busyFarms[0], busyFarms[^1]);
            Require(busiest.Time <= next.Time * MaxFarmWorkRatio, "content/goods",
                $"orders of level {level} keep {busiest.Maker} busy {busiest.Time / next.Time:0.0} times as long as {next.Maker}");
        }
    }

    /// <summary>It must not be cheaper to buy a crop than to speed it up when it has just been sown.</summary>
    public void CheckSpeedUpPrices()
    {
        var player = new Player(data, files.Saves["playerState"]);
        foreach (var crop in data.getItems().OfType<BasicGoodGameData>())
        {
            var speedUpPrice = player.getSpeedupCost(player.getCurrentTimestamp() + crop.getCraftingTime()).getAmount();
            var price = crop.getBuynowPrice().getAmount();
            Require(speedUpPrice <= price, "settings",
                $"speed_up_timer.cost makes it cost {speedUpPrice} cash to speed up {crop.getId()}, which costs {price}");
        }
    }
}
