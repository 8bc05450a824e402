namespace Art;

/// <summary>Makes sounds equally loud to the ear, whatever they are made of.</summary>
static class Mastering
{
    const float Target = 0.085f; // of the loudest fifth of a second, the time over which the ear sums up
    const float Ceiling = 0.9f;

    public static void Level(float[] samples, int rate, float level)
    {
        var loudness = Loudness(samples, rate);
        if (loudness <= 0) return;
        var gain = Target * level / loudness;
        for (var i = 0; i < samples.Length; i++) samples[i] = Limit(samples[i] * gain);
    }

    /// <summary>The strongest mean of a fifth of a second. Low tones count less, as they do to the ear.</summary>
    public static float Loudness(float[] samples, int rate)
    {
        const int parts = 4;
        var part = rate / 5 / parts;
        var deaf = 1 - MathF.Exp(-MathF.Tau * 250 / rate);
        var powers = new float[samples.Length / part + parts];
        var low = 0f;
        for (var (p, i) = (parts - 1, 0); i < samples.Length; p++)
            for (var end = Math.Min(i + part, samples.Length); i < end; i++)
            {
                low += (samples[i] - low) * deaf;
                powers[p] += (samples[i] - low) * (samples[i] - low);
            }
        var best = Enumerable.Range(0, powers.Length - parts + 1).Max(p => powers[p] + powers[p + 1] + powers[p + 2] + powers[p + 3]);
        return MathF.Sqrt(best / (part * parts));
    }

    static float Limit(float x)
    {
        const float knee = 0.6f;
        var over = MathF.Abs(x) - knee;
        return over <= 0 ? x : MathF.CopySign(knee + (Ceiling - knee) * MathF.Tanh(over / (Ceiling - knee)), x);
    }
}
