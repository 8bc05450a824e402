namespace Content;

/// <summary>Finds the materials that the player will need soon and lacks. Rewards then contain them more often, and more of them.</summary>
static class NeededMaterials
{
    /// <summary>For materials that are not needed: amounts and priorities stay as they are.</summary>
    static readonly ScarcityItem neutral = new ScarcityItem().setAmountCoef(1).setPriorityCoef(1);

    /// <summary>
    /// Finds the materials that the next barn upgrades, community buildings and plots need, with the coefficients for <see cref="GetFor"/>.
    /// </summary>
    public static List<ScarcityItem> FindAll(ContentRequest request)
    {
        var list = new List<ScarcityItem>();
        var (data, tuning) = (request.Data, request.Tuning.getScarcityData());

        var barnTuning = tuning.getScarcityBarnUpgrades();
        var upgrades = data.getBarnUpgrades();
        var next = request.PublicState.getBarnCapacity().getCurUpgrade() + 1;
        AddSteps(barnTuning.getScarcityBarnUpgrades().FirstOrDefault()?.getScarcityItems(),
            Enumerable.Range(next, Math.Max(0, upgrades.Count - next))
                .Select(level =>
                    (upgrades[level].getRequiredMaterials(),
                        barnTuning.getOneOfScarcityBarnUpgrades(level)?.getScarcityItems(), Skip: false)));

        var buildingTuning = tuning.getScarcityCommunityBuilding();
        AddSteps(buildingTuning.getScarcityCommunityBuildings().FirstOrDefault()?.getScarcityItems(),
            data.getBuildings().OfType<CommunityBuildingGameData>()
                .Select(house =>
                    (house.getRequiredMaterials(), buildingTuning.getOneOfScarcityCommunityBuildings(house.getId())?.getScarcityItems(),
                        Skip: request.PublicState.getBuildings().Exists(built => built.getDataId() == house.getId()))));

        var landTuning = tuning.getScarcityExpansionUnlocks();
        var plots = data.getWorld().getExpansionsRequirements();
        var owned = request.PublicState.getExpansions().Count;
        AddSteps(landTuning.getScarcityExpansionUnlock().FirstOrDefault()?.getScarcityItems(),
            Enumerable.Range(owned, Math.Max(0, plots.Count - owned))
                .Select(number =>
                    (plots[number].getRequiredMaterials(),
                        landTuning.getOneOfScarcityExpansionUnlock(number)?.getScarcityItems(), Skip: false)));
        return list;

        // Stops at a step without tuning, or when as many missing materials were found as the first step's tuning lists.
        void AddSteps(List<ScarcityItem>? example,
            IEnumerable<(RequiredMaterialsGameData Required, List<ScarcityItem>? Tuning, bool Skip)> steps)
        {
            var (start, size) = (list.Count, example?.Count ?? 0);
            foreach (var (required, stepTuning, skip) in steps)
            {
                if (list.Count - start == size && list.Skip(start).All(item => item.getItemScarcity() >= 0) || stepTuning == null) return;
                if (skip) continue;
                foreach (var need in required.getRequiredItems())
                    AddNeed(list, need, stepTuning.Find(item => item.getId() == need.getItemId()), request.GetHeldAmount(need.getItemId()));
            }
        }
    }

    /// <summary>
    /// The coefficients by which a reward's amount and priority are multiplied for this item. Both are 1 if the list does not contain it.
    /// </summary>
    public static ScarcityItem GetFor(IEnumerable<ScarcityItem> list, string item) =>
        list.FirstOrDefault(entry => entry.getId() == item) ?? neutral;

    /// <summary>
    /// Counts what one step needs of a material. At the step that uses up all that the barn holds, the material gets its coefficients;
    /// later steps change nothing.
    /// </summary>
    /// <param name="list">Until a material gets its coefficients, its scarcity is minus the amount that all steps have needed.</param>
    /// <param name="tuned">
    /// The coefficients if the missing amount is at most their scarcity. If more is missing, or if this is null, both are 1.
    /// </param>
    /// <param name="held">The amount in the barn.</param>
    internal static void AddNeed(List<ScarcityItem> list, RequiredItemGameData need, ScarcityItem? tuned, int held)
    {
        var entry = list.Find(item => item.getId() == need.getItemId());
        if (entry?.getItemScarcity() >= 0) return;
        if (entry == null) list.Add(entry = Neutral());
        var missing = need.getAmount() - held - entry.getItemScarcity();
        if (missing < 0) entry.setItemScarcity(entry.getItemScarcity() - need.getAmount());
        else if (tuned?.getItemScarcity() >= missing)
        {
            list.Remove(entry);
            list.Add(tuned);
        }
        else entry.setItemScarcity(0);

        ScarcityItem Neutral() => new ScarcityItem().setId(need.getItemId()).setAmountCoef(1).setPriorityCoef(1);
    }
}
