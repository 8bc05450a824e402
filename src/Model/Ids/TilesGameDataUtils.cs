using Brindlecove.UI;

namespace BCV.General.Scripts.Helpers;

/// <summary>Roads and walls by their number, from <c>data/roads.csv</c> and <c>data/walls.csv</c>.</summary>
public static class TilesGameDataUtils
{
    public static readonly DataTable Roads = new([.. DataItem.CreateMany(PlayerValueType.Roads, Catalogue.Roads)]);
    public static readonly DataTable Walls = new([.. DataItem.CreateMany(PlayerValueType.Walls, Catalogue.Walls)]);
}
