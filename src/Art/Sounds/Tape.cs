namespace Art;

/// <summary>A sound as a description: recipes lay tones and noises on a tape, each at its second, in hertz and loudness.</summary>
/// <param name="loop">What runs over the end goes on at the start, so that the tape joins without a seam.</param>
sealed partial class Tape(float seconds, bool loop = false, int rate = Tape.FullRate)
{
    public const int FullRate = 44100;

    readonly float[] samples = new float[(int)(seconds * rate)];
    uint dice = 0x9E3779B9;
    float air;
    float level = loop ? 0.5f : 1; // what goes on for long must not tire

    public float Seconds => seconds;

    /// <summary>Several sounds of one kind, evenly spread, each told its second and its number.</summary>
    public Tape Repeat(int times, float from, float every, Action<Tape, float, int> lay)
    {
        for (var i = 0; i < times; i++) lay(this, from + i * every, i);
        return this;
    }

    /// <summary>Several sounds of one kind at random seconds of a stretch.</summary>
    public Tape Scatter(int times, float from, float length, Action<Tape, float> lay)
    {
        for (var i = 0; i < times; i++) lay(this, from + (i + Random()) / times * length);
        return this;
    }

    /// <summary>Another tape's sound.</summary>
    public Tape Add(Tape other, float at, float loud = 1)
    {
        var under = samples.AsSpan(Index(at));
        var over = other.samples.AsSpan(0, Math.Min(other.samples.Length, under.Length));
        for (var i = 0; i < over.Length; i++) under[i] += over[i] * loud;
        return this;
    }

    /// <summary>The walls of a room: what was heard comes back after a moment, again and again, ever softer.</summary>
    public Tape Echo(float after, float loud)
    {
        var back = Index(after);
        for (var i = back; i < samples.Length; i++) samples[i] += samples[i - back] * loud;
        return this;
    }

    /// <summary>From 0 to 1, the same in every run.</summary>
    public float Random()
    {
        dice ^= dice << 13;
        dice ^= dice >> 17;
        dice ^= dice << 5;
        return (dice >> 8) / (float)(1 << 24);
    }

    public float Random(float from, float to) => from + (to - from) * Random();

    /// <summary>Makes the whole sound quieter than its kind.</summary>
    public Tape Soft(float by = 0.6f)
    {
        level *= by;
        return this;
    }

    /// <summary>The finished sound, as loud to the ear as every other.</summary>
    public SoundClip Clip()
    {
        if (!loop) SoftenEdges();
        Mastering.Level(samples, rate, level);
        return new SoundClip(rate, samples);
    }

    float Noise() => 2 * Random() - 1;

    /// <summary>Noise without its sharp end.</summary>
    float Air() => air += (Noise() - air) * 0.3f;

    int Index(float at) => (int)(at * rate);

    void Put(int i, float sample)
    {
        if (i < samples.Length) samples[i] += sample;
        else if (loop) samples[i % samples.Length] += sample;
    }

    void SoftenEdges()
    {
        var (rise, fall) = (Math.Min(rate / 1000, samples.Length), Math.Min(rate / 50, samples.Length));
        for (var i = 0; i < rise; i++) samples[i] *= i / (float)rise;
        for (var i = 0; i < fall; i++) samples[^(i + 1)] *= i / (float)fall;
    }
}
