using static Fixtures.GrownConfiguration;

namespace Fixtures;

/// <summary>
/// Places roads and buildings: five streets from left to right, three roads that connect them, and an entrance. Buildings stand between the
/// streets and must be placed from the largest to the smallest.
/// </summary>
sealed class GroundLayout
{
    /// <summary>Cells from one street to the next.</summary>
    const int BlockSize = 8;

    const int StreetCount = 5;

    /// <summary>Cells of road from the last street to the entrance.</summary>
    const int EntranceLength = 16;

    /// <summary>The next free cell, the lowest row between the current streets, and the size of the squares that are taken now.</summary>
    int x = Left + 1, y = 1, bottom = 1, width;

    /// <summary>The cells of all streets, the roads that connect them, and the entrance.</summary>
    public static IEnumerable<(int X, int Y)> GetRoadCells()
    {
        var lastStreet = BlockSize * (StreetCount - 1);
        for (var row = 0; row <= lastStreet; row++)
            foreach (var column in row % BlockSize == 0 ? Enumerable.Range(Left, Right - Left + 1) : [Left, 0, Right])
                yield return (column, row);
        for (var row = 1; row <= EntranceLength; row++)
            yield return (0, lastStreet + row);
    }

    /// <summary>Takes the next free square of cells.</summary>
    /// <returns>Its lower left cell.</returns>
    public (int X, int Y) TakeSquare(int size)
    {
        if (size != width || y + size > bottom + BlockSize - 1)
        {
            x += width;
            (y, width) = (bottom, size);
        }
        if (x <= 0 && x + size > 0)
            x = 1;
        if (x + size > Right)
        {
            bottom += BlockSize;
            (x, y) = (Left + 1, bottom);
        }
        var position = (x, y);
        y += size;
        return position;
    }
}
