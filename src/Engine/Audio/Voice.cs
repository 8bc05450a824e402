namespace Engine;

/// <summary>One clip while it plays. The main thread controls it; the sound thread advances and mixes it.</summary>
sealed class Voice(SoundClip clip, float pitchBend)
{
    /// <summary>The value of <see cref="seekPosition"/> when the main thread has not moved the voice.</summary>
    const int NoSeek = -1;

    /// <summary>The value of <see cref="currentVolume"/> until the voice is first heard.</summary>
    const int NotHeard = -1;

    readonly PitchShifter pitchShifter = new(clip);

    /// <summary>The next sample to play, as a position in the clip.</summary>
    double position;

    /// <summary>The position to which the main thread has moved the voice, until the sound thread takes it over.</summary>
    int seekPosition = NoSeek;

    /// <summary>The volume that the source asks for. The sound reaches it at the end of the next block.</summary>
    float volume;

    /// <summary>A factor for the speed of the clip; 1 is normal.</summary>
    float speed = 1;

    /// <summary>The volume that is heard now.</summary>
    float currentVolume = NotHeard;

    /// <summary>True repeats the clip.</summary>
    volatile bool loop;

    /// <summary>True after <see cref="FadeOut"/>: the next block is the last one.</summary>
    volatile bool released;

    /// <summary>See <see cref="HasEnded"/>.</summary>
    volatile bool hasEnded;

    /// <summary>True once nothing more will be heard, at the end of the clip or after <see cref="FadeOut"/>.</summary>
    public bool HasEnded => hasEnded;

    /// <summary>The position in the clip, in samples. Setting it makes the sound thread go on from there.</summary>
    public int Position
    {
        get => Volatile.Read(ref seekPosition) is var seekTarget and not NoSeek ? seekTarget : (int)Volatile.Read(ref position);
        set => Volatile.Write(ref seekPosition, value);
    }

    /// <summary>Ends the voice: at once if it has not been heard yet, otherwise it fades out within the next block.</summary>
    public void FadeOut()
    {
        released = true;
        if (Volatile.Read(ref currentVolume) < 0) hasEnded = true;
    }

    /// <summary>Sets how the voice sounds from the next block on.</summary>
    /// <param name="volume">1 is as loud as recorded.</param>
    /// <param name="speed">A factor; 1 is normal.</param>
    /// <param name="loop">True repeats the clip.</param>
    public void Configure(float volume, float speed, bool loop) =>
        (this.volume, this.speed, this.loop) = (volume, Math.Max(0, speed), loop);

    /// <summary>Adds the next samples to <paramref name="output"/>, left and right in turn, and advances by them.</summary>
    public void Mix(Span<float> output)
    {
        var start = TakePosition();
        var step = speed * clip.SampleRate / (double)Mixer.SampleRate;
        var targetVolume = released ? 0 : volume;
        if (currentVolume < 0) currentVolume = start > 0 || loop ? 0 : targetVolume; // in the middle of a wave, full volume would click
        var count = output.Length / Mixer.ChannelCount;
        var volumeStep = (targetVolume - currentVolume) / count;
        var isPitchBent = MathF.Abs(pitchBend - 1) > 0.01f;
        for (var i = 0; i < count; i++, currentVolume += volumeStep)
        {
            var samplePosition = start + i * step;
            if (samplePosition >= clip.SampleCount && !loop) break;
            var (left, right) = isPitchBent ? pitchShifter.NextSample(samplePosition, step * pitchBend, loop)
                : Interpolate(clip, samplePosition, loop);
            output[2 * i] += currentVolume * left;
            output[2 * i + 1] += currentVolume * right;
        }
        currentVolume = targetVolume;
        MoveTo(start + count * step);
    }

    /// <summary>Advances as if the voice were heard.</summary>
    public void AdvanceSilently(double seconds) => MoveTo(TakePosition() + seconds * speed * clip.SampleRate);

    /// <summary>The values for both ears at a position between two samples, from −1 to 1.</summary>
    public static (float Left, float Right) Interpolate(SoundClip clip, double position, bool loop)
    {
        var left = Interpolate(clip.LeftSamples, position, loop);
        return (left, clip.RightSamples == clip.LeftSamples ? left : Interpolate(clip.RightSamples, position, loop));
    }

    /// <summary>The value at a position between two samples, on a curve through the four samples around it. From −1 to 1.</summary>
    static float Interpolate(short[] data, double position, bool loop)
    {
        var i = (int)position;
        var t = (float)(position - i);
        float a = GetSample(data, i - 1, loop), b = GetSample(data, i, loop);
        float c = GetSample(data, i + 1, loop), d = GetSample(data, i + 2, loop);
        return (b + t * 0.5f * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)))) / short.MaxValue;
    }

    /// <summary>The sample at an index. Before and behind the clip it is 0, unless the clip is repeated.</summary>
    public static float GetSample(short[] data, int sample, bool loop) => (uint)sample < (uint)data.Length ? data[sample]
        : loop ? data[(sample % data.Length + data.Length) % data.Length] : 0;

    /// <summary>The position from which to go on, after a possible move by the main thread.</summary>
    double TakePosition() => Interlocked.Exchange(ref seekPosition, NoSeek) is var seekTarget and not NoSeek ? seekTarget : position;

    /// <summary>Goes on from a position. Behind the end of its clip, the voice ends.</summary>
    void MoveTo(double newPosition)
    {
        Volatile.Write(ref position, loop ? newPosition % clip.SampleCount : newPosition);
        if (released || !loop && newPosition >= clip.SampleCount) hasEnded = true;
    }
}
