namespace Content;

/// <summary>Where chance comes from: a source of its own for each request, and one that the whole program shares.</summary>
public interface IRandomSource
{
    /// <summary>The request's own: from 0, included, to 1, excluded.</summary>
    double NextDouble();

    /// <summary>The request's own: from 0 to below the count; 0 when that is 0.</summary>
    int NextIndex(int count);

    /// <summary>The shared one: from 0 to 1, both included.</summary>
    float SharedFloat();

    /// <summary>The shared one: the upper end excluded.</summary>
    int SharedInRange(int from, int below);
}

static class RandomExtensions
{
    /// <summary>Chooses one by its weight, with the shared source.</summary>
    public static T PickWeighted<T>(this IRandomSource random, IReadOnlyList<T> items, Func<T, int> weight)
    {
        double remaining = random.SharedFloat() * (float)items.Sum(weight);
        foreach (var item in items)
            if ((remaining -= weight(item)) <= 0) return item;
        return items[^1];
    }

    public static void Shuffle<T>(this IRandomSource random, IList<T> items)
    {
        for (var i = 0; i < items.Count; i++)
        {
            var other = random.SharedInRange(i, items.Count);
            (items[i], items[other]) = (items[other], items[i]);
        }
    }

    /// <summary>Chooses the place of one by chances in percent, with the request's own source.</summary>
    /// <param name="fallback">The place when the chances do not reach.</param>
    public static int PickIndexByPercent<T>(this IRandomSource random, IReadOnlyList<T> items, Func<T, int> chance, int fallback)
    {
        var (roll, sum) = (random.NextIndex(101), 0);
        for (var i = 0; i < items.Count; i++)
            if ((sum += chance(items[i])) >= roll) return i;
        return fallback;
    }

    /// <param name="fraction">The part of the way from one number to the other.</param>
    public static double Interpolate(double low, double high, double fraction) => low + (high - low) * fraction;

    public static int RoundToInt(double number) => (int)Math.Round(number, MidpointRounding.AwayFromZero);
}
