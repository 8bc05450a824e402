namespace Content;

/// <summary>Finds the materials that the player will need soon and lacks. Rewards then contain them more often, and more of them.</summary>
static class NeededMaterials
{
    /// <summary>For materials that are not needed: amounts and priorities stay as they are.</summary>
    static readonly ScarcityItem neutral = new ScarcityItem().setAmountCoef(1).setPriorityCoef(1);

    /// <summary>A barn upgrade, community building or plot that needs materials.</summary>
    /// <param name="Tuning">The coefficients for its materials. Where there are none, the search ends.</param>
    /// <param name="IsDone">True if the player has it already.</param>
    readonly record struct Step(RequiredMaterialsGameData Required, List<ScarcityItem>? Tuning, bool IsDone = false);

    /// <summary>
    /// Finds the materials that the next barn upgrades, community buildings and plots need, with the coefficients for <see cref="GetFor"/>.
    /// </summary>
    public static List<ScarcityItem> FindAll(ContentRequest request)
    {
        var list = new List<ScarcityItem>();
        var tuning = request.Tuning.getScarcityData();
        AddSteps(GetBarnUpgrades(request), tuning.getScarcityBarnUpgrades().getScarcityBarnUpgrades().FirstOrDefault()?.getScarcityItems());
        AddSteps(GetBuildings(request),
            tuning.getScarcityCommunityBuilding().getScarcityCommunityBuildings().FirstOrDefault()?.getScarcityItems());
        AddSteps(GetPlots(request), tuning.getScarcityExpansionUnlocks().getScarcityExpansionUnlock().FirstOrDefault()?.getScarcityItems());
        return list;

        // Stops when as many missing materials were found as the tuning of the first step lists.
        void AddSteps(IEnumerable<Step> steps, List<ScarcityItem>? firstTuning)
        {
            var (start, maxCount) = (list.Count, firstTuning?.Count ?? 0);
            foreach (var step in steps)
            {
                var hasFoundAll = list.Count - start == maxCount && list.Skip(start).All(item => item.getItemScarcity() >= 0);
                if (hasFoundAll || step.Tuning == null) return;
                if (step.IsDone) continue;
                foreach (var need in step.Required.getRequiredItems())
                {
                    var material = need.getItemId();
                    AddNeed(list, need, step.Tuning.Find(item => item.getId() == material), request.GetHeldAmount(material));
                }
            }
        }
    }

    /// <summary>The upgrades of the barn that the player does not have yet, in their order.</summary>
    static IEnumerable<Step> GetBarnUpgrades(ContentRequest request)
    {
        var tuning = request.Tuning.getScarcityData().getScarcityBarnUpgrades();
        var upgrades = request.Data.getBarnUpgrades();
        for (var i = request.PublicState.getBarnCapacity().getCurUpgrade() + 1; i < upgrades.Count; i++)
            yield return new(upgrades[i].getRequiredMaterials(), tuning.getOneOfScarcityBarnUpgrades(i)?.getScarcityItems());
    }

    /// <summary>All community buildings, also those that are built.</summary>
    static IEnumerable<Step> GetBuildings(ContentRequest request)
    {
        var tuning = request.Tuning.getScarcityData().getScarcityCommunityBuilding();
        foreach (var building in request.Data.getBuildings().OfType<CommunityBuildingGameData>())
            yield return new(building.getRequiredMaterials(),
                tuning.getOneOfScarcityCommunityBuildings(building.getId())?.getScarcityItems(),
                IsDone: request.PublicState.getBuildings().Exists(built => built.getDataId() == building.getId()));
    }

    /// <summary>The plots that the player can still open, in their order.</summary>
    static IEnumerable<Step> GetPlots(ContentRequest request)
    {
        var tuning = request.Tuning.getScarcityData().getScarcityExpansionUnlocks();
        var plots = request.Data.getWorld().getExpansionsRequirements();
        for (var i = request.PublicState.getExpansions().Count; i < plots.Count; i++)
            yield return new(plots[i].getRequiredMaterials(), tuning.getOneOfScarcityExpansionUnlock(i)?.getScarcityItems());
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
