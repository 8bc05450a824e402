namespace Engine;

/// <summary>A random source whose numbers stay the same for a seed, in every version.</summary>
public sealed class Rng
{
    ulong state;

    public Rng() : this(Random.Shared.Next()) { }
    public Rng(int seed) => state = (uint)(Seed = seed);

    public int Seed { get; }

    /// <summary>The source of everything that is only looked at.</summary>
    public static Rng Shared { get; internal set; } = new();

    /// <summary>Goes on with another seed.</summary>
    public static void ReseedShared() => Shared = new();

    /// <summary>From 0, included, to 1, excluded.</summary>
    public double NextDouble() => (NextBits() >> 11) / (double)(1L << 53);

    public int Next(int below) => Next(0, below);

    /// <summary>A number from <paramref name="from"/> on and below <paramref name="below"/>; the first when there is none.</summary>
    public int Next(int from, int below)
    {
        var count = Math.Max((long)below - from, 1);
        return (int)(from + (long)((NextBits() >> 32) * (ulong)count >> 32));
    }

    /// <summary>Both ends included.</summary>
    public float Float(float from, float to)
    {
        const int Steps = (1 << 24) - 1;
        var fraction = (NextBits() >> 40) / (double)Steps;
        return (float)(from + ((double)to - from) * fraction);
    }

    /// <summary>The upper end excluded, in either order; equal ends give that number.</summary>
    public int Range(int a, int b) => Next(Math.Min(a, b), Math.Max(a, b));

    // A counter whose bits are stirred: two multiplications spread each bit over all others.
    ulong NextBits()
    {
        state += 0x9E3779B97F4A7C15;
        var bits = (state ^ state >> 30) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
        return bits ^ bits >> 31;
    }
}
