using System.Runtime.InteropServices;

namespace Art;

/// <summary>
/// A sound as a description: recipes lay tones and noises on a tape, each at its second, in hertz and loudness.
/// A tune's tapes are large. They lie outside the collected memory, so that they are gone as soon as somebody disposes of them.
/// </summary>
/// <param name="loop">What runs over the end goes on at the start, so that the tape joins without a seam.</param>
sealed unsafe partial class SoundBuilder(float totalDuration, bool loop = false, int sampleRate = SoundBuilder.DefaultSampleRate,
    uint seed = 1) : IDisposable
{
    public const int DefaultSampleRate = 44100;

    readonly int sampleCount = (int)(totalDuration * sampleRate);
    float* buffer = (float*)NativeMemory.AllocZeroed((nuint)(totalDuration * sampleRate), sizeof(float));
    uint randomState = seed * 0x9E3779B9;
    float softNoise;
    float volumeFactor = loop ? 0.5f : 1; // what goes on for long must not tire
    bool hasNotes;
    SoundBuilder? rightChannel;

    public float TotalDuration => totalDuration;

    Span<float> Samples => new(buffer, sampleCount);

    public void Dispose()
    {
        NativeMemory.Free(buffer);
        buffer = null;
        rightChannel?.Dispose();
    }

    /// <summary>Several sounds of one kind, evenly spread, each told its second and its number.</summary>
    public SoundBuilder Repeat(int count, float startTime, float interval, Action<SoundBuilder, float, int> addSound)
    {
        for (var i = 0; i < count; i++) addSound(this, startTime + i * interval, i);
        return this;
    }

    /// <summary>Several sounds of one kind at random seconds of a stretch.</summary>
    public SoundBuilder Scatter(int count, float startTime, float duration, Action<SoundBuilder, float> addSound)
    {
        for (var i = 0; i < count; i++) addSound(this, startTime + (i + Random()) / count * duration);
        return this;
    }

    /// <summary>Another tape's sound.</summary>
    public SoundBuilder Add(SoundBuilder other, float startTime, float volume = 1)
    {
        var target = Samples[ToSampleCount(startTime)..];
        var source = other.Samples[..Math.Min(other.Samples.Length, target.Length)];
        for (var i = 0; i < source.Length; i++) target[i] += source[i] * volume;
        return this;
    }

    /// <summary>Takes back the last seconds until nothing is left.</summary>
    public SoundBuilder FadeOut(float duration)
    {
        var count = Math.Min(ToSampleCount(duration), Samples.Length);
        for (var i = 0; i < count; i++) Samples[^(i + 1)] *= i / (float)count;
        return this;
    }

    /// <summary>A hall: its walls send the sound back many times, ever softer and duller, and its corners scatter it.</summary>
    public SoundBuilder AddReverb(float roomSize, float volume)
    {
        var combFilters = Array.ConvertAll([0.0297f, 0.0371f, 0.0411f, 0.0437f], delay => new float[ToSampleCount(delay * roomSize)]);
        var allPassFilters = Array.ConvertAll([0.0051f, 0.0017f], delay => new float[ToSampleCount(delay * roomSize)]);
        var (dampedEchoes, bass) = (new float[combFilters.Length], 0f);
        for (var i = 0; i < Samples.Length; i++)
        {
            bass += (Samples[i] - bass) * 0.05f; // would only boom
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

    /// <summary>Makes all above some pitch twice as strong.</summary>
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

    /// <summary>From 0 to 1, the same in every run.</summary>
    public float Random()
    {
        randomState ^= randomState << 13;
        randomState ^= randomState >> 17;
        randomState ^= randomState << 5;
        return (randomState >> 8) / (float)(1 << 24);
    }

    public float Random(float min, float max) => min + (max - min) * Random();

    /// <summary>Makes the whole sound quieter than its kind.</summary>
    public SoundBuilder ScaleVolume(float factor)
    {
        volumeFactor *= factor;
        return this;
    }

    /// <summary>Places the listener between two loops of one length: each ear hears its own, and softly the other one.</summary>
    public SoundBuilder WithRightChannel(SoundBuilder right)
    {
        rightChannel = right;
        return this;
    }

    /// <summary>The finished sound, as loud to the ear as every other.</summary>
    public SoundClip ToClip()
    {
        if (!loop) FadeEdges();
        Mastering.SetLoudness(Samples, sampleRate, volumeFactor);
        if (rightChannel == null) return new SoundClip(sampleRate, Samples) { VariesPitch = !loop && !hasNotes && totalDuration <= 2 };
        Mastering.SetLoudness(rightChannel.Samples, sampleRate, volumeFactor);
        return new SoundClip(sampleRate, MixEar(Samples, rightChannel.Samples), MixEar(rightChannel.Samples, Samples));
    }

    /// <summary>Two tapes of one length as one sound, each for its ear, as loud as every other piece of music.</summary>
    public SoundClip ToMusicClip(SoundBuilder right)
    {
        FadeEdges();
        right.FadeEdges();
        Mastering.SetMusicLoudness(Samples, right.Samples, sampleRate);
        return new SoundClip(sampleRate, Samples, right.Samples);
    }

    static float[] MixEar(Span<float> ownChannel, Span<float> otherChannel)
    {
        var (ownVolume, otherVolume) = MathF.SinCos(1.2f);
        var mixed = new float[ownChannel.Length];
        for (var i = 0; i < mixed.Length; i++) mixed[i] = ownVolume * ownChannel[i] + otherVolume * otherChannel[i];
        return mixed;
    }

    float NextNoise() => 2 * Random() - 1;

    /// <summary>Noise without its sharp end.</summary>
    float NextSoftNoise() => softNoise += (NextNoise() - softNoise) * 0.3f;

    int ToSampleCount(float seconds) => (int)(seconds * sampleRate);

    void AddSample(int index, float sample)
    {
        if (index < Samples.Length) Samples[index] += sample;
        else if (loop) Samples[index % Samples.Length] += sample;
    }

    void FadeEdges()
    {
        var count = Math.Min(sampleRate / 1000, Samples.Length);
        for (var i = 0; i < count; i++) Samples[i] *= i / (float)count;
        FadeOut(0.02f);
    }
}
