using Client.PlayerActions;

namespace Client.World;

/// <summary>The barn. It has a larger model from some levels on, and its sign shows when the player can upgrade it.</summary>
public sealed class BarnGridElement : BuildingGridElement
{
    /// <summary>The levels from which on the barn has a larger model.</summary>
    static readonly int[] modelLevels = [4, 10];

    protected override string ModelName => GetModelName(Level);

    /// <summary>A hammer, when the player has all materials for the next upgrade.</summary>
    protected override IEnumerable<Picture> SignPictures =>
        BarnFullWarning.NextUpgrade is { } nextUpgrade && GameRules.Barn.enough(nextUpgrade.getRequiredMaterials().getRequiredItems())
            ? [Items.Picture("Hammer")] : [];

    /// <summary>The number of upgrades that the barn of the zoo on display has.</summary>
    static int Level => AppModel.PlayerState.getPublicState().getBarnCapacity().getCurUpgrade();

    /// <summary>Name of the barn's model after this number of upgrades.</summary>
    public static string GetModelName(int level) => $"Building_Barn_UP{1 + modelLevels.Count(modelLevel => level >= modelLevel)}";
}
