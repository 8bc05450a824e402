using System.Globalization;
using Brindlecove.UI;

namespace BCV.General.Scripts.Helpers;

/// <summary>Everything that the barn can hold, including care items, from <c>data/items.csv</c>.</summary>
public static class ItemsGameDataUtils
{
    /// <summary>An item without a number in the table gets one after the last named value type.</summary>
    public static readonly DataTable Table = new([.. Catalogue.Items.Select((item, row) => new DataItem(item.id, item.view,
        item.number == "" ? PlayerValueType.BarnItemsEnd + 1 + row
            : (PlayerValueType)int.Parse(item.number, CultureInfo.InvariantCulture)))]);
}
