using Brindlecove.UI;

namespace BCV.General.Scripts.Helpers;

/// <summary>The three names of an item, building, animal and so on: its id in the game data, its asset, and its value type.</summary>
public readonly record struct DataItem(string dataId, string viewId, PlayerValueType playerValueType = PlayerValueType.None)
{
    /// <summary>Creates items that share one value type.</summary>
    internal static IEnumerable<DataItem> CreateMany(PlayerValueType type, params (string DataId, string ViewId)[] ids) =>
        ids.Select(id => new DataItem(id.DataId, id.ViewId, type));
}

/// <summary>Finds items by any of their names. If several items share a name, the last one is found.</summary>
public sealed class DataTable
{
    readonly Dictionary<string, DataItem> _gameDataTable;
    readonly Dictionary<string, DataItem> _viewTable;
    readonly Dictionary<PlayerValueType, DataItem> _playerValueTable;

    public DataTable(DataItem[] items)
    {
        Items = items;
        _gameDataTable = new(items.Length, StringComparer.Ordinal);
        _viewTable = new(items.Length, StringComparer.Ordinal);
        _playerValueTable = new(items.Length);
        foreach (var item in items)
            _gameDataTable[item.dataId] = _viewTable[item.viewId] = _playerValueTable[item.playerValueType] = item;
    }

    /// <summary>
    /// Receives a message for each name that a table does not contain. Until the game sets it, messages go to the console.
    /// </summary>
    public static Action<string> LogError { get; set; } = Console.Error.WriteLine;

    public IReadOnlyList<DataItem> Items { get; }

    /// <summary>The item with this id in the game data. A missing id is reported, and the result has empty names.</summary>
    public DataItem GetItemByData(string data) =>
        _gameDataTable.TryGetValue(data, out var item) ? item : ReportMissing(data, new("", ""));

    /// <summary>The item with this asset. A missing one is reported, and the result uses the name itself.</summary>
    public DataItem GetItemByView(string view) =>
        _viewTable.TryGetValue(view, out var item) ? item : ReportMissing(view, new(view, view));

    /// <summary>True if an item has this asset. Reports nothing.</summary>
    public bool ContainsByView(string view) => _viewTable.ContainsKey(view);

    /// <summary>The last item with this value type. A missing one is reported, and the result uses the name of the value type.</summary>
    public DataItem GetItemByPlayerValue(PlayerValueType playerValueType) =>
        _playerValueTable.TryGetValue(playerValueType, out var item) ? item
            : ReportMissing($"{playerValueType}", new($"{playerValueType}", $"{playerValueType}", playerValueType));

    /// <summary>Reports a missing name, and returns the replacement.</summary>
    static DataItem ReportMissing(string name, DataItem replacement)
    {
        LogError($"Can't find view {name} in table");
        return replacement;
    }
}
