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
        var window = rate / 5;
        var block = window / 4;
        var keep = MathF.Exp(-MathF.Tau * 250 / rate);
        var (blocks, power, best) = (new double[samples.Length / block + 1], 0.0, 0.0);
        float low = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            low += (samples[i] - low) * (1 - keep);
            var high = samples[i] - low;
            blocks[i / block] += high * high;
        }
        for (var i = 0; i < blocks.Length; i++)
        {
            power += blocks[i] - (i >= 4 ? blocks[i - 4] : 0);
            best = Math.Max(best, power);
        }
        return (float)Math.Sqrt(best / window);
    }

    static float Limit(float x)
    {
        const float knee = 0.6f;
        var over = MathF.Abs(x) - knee;
        return over <= 0 ? x : MathF.CopySign(knee + (Ceiling - knee) * MathF.Tanh(over / (Ceiling - knee)), x);
    }
}
