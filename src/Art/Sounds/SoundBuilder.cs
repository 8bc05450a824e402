using System.Runtime.InteropServices;

namespace Art;

/// <summary>
/// Builds a sound from tones and noises. Times are in seconds, and a volume of 1 is normal. The buffer can be large: <see cref="Dispose"/>
/// frees it at once.
/// </summary>
/// <param name="loop">Tones that last beyond the end continue at the start, so that the sound can be repeated without a gap.</param>
/// <param name="seed">Another seed gives other random noises and times.</param>
sealed unsafe partial class SoundBuilder(float totalDuration, bool loop = false, int sampleRate = SoundBuilder.DefaultSampleRate,
    uint seed = 1) : IDisposable
{
    public const int DefaultSampleRate = 44100;

    readonly int sampleCount = (int)(totalDuration * sampleRate);
    float* buffer = (float*)NativeMemory.AllocZeroed((nuint)(totalDuration * sampleRate), sizeof(float));
    uint randomState = seed * 0x9E3779B9;
    /// <summary>The sample that <see cref="NextSoftNoise"/> returned last.</summary>
    float softNoise;
    /// <summary>The loudness compared to the usual one. Loops are quieter, as the player hears them for a long time.</summary>
    float volumeFactor = loop ? 0.5f : 1;
    /// <summary>True if the sound contains musical notes, whose pitch must not vary.</summary>
    bool hasNotes;
    /// <summary>Null if the sound is mono. This builder also frees it.</summary>
    SoundBuilder? rightChannel;

    public float TotalDuration => totalDuration;

    /// <summary>The sound as it is now, a number for each sample. Zero is silence.</summary>
    Span<float> Samples => new(buffer, sampleCount);

    /// <summary>Frees the buffers of the sound and of its right channel. The builder cannot be used any more.</summary>
    public void Dispose()
    {
        NativeMemory.Free(buffer);
        buffer = null;
        rightChannel?.Dispose();
    }

    /// <summary>Adds a sound several times at even intervals.</summary>
    /// <param name="addSound">Adds one of them. It gets this builder, the start time and the index.</param>
    public SoundBuilder Repeat(int count, float startTime, float interval, Action<SoundBuilder, float, int> addSound)
    {
        for (var i = 0; i < count; i++) addSound(this, startTime + i * interval, i);
        return this;
    }

    /// <summary>Adds a sound several times at random times of a period.</summary>
    /// <param name="addSound">Adds one of them. It gets this builder and the start time.</param>
    public SoundBuilder Scatter(int count, float startTime, float duration, Action<SoundBuilder, float> addSound)
    {
        for (var i = 0; i < count; i++) addSound(this, startTime + (i + Random()) / count * duration);
        return this;
    }

    /// <summary>Adds the sound of another builder, which stays as it is. If it is too long, its end is cut off, in a loop too.</summary>
    public SoundBuilder Add(SoundBuilder other, float startTime, float volume = 1)
    {
        var target = Samples[ToSampleCount(startTime)..];
        var source = other.Samples[..Math.Min(other.Samples.Length, target.Length)];
        for (var i = 0; i < source.Length; i++) target[i] += source[i] * volume;
        return this;
    }

    /// <summary>Fades the end of the sound to silence.</summary>
    public SoundBuilder FadeOut(float duration)
    {
        var count = Math.Min(ToSampleCount(duration), Samples.Length);
        for (var i = 0; i < count; i++) Samples[^(i + 1)] *= i / (float)count;
        return this;
    }

    /// <summary>
    /// Adds the echo of a room. The comb filters repeat the sound, each time quieter and duller; the all-pass filters blur the echoes.
    /// </summary>
    /// <param name="roomSize">Multiplies the delays of the echoes. At 1, the first ones come after 30 to 44 milliseconds.</param>
    /// <param name="volume">The volume of the echo. The sound itself stays as loud as it is.</param>
    public SoundBuilder AddReverb(float roomSize, float volume)
    {
        var combFilters = Array.ConvertAll([0.0297f, 0.0371f, 0.0411f, 0.0437f], delay => new float[ToSampleCount(delay * roomSize)]);
        var allPassFilters = Array.ConvertAll([0.0051f, 0.0017f], delay => new float[ToSampleCount(delay * roomSize)]);
        var (dampedEchoes, bass) = (new float[combFilters.Length], 0f);
        for (var i = 0; i < Samples.Length; i++)
        {
            bass += (Samples[i] - bass) * 0.05f; // has no echo, as it would boom
            var echo = 0f;
            for (var w = 0; w < combFilters.Length; w++)
            {
                ref var delayed = ref combFilters[w][i % combFilters[w].Length];
                echo += delayed;
                dampedEchoes[w] += (delayed - dampedEchoes[w]) * 0.65f;
                delayed = Samples[i] - bass + 0.8f * dampedEchoes[w];
            }
            foreach (var filter in allPassFilters)
            {
                ref var delayed = ref filter[i % filter.Length];
                var scattered = echo + 0.5f * delayed;
                (echo, delayed) = (delayed - 0.5f * scattered, scattered);
            }
            Samples[i] += echo * volume;
        }
        return this;
    }

    /// <summary>Doubles the volume of everything above this frequency.</summary>
    public SoundBuilder BoostTreble(float hertz)
    {
        var (smoothing, bass) = (1 - MathF.Exp(-MathF.Tau * hertz / sampleRate), 0f);
        foreach (ref var sample in Samples)
        {
            bass += (sample - bass) * smoothing;
            sample += sample - bass;
        }
        return this;
    }

    /// <summary>A random number from 0 up to, but not including, 1. The same seed always gives the same numbers.</summary>
    public float Random()
    {
        randomState ^= randomState << 13;
        randomState ^= randomState >> 17;
        randomState ^= randomState << 5;
        return (randomState >> 8) / (float)(1 << 24);
    }

    /// <summary>A random number from min up to, but not including, max.</summary>
    public float Random(float min, float max) => min + (max - min) * Random();

    /// <summary>
    /// Makes the clip of <see cref="ToClip"/> louder or quieter than other sounds. Further factors are multiplied. Music ignores it.
    /// </summary>
    public SoundBuilder ScaleVolume(float factor)
    {
        volumeFactor *= factor;
        return this;
    }

    /// <summary>
    /// Makes the sound stereo, with this builder as its left channel. The right one must have the same duration, and is freed with this
    /// one.
    /// </summary>
    public SoundBuilder WithRightChannel(SoundBuilder right)
    {
        rightChannel = right;
        return this;
    }

    /// <summary>
    /// The finished sound. All seem equally loud, loops half as loud, unless <see cref="ScaleVolume"/> was called. Call this only once: it
    /// changes the samples.
    /// </summary>
    public SoundClip ToClip()
    {
        if (!loop) FadeEdges();
        Mastering.SetLoudness(Samples, sampleRate, volumeFactor);
        if (rightChannel == null) return new SoundClip(sampleRate, Samples) { VariesPitch = !loop && !hasNotes && totalDuration <= 2 };
        Mastering.SetLoudness(rightChannel.Samples, sampleRate, volumeFactor);
        return new SoundClip(sampleRate, MixEar(Samples, rightChannel.Samples), MixEar(rightChannel.Samples, Samples));
    }

    /// <summary>
    /// The finished stereo music, with this builder as its left channel. Both channels must have the same duration. Call this only once: it
    /// changes their samples.
    /// </summary>
    public SoundClip ToMusicClip(SoundBuilder right)
    {
        FadeEdges();
        right.FadeEdges();
        Mastering.SetMusicLoudness(Samples, right.Samples, sampleRate);
        return new SoundClip(sampleRate, Samples, right.Samples);
    }

    /// <summary>The samples for one ear: its own channel, and more quietly the other one.</summary>
    static float[] MixEar(Span<float> ownChannel, Span<float> otherChannel)
    {
        var (ownVolume, otherVolume) = MathF.SinCos(1.2f);
        var mixed = new float[ownChannel.Length];
        for (var i = 0; i < mixed.Length; i++) mixed[i] = ownVolume * ownChannel[i] + otherVolume * otherChannel[i];
        return mixed;
    }

    /// <summary>The next sample of white noise, from −1 to 1.</summary>
    float NextNoise() => 2 * Random() - 1;

    /// <summary>The next sample of noise with less treble.</summary>
    float NextSoftNoise() => softNoise += (NextNoise() - softNoise) * 0.3f;

    int ToSampleCount(float seconds) => (int)(seconds * sampleRate);

    /// <summary>Adds a value to a sample. Behind the end nothing is added, but a loop continues at its start.</summary>
    void AddSample(int index, float sample)
    {
        if (index < Samples.Length) Samples[index] += sample;
        else if (loop) Samples[index % Samples.Length] += sample;
    }

    /// <summary>Fades in and out very briefly, so that the sound does not click.</summary>
    void FadeEdges()
    {
        var count = Math.Min(sampleRate / 1000, Samples.Length);
        for (var i = 0; i < count; i++) Samples[i] *= i / (float)count;
        FadeOut(0.02f);
    }
}
