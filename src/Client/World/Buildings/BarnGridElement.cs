using Client.PlayerActions;

namespace Client.World;

/// <summary>The barn. It looks larger from some of its levels on, and tells when it could grow again.</summary>
public sealed class BarnGridElement : BuildingGridElement
{
    static readonly int[] modelLevels = [4, 10];

    protected override string ModelName => GetModelName(Level);

    protected override IEnumerable<Picture> SignPictures =>
        BarnFullWarning.NextUpgrade is { } nextUpgrade && GameRules.Barn.enough(nextUpgrade.getRequiredMaterials().getRequiredItems())
            ? [Items.Picture("Hammer")] : [];

    static int Level => AppModel.PlayerState.getPublicState().getBarnCapacity().getCurUpgrade();

    public static string GetModelName(int level) => $"Building_Barn_UP{1 + modelLevels.Count(modelLevel => level >= modelLevel)}";
}
