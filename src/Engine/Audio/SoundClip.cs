namespace Engine;

/// <summary>A sound, made of samples from −1 to 1: the same for both ears unless the right one has its own.</summary>
public sealed class SoundClip
{
    public SoundClip(int rate, float[] samples, float[]? right = null)
    {
        (Rate, Data) = (rate, Pack(samples));
        Right = right == null ? Data : Pack(right);
    }

    public int Rate { get; }
    public int Samples => Data.Length;

    /// <summary>A short noise without a note: no two knocks on a door are alike.</summary>
    public bool Varies { get; init; }

    /// <summary>In 16 bits, since a tune is long.</summary>
    internal short[] Data { get; }
    internal short[] Right { get; }

    static short[] Pack(float[] samples) => Array.ConvertAll(samples, static sample => (short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
}
