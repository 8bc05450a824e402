namespace Engine;

/// <summary>
/// A recorded sound. Its samples go from −1 to 1. Both ears hear the same, unless there are other samples for the right one.
/// </summary>
public sealed class SoundClip
{
    public SoundClip(int sampleRate, ReadOnlySpan<float> samples, ReadOnlySpan<float> rightSamples = default)
    {
        (SampleRate, LeftSamples) = (sampleRate, To16Bits(samples));
        RightSamples = rightSamples.IsEmpty ? LeftSamples : To16Bits(rightSamples);
    }

    /// <summary>Samples a second.</summary>
    public int SampleRate { get; }

    /// <summary>The number of samples for each ear.</summary>
    public int SampleCount => LeftSamples.Length;

    /// <summary>
    /// True for a short noise or call without a musical note. The game then varies its pitch a little each time, since no two knocks on a
    /// door sound alike.
    /// </summary>
    public bool VariesPitch { get; init; }

    /// <summary>The samples for the left ear, in 16 bits to save memory: a piece of music is long.</summary>
    internal short[] LeftSamples { get; }

    /// <summary>The same array as <see cref="LeftSamples"/> where both ears hear the same.</summary>
    internal short[] RightSamples { get; }

    /// <summary>Turns samples from −1 to 1 into whole numbers. Louder ones are cut off.</summary>
    static short[] To16Bits(ReadOnlySpan<float> samples)
    {
        var packed = new short[samples.Length];
        for (var i = 0; i < packed.Length; i++) packed[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        return packed;
    }
}
