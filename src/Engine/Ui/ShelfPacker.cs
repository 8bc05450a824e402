namespace Engine;

/// <summary>A row across a page. Its height is that of the highest picture on it. All its pictures are removed together.</summary>
sealed class Shelf(int y, int height)
{
    public int Y => y;
    public int Height => height;

    /// <summary>The width that is taken, from the left.</summary>
    public int UsedWidth { get; set; }

    /// <summary>The last frame that showed a picture on it; −1 for none.</summary>
    public long LastSeenFrame { get; set; } = -1;

    /// <summary>True when another shelf has taken its place.</summary>
    public bool IsReplaced { get; set; }
}

/// <summary>
/// Finds room for pictures on a square page. If there is none, new pictures replace those that have not been shown for longest.
/// </summary>
sealed class ShelfPacker(int pageSize)
{
    /// <summary>From top to bottom, without gaps.</summary>
    readonly List<Shelf> shelves = [new(0, pageSize)];

    /// <summary>The last frame that showed any picture on the page.</summary>
    public long LastSeenFrame => shelves.Max(shelf => shelf.LastSeenFrame);

    /// <summary>Finds room at the end of a shelf of about the right height; null if there is none.</summary>
    public (Shelf Shelf, int X)? TryAddToShelf(int width, int height, long frame)
    {
        foreach (var shelf in shelves)
            if (shelf.UsedWidth > 0 && shelf.Height >= height && shelf.Height <= height * 5 / 4 + 4 && shelf.UsedWidth + width <= pageSize)
                return TakeWidth(shelf, width, frame);
        return null;
    }

    /// <summary>The last use of the shelves that a new shelf would replace; null while all are in use.</summary>
    public long? GetOldestFrame(int height, long frame) => FindOldestShelves(height, frame)?.Seen;

    /// <summary>Replaces the shelves that have not been shown for longest by a new one.</summary>
    public (Shelf Shelf, int X) ReplaceOldest(int width, int height, long frame)
    {
        var (first, count, _) = FindOldestShelves(height, frame)!.Value;
        var old = shelves.GetRange(first, count);
        foreach (var shelf in old) shelf.IsReplaced = true;
        shelves.RemoveRange(first, count);
        var (y, remainingHeight) = (old[0].Y, old.Sum(shelf => shelf.Height) - height);
        if (remainingHeight > 0) shelves.Insert(first, new(y + height, remainingHeight));
        shelves.Insert(first, new(y, height));
        return TakeWidth(shelves[first], width, frame);
    }

    /// <summary>Removes all pictures.</summary>
    public void Clear()
    {
        foreach (var shelf in shelves) shelf.IsReplaced = true;
        shelves.Clear();
        shelves.Add(new(0, pageSize));
    }

    static (Shelf, int) TakeWidth(Shelf shelf, int width, long frame)
    {
        var x = shelf.UsedWidth;
        (shelf.UsedWidth, shelf.LastSeenFrame) = (x + width, frame);
        return (shelf, x);
    }

    /// <summary>
    /// Finds neighbouring shelves that are together high enough and have not been shown for longest. Those of the last frame do not count,
    /// as this frame will probably show them again.
    /// </summary>
    (int First, int Count, long Seen)? FindOldestShelves(int height, long frame)
    {
        (int First, int Count, long Seen)? best = null;
        for (var first = 0; first < shelves.Count; first++)
        {
            var (totalHeight, seen, next) = (0, -1L, first);
            while (totalHeight < height && next < shelves.Count && shelves[next].LastSeenFrame < frame - 1)
            {
                totalHeight += shelves[next].Height;
                seen = Math.Max(seen, shelves[next++].LastSeenFrame);
            }
            if (totalHeight >= height && (best == null || seen < best.Value.Seen)) best = (first, next - first, seen);
        }
        return best;
    }
}
