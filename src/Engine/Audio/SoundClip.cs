namespace Engine;

/// <summary>A sound: samples from −1 to 1, the same for both ears unless the right one has its own.</summary>
public sealed class SoundClip(int rate, float[] samples, float[]? right = null)
{
    public int Rate { get; } = rate;
    public int Samples => Data.Length;
    internal float[] Data { get; } = samples;
    internal float[] Right { get; } = right ?? samples;
}
