namespace Art;

/// <summary>Gives all sounds the same perceived loudness.</summary>
static class Mastering
{
    /// <summary>The usual result of <see cref="MeasureLoudness"/> for a sound.</summary>
    const float TargetLoudness = 0.085f;
    /// <summary>The root mean square of a whole piece of music, measured without its bass.</summary>
    const float MusicTargetLoudness = 0.086f;
    /// <summary>The largest sample. 1 would be the limit of the format.</summary>
    const float MaxPeak = 0.9f;

    /// <summary>
    /// Changes the samples so that the sound has the usual loudness. Peaks that would be too high are compressed. Silence stays silent.
    /// </summary>
    /// <param name="factor">Makes it louder or quieter than usual.</param>
    public static void SetLoudness(Span<float> samples, int sampleRate, float factor)
    {
        var loudness = MeasureLoudness(samples, sampleRate);
        if (loudness <= 0) return;
        var gain = TargetLoudness * factor / loudness;
        for (var i = 0; i < samples.Length; i++) samples[i] = LimitPeak(samples[i] * gain);
    }

    /// <summary>
    /// Changes the samples so that the music has the usual loudness on average. Before peaks that would be too high, the volume falls
    /// gently.
    /// </summary>
    public static void SetMusicLoudness(Span<float> left, Span<float> right, int sampleRate)
    {
        var gain = MusicTargetLoudness / MathF.Sqrt((MeasurePower(left, sampleRate) + MeasurePower(right, sampleRate)) / 2);
        var windowSize = sampleRate / 50;
        var maxGains = new float[left.Length / windowSize + 1];
        for (var i = 0; i < left.Length; i++)
            maxGains[i / windowSize] = Math.Min(maxGains[i / windowSize] is 0 ? gain : maxGains[i / windowSize],
                MaxPeak / MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
        // Each window takes the smallest gain of its neighbours, so that no peak is too high. The averages then avoid sudden steps.
        var minGains = CombineNeighbours(maxGains, 2, neighbours => neighbours.Min());
        var smoothGains = CombineNeighbours(minGains, 1, neighbours => neighbours.Average());
        for (var i = 0; i < left.Length; i++)
        {
            var windowPosition = Math.Clamp(i / (float)windowSize - 0.5f, 0, smoothGains.Length - 1);
            var currentGain = float.Lerp(smoothGains[(int)windowPosition],
                smoothGains[Math.Min((int)windowPosition + 1, smoothGains.Length - 1)], windowPosition % 1);
            (left[i], right[i]) = (left[i] * currentGain, right[i] * currentGain);
        }

        static float[] CombineNeighbours(float[] values, int radius, Func<IEnumerable<float>, float> combine) =>
            [.. values.Select((_, i) => combine(values.Skip(i - radius).Take(radius + 1 + Math.Min(i, radius))))];
    }

    /// <summary>The average power of a sound without its bass, which the ear hardly notices.</summary>
    static float MeasurePower(ReadOnlySpan<float> samples, int sampleRate)
    {
        var (smoothing, bass, totalPower) = (1 - MathF.Exp(-MathF.Tau * 250 / sampleRate), 0f, 0.0);
        foreach (var sample in samples)
        {
            bass += (sample - bass) * smoothing;
            totalPower += (sample - bass) * (sample - bass);
        }
        return (float)(totalPower / samples.Length);
    }

    /// <summary>
    /// The perceived loudness: the root mean square of the loudest fifth of a second. Bass counts less, as it does for the ear.
    /// </summary>
    public static float MeasureLoudness(ReadOnlySpan<float> samples, int sampleRate)
    {
        const int PartsPerWindow = 4;
        var partSize = sampleRate / 5 / PartsPerWindow;
        var smoothing = 1 - MathF.Exp(-MathF.Tau * 250 / sampleRate);
        var powers = new float[samples.Length / partSize + PartsPerWindow];
        var bass = 0f;
        for (var (partIndex, i) = (PartsPerWindow - 1, 0); i < samples.Length; partIndex++)
            for (var end = Math.Min(i + partSize, samples.Length); i < end; i++)
            {
                bass += (samples[i] - bass) * smoothing;
                powers[partIndex] += (samples[i] - bass) * (samples[i] - bass);
            }
        var maxPower =
            Enumerable.Range(0, powers.Length - PartsPerWindow + 1).Max(p => powers[p] + powers[p + 1] + powers[p + 2] + powers[p + 3]);
        return MathF.Sqrt(maxPower / (partSize * PartsPerWindow));
    }

    /// <summary>Compresses samples above a limit, so that none exceeds <see cref="MaxPeak"/>.</summary>
    static float LimitPeak(float sample)
    {
        const float LinearRange = 0.6f;
        var excess = MathF.Abs(sample) - LinearRange;
        return excess <= 0 ? sample
            : MathF.CopySign(LinearRange + (MaxPeak - LinearRange) * MathF.Tanh(excess / (MaxPeak - LinearRange)), sample);
    }
}
