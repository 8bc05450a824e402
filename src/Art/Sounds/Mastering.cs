namespace Art;

/// <summary>Makes sounds equally loud to the ear, whatever they are made of.</summary>
static class Mastering
{
    const float Target = 0.085f; // of the loudest fifth of a second, the time over which the ear sums up
    const float MusicTarget = 0.086f;
    const float Ceiling = 0.9f;

    public static void Level(Span<float> samples, int rate, float level)
    {
        var loudness = Loudness(samples, rate);
        if (loudness <= 0) return;
        var gain = Target * level / loudness;
        for (var i = 0; i < samples.Length; i++) samples[i] = Limit(samples[i] * gain);
    }

    /// <summary>
    /// Music goes on for long: all of it counts, not its loudest moment. Peaks are turned down before they come, unheard.
    /// </summary>
    public static void LevelMusic(Span<float> left, Span<float> right, int rate)
    {
        var gain = MusicTarget / MathF.Sqrt((Power(left, rate) + Power(right, rate)) / 2);
        var part = rate / 50;
        var most = new float[left.Length / part + 1];
        for (var i = 0; i < left.Length; i++)
            most[i / part] = Math.Min(most[i / part] is 0 ? gain : most[i / part],
                Ceiling / MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
        // The least around each part, then a mean: no part is louder than it may be, and no step is heard.
        var least = Around(most, 2, near => near.Min());
        var smooth = Around(least, 1, near => near.Average());
        for (var i = 0; i < left.Length; i++)
        {
            var at = Math.Clamp(i / (float)part - 0.5f, 0, smooth.Length - 1);
            var now = float.Lerp(smooth[(int)at], smooth[Math.Min((int)at + 1, smooth.Length - 1)], at % 1);
            (left[i], right[i]) = (left[i] * now, right[i] * now);
        }

        static float[] Around(float[] parts, int reach, Func<IEnumerable<float>, float> one) =>
            [.. parts.Select((_, i) => one(parts.Skip(i - reach).Take(reach + 1 + Math.Min(i, reach))))];
    }

    static float Power(ReadOnlySpan<float> samples, int rate)
    {
        var (deaf, low, power) = (1 - MathF.Exp(-MathF.Tau * 250 / rate), 0f, 0.0);
        foreach (var sample in samples)
        {
            low += (sample - low) * deaf;
            power += (sample - low) * (sample - low);
        }
        return (float)(power / samples.Length);
    }

    /// <summary>The strongest mean of a fifth of a second. Low tones count less, as they do to the ear.</summary>
    public static float Loudness(ReadOnlySpan<float> samples, int rate)
    {
        const int Parts = 4;
        var part = rate / 5 / Parts;
        var deaf = 1 - MathF.Exp(-MathF.Tau * 250 / rate);
        var powers = new float[samples.Length / part + Parts];
        var low = 0f;
        for (var (p, i) = (Parts - 1, 0); i < samples.Length; p++)
            for (var end = Math.Min(i + part, samples.Length); i < end; i++)
            {
                low += (samples[i] - low) * deaf;
                powers[p] += (samples[i] - low) * (samples[i] - low);
            }
        var best = Enumerable.Range(0, powers.Length - Parts + 1).Max(p => powers[p] + powers[p + 1] + powers[p + 2] + powers[p + 3]);
        return MathF.Sqrt(best / (part * Parts));
    }

    static float Limit(float x)
    {
        const float Knee = 0.6f;
        var over = MathF.Abs(x) - Knee;
        return over <= 0 ? x : MathF.CopySign(Knee + (Ceiling - Knee) * MathF.Tanh(over / (Ceiling - Knee)), x);
    }
}
