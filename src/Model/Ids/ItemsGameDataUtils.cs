using System.Globalization;
using Brindlecove.UI;

namespace BCV.General.Scripts.Helpers;

/// <summary>What the barn holds, care items included: the rows of <c>data/items.csv</c>.</summary>
public static class ItemsGameDataUtils
{
    /// <summary>A thing without a number gets one of its own behind those that have a name.</summary>
    public static readonly DataTable Table = new([.. Catalogue.Items.Select((item, row) => new DataItem(item.id, item.view,
        item.number == "" ? PlayerValueType.BarnItemsEnd + 1 + row
            : (PlayerValueType)int.Parse(item.number, CultureInfo.InvariantCulture)))]);
}
