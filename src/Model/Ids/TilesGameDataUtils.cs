using Brindlecove.UI;

namespace BCV.General.Scripts.Helpers;

/// <summary>What is drawn on the ground, each kind by its number: the rows of <c>data/roads.csv</c> and <c>data/walls.csv</c>.</summary>
public static class TilesGameDataUtils
{
    public static readonly DataTable
        Roads = new([.. DataItem.CreateMany(PlayerValueType.Roads, Catalogue.Roads)]),
        Walls = new([.. DataItem.CreateMany(PlayerValueType.Walls, Catalogue.Walls)]);
}
