namespace Client;

/// <summary>The barn. It looks larger from some of its levels on.</summary>
public sealed class BarnGridElement : BuildingGridElement
{
    static readonly int[] steps = [4, 10];

    protected override string Asset => $"{ViewId}_UP{1 + steps.Count(step => Level >= step)}";

    static int Level => AppModel.PlayerState.getPublicState().getBarnCapacity().getCurUpgrade();
}

/// <summary>The rescue center with a pad for each of its helicopters.</summary>
public sealed class AnimalRescueCenterGridElement : BuildingGridElement
{
    protected override string Asset => $"{ViewId}_UP{Math.Min(3, AppModel.PlayerState.getPublicState().getRescueCenter().getHelicopters().Count)}";
}
