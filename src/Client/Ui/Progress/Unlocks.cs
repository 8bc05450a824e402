namespace Client;

/// <summary>A building or an item that a level brings.</summary>
/// <param name="Tell">Lets its picture tell what it is.</param>
sealed record Unlock(Picture Picture, Func<Sprite, Sprite> Tell);

/// <summary>What a level brings: zoo animals first, then all else.</summary>
/// <param name="House">The first of the things in which one can live or work.</param>
sealed record Unlocks(IReadOnlyList<ZooAnimalGameData> Animals, IReadOnlyList<Unlock> Things, Unlock? House)
{
    public static Unlocks At(int level)
    {
        var data = AppModel.GameData;
        var buildings = data.getBuildings().Where(plan => plan.getRequiredLevel() == level)
            .Select(plan => (Plan: plan, Thing: new Unlock(Pictures.OfBuilding(plan), picture => picture.TellBuilding(plan)))).ToList();
        var items = data.getItems()
            .Where(item => item.getRequiredLevel() == level && Models.Find(Pictures.ViewOfItem(item.getId())) != null)
            .Select(item => item.getId());
        return new([.. data.getAnimals().OfType<ZooAnimalGameData>().Where(animal => animal.getRequiredLevel() == level)],
            [.. buildings.Select(building => building.Thing),
                .. items.Select(item => new Unlock(Pictures.OfItem(item), picture => picture.TellItem(item)))],
            buildings.Find(building => building.Plan is not (DecorationGameData or FieldGameData)).Thing);
    }
}
