using static Brindlecove.UI.PlayerValueType;

namespace BCV.General.Scripts.Helpers;

/// <summary>The pictures of merge tasks: the customers and the rewards.</summary>
public static class MergeTasksGameDataUtils
{
    static readonly string[] Ids =
    [
        "Cook", "Farmer", "Janitor", "Maria", "Repairer", "Holidayhost", "Tom", "Veterinarian", "token", "exp", "cash",
        "coin", "win_2", "win_3", "win_4", "clean", "water", "food", "medicine",
    ];

    public static readonly DataTable Table = new([.. Ids.Select(id => new DataItem(id, id, MergeTaskView))]);
}
