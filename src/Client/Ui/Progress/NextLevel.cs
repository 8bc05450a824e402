namespace Client;

/// <summary>A look over the next hill: what is large stands there already, what is small lies before it.</summary>
static class NextLevel
{
    const int Most = 6;

    static readonly Picture land = Studio.Scene("next level", 892, 260, place =>
    {
        foreach (var (name, x, z, turn, scale) in ((string, float, float, float, float)[])
        [
            ("Decorations_env_tree1", 26, -6, 0, 2), ("Decorations_env_flower1", 14, 6, 0, 1), ("Decorations_env_flower6", -13, 7, 0, 1),
        ]) place.Stand(name, new(x, 0, z), turn, scale);
    }, new(0, 20, 48), new(0, 4, 0), Backdrop.Meadow);

    public static readonly Template Template = new("Lvl_Info", screen =>
    {
        var progress = AppModel.mainPlayerState.getPublicState().getPlayerLevelExp();
        var (level, steps) = (progress.getCurrentLevel(), AppModel.GameData.getPlayerLevelExp().getRequiredExpLevel());
        var (needed, last) = (steps[Math.Min(level, steps.Count) - 1], level >= steps.Count);
        var popup = screen.Popup(ZooName.Now, 960, 568, Dye.Blue);
        var window = popup.Node;
        window.GetDown<Label>()?.Markup = false;
        window.Picture(Items.Picture("Paint_Bucket"), 178, 308, 56, 56)
            .AsButton().Clicks.Add(() => screen.CloseMenu(() => FabricUIController.LoadUI(GameScenes.Zoo_Name)));
        // The stars lie over both of its ends.
        window.Bar(Dye.Blue, -16, 190, 700, float.Lerp(0.06f, 0.92f, (float)progress.getCurrentExp() / needed), height: 52);
        window.Headline($"{Numbers.Grouped(progress.getCurrentExp())}/{Numbers.Grouped(needed)}", -16, 193, 300, 34, Skin.Rim);
        window.Level(level, -376, 194, 104);

        var unlocks = Unlocks.At(level + 1);
        window.Picture(land, 0, 14);
        if (unlocks.House is { } house) house.Tell(window.Picture(house.Picture, -200, 16, 256, 256));
        var animals = unlocks.Animals.Take(unlocks.House == null ? 3 : 2).ToList();
        for (var i = 0; i < animals.Count; i++)
        {
            var x = (unlocks.House == null ? 0 : 176) + (i - (animals.Count - 1) / 2f) * 230;
            window.Picture(Lights.Shadow, x, -92, 190, 36);
            window.Figure(Pictures.ViewOfAnimal(animals[i].getId()), x, 12, 240, 224, turn: -24);
        }
        if (!last)
        {
            window.Glow("FFF0A0", 366, 176, 260, 1);
            window.Level(level + 1, 366, 180, 170);
        }
        var things = unlocks.Things.Where(thing => thing != unlocks.House).Take(Most).ToList();
        for (var i = 0; i < things.Count; i++)
            things[i].Tell(window.Cell(things[i].Picture, (i - (things.Count - 1) / 2f) * 146, -188, size: 132));
        popup.CloseButton();
    });
}
