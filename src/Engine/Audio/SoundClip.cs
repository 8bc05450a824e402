namespace Engine;

/// <summary>A sound, made of samples from −1 to 1: the same for both ears unless the right one has its own.</summary>
public sealed class SoundClip
{
    public SoundClip(int rate, ReadOnlySpan<float> samples, ReadOnlySpan<float> right = default)
    {
        (Rate, Data) = (rate, Pack(samples));
        Right = right.IsEmpty ? Data : Pack(right);
    }

    public int Rate { get; }
    public int Samples => Data.Length;

    /// <summary>A short noise or call without a note: no two knocks on a door are alike.</summary>
    public bool Varies { get; init; }

    /// <summary>In 16 bits, since a tune is long.</summary>
    internal short[] Data { get; }
    internal short[] Right { get; }

    static short[] Pack(ReadOnlySpan<float> samples)
    {
        var packed = new short[samples.Length];
        for (var i = 0; i < packed.Length; i++) packed[i] = (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        return packed;
    }
}
