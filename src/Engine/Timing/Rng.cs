namespace Engine;

/// <summary>A random source whose numbers stay the same for a seed, in every version.</summary>
public sealed class Rng
{
    public Rng() => throw new NotImplementedException();
    public Rng(int seed) => throw new NotImplementedException();

    /// <summary>The source of everything that is only looked at.</summary>
    public static Rng Shared { get; internal set; } = null!;

    /// <summary>From 0, included, to 1, excluded.</summary>
    public double NextDouble() => throw new NotImplementedException();

    public int Next(int below) => throw new NotImplementedException();
    public int Next(int from, int below) => throw new NotImplementedException();

    /// <summary>Both ends included.</summary>
    public float Float(float from, float to) => throw new NotImplementedException();

    /// <summary>The upper end excluded, in either order; equal ends give that number.</summary>
    public int Range(int a, int b) => throw new NotImplementedException();
}
