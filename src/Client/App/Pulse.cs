namespace Client;

/// <summary>Differs when something in the player's zoo may be news. To ask the rules costs memory, so who watches for news does that only then.</summary>
static class Pulse
{
    public static int Now
    {
        get
        {
            var (zoo, own, now, all) = (AppModel.mainPlayerState.getPublicState(), AppModel.mainPlayerState.getPrivateState(), AppModel.GetTimestamp(), new HashCode());
            all.Add(HashCode.Combine(SessionTools.getDayTimestamp(), own.getDailyBonuses().Count, LevelUp.Next, zoo.getPlayerMilestone().getCurrentMilestone(), zoo.getBaseVisitorCount()));
            all.Add(HashCode.Combine(AppModel.GetMyLevel(), zoo.getBarnCapacity().getCurUpgrade(), zoo.getZooAnimals().Count, own.getMainQuests().Count, UnseenBuildings.Stored));
            foreach (var money in own.getCurrencies()) all.Add(money.getAmount());
            foreach (var item in own.getGameItems()) all.Add(HashCode.Combine(item.getId(), item.getAmount()));
            foreach (var building in zoo.getBuildings()) all.Add(HashCode.Combine(building.getId(), building.getTimer() == 0));
            foreach (var order in zoo.getFarmOrders()) all.Add(HashCode.Combine(order?.getUniqueId(), Customers.IsHere(order)));
            foreach (var flight in zoo.getRescueCenter().getHelicopters())
            {
                all.Add(HashCode.Combine(flight?.getUniqueId(), RescueFlight.PhaseOf(flight, now)));
                if (flight == null) continue;
                foreach (var crate in flight.getRequireItems()) all.Add(crate.getCompleteStatus());
            }
            return all.ToHashCode();
        }
    }
}
