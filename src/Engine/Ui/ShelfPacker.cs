namespace Engine;

/// <summary>A row across a page, as high as the highest thing on it. All that lies there is forgotten together.</summary>
sealed class Shelf(int y, int height)
{
    public int Y => y;
    public int Height => height;

    /// <summary>So much of it is taken, from the left.</summary>
    public int UsedWidth { get; set; }

    /// <summary>The last frame that showed something on it.</summary>
    public long LastSeenFrame { get; set; } = -1;

    /// <summary>Others lie there now.</summary>
    public bool IsReplaced { get; set; }
}

/// <summary>Finds places for rectangles on a square page. What has not been seen for longest makes room for what is new.</summary>
sealed class ShelfPacker(int pageSize)
{
    /// <summary>From the top down, without gaps.</summary>
    readonly List<Shelf> shelves = [new(0, pageSize)];

    /// <summary>The last frame that showed something of all that lies here.</summary>
    public long LastSeenFrame => shelves.Max(shelf => shelf.LastSeenFrame);

    /// <summary>Takes room at the end of a shelf of a like height.</summary>
    public (Shelf Shelf, int X)? TryAddToShelf(int width, int height, long frame)
    {
        foreach (var shelf in shelves)
            if (shelf.UsedWidth > 0 && shelf.Height >= height && shelf.Height <= height * 5 / 4 + 4 && shelf.UsedWidth + width <= pageSize)
                return TakeWidth(shelf, width, frame);
        return null;
    }

    /// <summary>When the neighbours were last seen that would make room for a new shelf; null while all are in use.</summary>
    public long? GetOldestFrame(int height, long frame) => FindOldestShelves(height, frame)?.Seen;

    /// <summary>Puts a new shelf in place of the neighbours that have not been seen for longest.</summary>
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

    /// <summary>Forgets all that lies here.</summary>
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

    /// <summary>What was seen in the last frame will be seen in this one.</summary>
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
