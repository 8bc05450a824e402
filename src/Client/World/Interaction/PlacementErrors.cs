using Client.Widgets;

namespace Client.World;

/// <summary>Tells the player why something cannot be put or removed somewhere.</summary>
static class PlacementErrors
{
    /// <summary>Key of the saved setting that tells whether the player has seen how to move decorations.</summary>
    const string LiftHintShownKey = "lifting_told";

    /// <summary>
    /// Tells the player that nothing can be put there, with a sound. The first time that only decorations are in the way, it says how to
    /// move them.
    /// </summary>
    public static void ShowNoRoom(Footprint footprint)
    {
        SoundsUtils.PlaySound("building_place_wrong");
        if (!Grid.IsInLargestZoo(footprint) || Grid.GetCells(footprint).Any(cell => PermanentForest.IsAt(Grid.GetCenter(cell))))
            Toast.Show("UI/World/Outside");
        else if (SavedValues.GetInt(LiftHintShownKey) == 0 && IsBlockedOnlyBy(GetDecorationCells(), footprint))
        {
            SavedValues.Set(LiftHintShownKey, 1);
            Toast.Show("UI/World/Lift");
        }
        else Toast.Show(IsOnForest(footprint) ? "UI/World/NotCleared" : "UI/World/Taken");
    }

    /// <summary>True if part of the footprint lies on a plot that is not open land yet. Parts of it may look like a meadow.</summary>
    static bool IsOnForest(Footprint footprint) =>
        Scenes.FindAll<ExpansionGridElement>().Exists(plot => plot.Footprint.Overlaps(footprint));

    /// <summary>All cells with decorations, each as a footprint of its own. Decorations that the player is moving do not count.</summary>
    public static HashSet<Footprint> GetDecorationCells() =>
        [.. BuildingsController.I.GetBuildings<DecorationGridElement>().Where(decoration => !decoration.IsPickedUp)
            .SelectMany(decoration => Grid.GetCells(decoration.Footprint))];

    /// <summary>True if the footprint is not free, but would be without the decorations.</summary>
    /// <param name="decorationCells">The result of <see cref="GetDecorationCells"/>.</param>
    public static bool IsBlockedOnlyBy(HashSet<Footprint> decorationCells, Footprint footprint) =>
        Grid.IsInLargestZoo(footprint) && !Grid.CellsAvailable(footprint)
        && Grid.GetCells(footprint).All(cell => decorationCells.Contains(cell) || Grid.CellsAvailable(cell));

    /// <summary>Tells the player that the shovel cannot remove anything here, with a sound.</summary>
    /// <param name="isLaid">True for a tile that has to stay, false if there is no tile.</param>
    public static void ShowCannotRemove(bool isLaid)
    {
        SoundsUtils.PlaySound("building_place_wrong");
        Toast.Show(isLaid ? "UI/World/Entrance" : "UI/World/Bare");
    }
}
