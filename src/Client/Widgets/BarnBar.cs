namespace Client.Widgets;

/// <summary>The counter of the barn, with its content and its capacity. Goods fly there.</summary>
sealed class BarnBar : ItemBar
{
    protected override PlayerValueType ValueType => PlayerValueType.BarnItemAmount;

    protected override (int Amount, int Limit) Stock =>
        (GameRules.Barn.getBarnCapacity() - GameRules.Barn.getBarnFreeSpace(), GameRules.Barn.getBarnCapacity());

    /// <summary>Creates the counter. From now on, goods fly to it.</summary>
    /// <returns>The node to which goods fly.</returns>
    public static Node Show(Node parent, float x, float y, int width = 164)
    {
        var counter = Create<BarnBar>(parent, ModelPictures.Picture("Building_Barn_UP2"), x, y, width);
        FlyingRewards.SetDestination(PlayerValueType.BarnItemAmount, counter.Node);
        return counter.Node;
    }
}
