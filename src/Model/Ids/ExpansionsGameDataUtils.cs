namespace BCV.General.Scripts.Helpers;

/// <summary>All plots of land. A plot's view is the number of the forest model that covers it.</summary>
public static class ExpansionsGameDataUtils
{
    /// <summary>One text for each row of plots, one digit for each column.</summary>
    static readonly string[] ForestRows =
    [
        "11515244",
        "3124154",
        "1511154",
        "1431125",
        "514551444",
        "11451544444444",
        "11431254135414",
        "31511541211514",
        "51243411151524",
        "54515135121314",
    ];

    public static readonly DataTable Table = new(
    [
        .. ForestRows.SelectMany((row, r) => row.Select((forest, c) => new DataItem($"exp_row{r + 1}_{c + 1}", $"{forest}"))),
    ]);
}
