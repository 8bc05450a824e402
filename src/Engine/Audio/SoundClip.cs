namespace Engine;

/// <summary>A sound, made of samples from −1 to 1: the same for both ears unless the right one has its own.</summary>
public sealed class SoundClip
{
    public SoundClip(int sampleRate, ReadOnlySpan<float> samples, ReadOnlySpan<float> rightSamples = default)
    {
        (SampleRate, LeftSamples) = (sampleRate, To16Bits(samples));
        RightSamples = rightSamples.IsEmpty ? LeftSamples : To16Bits(rightSamples);
    }

    public int SampleRate { get; }
    public int SampleCount => LeftSamples.Length;

    /// <summary>A short noise or call without a note: no two knocks on a door are alike.</summary>
    public bool VariesPitch { get; init; }

    /// <summary>In 16 bits, since a tune is long.</summary>
    internal short[] LeftSamples { get; }
    internal short[] RightSamples { get; }

    static short[] To16Bits(ReadOnlySpan<float> samples)
    {
        var packed = new short[samples.Length];
        for (var i = 0; i < packed.Length; i++) packed[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        return packed;
    }
}
