namespace Content;

/// <summary>Random numbers from two sources: one that belongs to a single request, and one that the whole program shares.</summary>
public interface IRandomSource
{
    /// <summary>From the request's source: at least 0, less than 1.</summary>
    double NextDouble();

    /// <summary>From the request's source: at least 0, less than <paramref name="count"/>. Returns 0 when the count is 0.</summary>
    int NextIndex(int count);

    /// <summary>From the shared source: from 0 to 1, both included.</summary>
    float NextSharedFloat();

    /// <summary>From the shared source: at least <paramref name="from"/>, less than <paramref name="below"/>.</summary>
    int NextSharedInRange(int from, int below);
}

static class RandomExtensions
{
    /// <summary>Picks an item with the shared source; a higher weight makes it more likely.</summary>
    public static T PickWeighted<T>(this IRandomSource random, IReadOnlyList<T> items, Func<T, int> weight)
    {
        double remaining = random.NextSharedFloat() * (float)items.Sum(weight);
        foreach (var item in items)
            if ((remaining -= weight(item)) <= 0) return item;
        return items[^1];
    }

    /// <summary>Puts the items of the list in random order, with the shared source.</summary>
    public static void Shuffle<T>(this IRandomSource random, IList<T> items)
    {
        for (var i = 0; i < items.Count; i++)
        {
            var other = random.NextSharedInRange(i, items.Count);
            (items[i], items[other]) = (items[other], items[i]);
        }
    }

    /// <summary>Picks an item by its chance in percent, with the request's source, and returns its index.</summary>
    /// <param name="fallback">Returned when the chances add up to less than the number drawn.</param>
    public static int PickIndexByPercent<T>(this IRandomSource random, IReadOnlyList<T> items, Func<T, int> chance, int fallback)
    {
        var (roll, sum) = (random.NextIndex(101), 0);
        for (var i = 0; i < items.Count; i++)
            if ((sum += chance(items[i])) >= roll) return i;
        return fallback;
    }

    /// <summary>A number between <paramref name="low"/> and <paramref name="high"/>.</summary>
    /// <param name="fraction">0 gives <paramref name="low"/>, 1 gives <paramref name="high"/>.</param>
    public static double Interpolate(double low, double high, double fraction) => low + (high - low) * fraction;

    /// <summary>Rounds to the nearest whole number. Halves are rounded away from 0.</summary>
    public static int RoundToInt(double number) => (int)Math.Round(number, MidpointRounding.AwayFromZero);
}
