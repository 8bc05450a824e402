namespace Engine;

/// <summary>A sound: one channel of samples from −1 to 1.</summary>
public sealed class SoundClip(int rate, float[] samples)
{
    public int Rate { get; } = rate;
    public int Samples => Data.Length;
    internal float[] Data { get; } = samples;
}

/// <summary>Sources whose tone is bent together.</summary>
public sealed class SoundGroup
{
    public float PitchBend { get; set; } = 1;
}

public class SoundSource : Component
{
    public SoundClip? Clip { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Loop { get; set; }
    public bool PlayOnStart { get; set; }
    public bool Playing => throw new NotImplementedException();
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;

    /// <summary>In samples; can be set while stopped.</summary>
    public int Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public SoundGroup? Group { get; set; }
    public void Play() => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
}

/// <summary>Sums all sources for the sound device, or lets them pass in silence without one.</summary>
static class Mixer
{
    /// <summary>Opens the device if there is one. Without it, sources advance by the clock.</summary>
    public static void Open(bool device) => throw new NotImplementedException();

    public static void Step(float seconds) => throw new NotImplementedException();
    public static void Pause(bool on) => throw new NotImplementedException();
    public static void Close() => throw new NotImplementedException();
}
