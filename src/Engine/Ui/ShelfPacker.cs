namespace Engine;

/// <summary>A row across a page. Its height is that of the highest picture on it. All its pictures are removed together.</summary>
sealed class Shelf(int y, int height)
{
    /// <summary>Pixels from the top of the page.</summary>
    public int Y => y;

    /// <summary>The height of the highest picture that fits, in pixels.</summary>
    public int Height => height;

    /// <summary>The width that is taken, from the left, in pixels.</summary>
    public int UsedWidth { get; set; }

    /// <summary>The last frame that showed a picture on it; −1 for none.</summary>
    public long LastSeenFrame { get; set; } = -1;

    /// <summary>True when another shelf has taken its place: all its pictures are gone.</summary>
    public bool IsReplaced { get; set; }
}

/// <summary>
/// Finds room for pictures on a square page. If there is none, new pictures replace those that have not been shown for longest.
/// </summary>
sealed class ShelfPacker(int pageSize)
{
    /// <summary>The shelves from top to bottom. They fill the page without gaps.</summary>
    readonly List<Shelf> shelves = [new(0, pageSize)];

    /// <summary>The last frame that showed any picture on the page; −1 for none.</summary>
    public long LastSeenFrame => shelves.Max(shelf => shelf.LastSeenFrame);

    /// <summary>Takes room at the end of a shelf of about the right height, which then counts as shown in this frame.</summary>
    /// <param name="frame">The number of the current frame.</param>
    /// <returns>
    /// The shelf, and pixels from its left end. Null if no shelf of about the right height has room: see <see cref="ReplaceOldest"/>.
    /// </returns>
    public (Shelf Shelf, int X)? TryAddToShelf(int width, int height, long frame)
    {
        foreach (var shelf in shelves)
            if (shelf.UsedWidth > 0 && shelf.Height >= height && shelf.Height <= height * 5 / 4 + 4 && shelf.UsedWidth + width <= pageSize)
                return TakeWidth(shelf, width, frame);
        return null;
    }

    /// <summary>
    /// The last frame that showed the shelves that <see cref="ReplaceOldest"/> would replace, −1 if they were never shown. Null if it
    /// cannot replace any, because this frame or the last one has shown them.
    /// </summary>
    public long? GetOldestFrame(int height, long frame) => FindOldestShelves(height, frame)?.LastSeenFrame;

    /// <summary>
    /// Replaces the shelves that have not been shown for longest by a new one, and takes room on it. All pictures on the old ones are lost.
    /// Only call it if <see cref="GetOldestFrame"/> is not null.
    /// </summary>
    /// <returns>The new shelf, and pixels from its left end.</returns>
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

    /// <summary>Removes all pictures, whose areas then count as replaced.</summary>
    public void Clear()
    {
        foreach (var shelf in shelves) shelf.IsReplaced = true;
        shelves.Clear();
        shelves.Add(new(0, pageSize));
    }

    /// <summary>Takes room at the end of a shelf, which then counts as shown in this frame.</summary>
    /// <returns>The shelf, and pixels from its left end.</returns>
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
    /// <returns>The index of the first shelf, their number, and the last frame that showed any of them; null if all are in use.</returns>
    (int First, int Count, long LastSeenFrame)? FindOldestShelves(int height, long frame)
    {
        (int First, int Count, long LastSeenFrame)? best = null;
        for (var first = 0; first < shelves.Count; first++)
        {
            var (totalHeight, lastSeenFrame, next) = (0, -1L, first);
            while (totalHeight < height && next < shelves.Count && shelves[next].LastSeenFrame < frame - 1)
            {
                totalHeight += shelves[next].Height;
                lastSeenFrame = Math.Max(lastSeenFrame, shelves[next++].LastSeenFrame);
            }
            if (totalHeight >= height && (best == null || lastSeenFrame < best.Value.LastSeenFrame))
                best = (first, next - first, lastSeenFrame);
        }
        return best;
    }
}
