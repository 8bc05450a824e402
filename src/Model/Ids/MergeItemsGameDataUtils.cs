using static Brindlecove.UI.PlayerValueType;

namespace BCV.General.Scripts.Helpers;

/// <summary>The pieces of the merge board, one item for each level.</summary>
public static class MergeItemsGameDataUtils
{
    /// <summary>Each chain of pieces, and each family of producers, with its number of levels.</summary>
    public static readonly IReadOnlyList<(string Family, int Levels)> Families =
    [
        ("chicken", 11), ("eggs", 10), ("baskets", 10), ("battery", 6), ("blankets", 8), ("fruits", 8), ("sweets", 11),
        ("win", 6), ("compot", 8), ("water", 8), ("well", 7), ("energy", 3), ("token", 5), ("box", 9),
        ("instruments", 11), ("light", 9), ("office", 6), ("cabinet", 9), ("paint", 7), ("medicine", 6), ("cure", 7),
        ("pillow", 8), ("advertisement", 7), ("ambulance", 7), ("items", 9), ("detergent", 7), ("cleaning", 7),
        ("pump", 9), ("swim", 8), ("balloon", 9), ("puppets", 7), ("holiday", 10), ("circusvan", 7),
    ];

    public static readonly DataTable Table = new(
    [
        .. from f in Families
           from level in Enumerable.Range(1, f.Levels)
           select new DataItem($"{f.Family}_{level}", $"{char.ToUpperInvariant(f.Family[0])}{f.Family[1..]}_{level}", MergeItemView),
    ]);
}
