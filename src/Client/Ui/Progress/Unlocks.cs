namespace Client;

/// <summary>What a level brings: zoo animals first, then all else.</summary>
sealed record Unlocks(IReadOnlyList<ZooAnimalGameData> Animals, IReadOnlyList<Picture> Things)
{
    /// <summary>The largest of the things, if one can live or work in it.</summary>
    public Picture? House { get; private init; }

    public static Unlocks At(int level)
    {
        var data = AppModel.GameData;
        return new([.. data.getAnimals().OfType<ZooAnimalGameData>().Where(animal => animal.getRequiredLevel() == level)],
            [.. data.getBuildings().Where(plan => plan.getRequiredLevel() == level).Select(plan => Pictures.OfBuilding(plan)),
                .. data.getItems().Where(item => item.getRequiredLevel() == level && Models.Find(Pictures.ViewOfItem(item.getId())) != null).Select(item => Pictures.OfItem(item.getId()))])
        {
            House = data.getBuildings().Where(plan => plan.getRequiredLevel() == level && plan is not (DecorationGameData or FieldGameData)).Select(plan => Pictures.OfBuilding(plan)).FirstOrDefault(),
        };
    }
}
