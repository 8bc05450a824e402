using System.Globalization;
using Brindlecove.UI;

namespace BCV.General.Scripts.Helpers;

/// <summary>Everything that the barn can hold, including care items, from <c>data/items.csv</c>.</summary>
public static class ItemsGameDataUtils
{
    /// <summary>An item's number in the table is its value type. Items without a number get value types after the last named one.</summary>
    public static readonly DataTable Table = new([.. Catalogue.Items.Select((item, row) => new DataItem(item.id, item.view,
        item.number == "" ? PlayerValueType.BarnItemsEnd + 1 + row
            : (PlayerValueType)int.Parse(item.number, CultureInfo.InvariantCulture)))]);
}
