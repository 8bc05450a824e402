namespace Engine;

/// <summary>A sound: one channel of samples from −1 to 1.</summary>
public sealed class SoundClip(int rate, float[] samples)
{
    public int Rate { get; } = rate;
    public int Samples => Data.Length;
    internal float[] Data { get; } = samples;
}
