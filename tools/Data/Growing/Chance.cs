using Content;

namespace Tools.Data.Growing;

/// <summary>The same chance for the same seed.</summary>
sealed class Chance(int seed) : IDraws
{
    readonly Random random = new(seed);

    public double Unit() => random.NextDouble();
    public int Below(int count) => random.Next(count);
    public float Value() => random.NextSingle();
    public int Range(int from, int below) => random.Next(from, below);
}
