namespace Engine;

/// <summary>A random source. The same seed gives the same numbers in every version of the game.</summary>
public sealed class Rng
{
    ulong state;

    public Rng() : this(Random.Shared.Next()) { }
    public Rng(int seed) => state = (uint)(Seed = seed);

    /// <summary>The seed with which the source has begun.</summary>
    public int Seed { get; }

    /// <summary>The source that the whole program shares: for all that is seen and heard, and for new content such as orders.</summary>
    public static Rng Shared { get; internal set; } = new();

    /// <summary>Replaces <see cref="Shared"/> by a source with a random seed.</summary>
    public static void ReseedShared() => Shared = new();

    /// <summary>A number from 0 (included) to 1 (excluded).</summary>
    public double NextDouble() => (NextBits() >> 11) / (double)(1L << 53);

    /// <summary>A whole number from 0 (included) to <paramref name="below"/> (excluded), or 0 if that range is empty.</summary>
    public int Next(int below) => Next(0, below);

    /// <summary>
    /// A whole number from <paramref name="from"/> (included) to <paramref name="below"/> (excluded), or <paramref name="from"/> if that
    /// range is empty.
    /// </summary>
    public int Next(int from, int below)
    {
        var count = Math.Max((long)below - from, 1);
        return (int)(from + (long)((NextBits() >> 32) * (ulong)count >> 32));
    }

    /// <summary>A number between the two, both included.</summary>
    public float Float(float from, float to)
    {
        const int Steps = (1 << 24) - 1;
        var fraction = (NextBits() >> 40) / (double)Steps;
        return (float)(from + ((double)to - from) * fraction);
    }

    /// <summary>
    /// A whole number from the smaller argument (included) to the larger one (excluded). Equal arguments give that number.
    /// </summary>
    public int Range(int a, int b) => Next(Math.Min(a, b), Math.Max(a, b));

    /// <summary>
    /// The next 64 random bits. The state is a counter whose bits are mixed: the two multiplications spread each bit over all others.
    /// </summary>
    ulong NextBits()
    {
        state += 0x9E3779B97F4A7C15;
        var bits = (state ^ state >> 30) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
        return bits ^ bits >> 31;
    }
}
