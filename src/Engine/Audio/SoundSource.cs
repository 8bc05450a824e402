namespace Engine;

/// <summary>Sources whose tone is bent together.</summary>
public sealed class SoundGroup
{
    /// <summary>Each source takes it over when it starts to play.</summary>
    public float PitchBend { get; set; } = 1;
}

/// <summary>Plays one clip at a time, without regard to distance.</summary>
public class SoundSource : Component
{
    SoundClip? clip;
    Voice? voice;
    int position;

    /// <summary>Another clip ends the one that plays.</summary>
    public SoundClip? Clip
    {
        get => clip;
        set
        {
            if (value == clip) return;
            Stop();
            clip = value;
        }
    }

    public bool Loop { get; set; }
    public bool PlayOnStart { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>How fast the clip plays. Its tone follows, unless the group bends it back.</summary>
    public float Pitch { get; set; } = 1;

    public SoundGroup? Group { get; set; }
    public bool Playing => voice is { Ended: false };

    /// <summary>In samples. Set while stopped, it is where the next start begins.</summary>
    public int Position
    {
        get => voice is null ? position : voice.Ended ? 0 : voice.Position;
        set
        {
            var wanted = Math.Max(0, value);
            if (!Playing) (voice, position) = (null, wanted);
            else if (Passes(wanted)) Stop();
            else voice!.Position = wanted;
        }
    }

    public void Play()
    {
        var start = Position;
        Stop();
        if (clip is not { Samples: > 0 } || Passes(start) || !Enabled || !Node.ActiveInTree) return;
        voice = new Voice(clip, Group?.PitchBend ?? 1) { Position = start };
        Mixer.Start(this, voice);
    }

    public void Stop()
    {
        voice?.Release();
        voice = null;
        position = 0;
    }

    internal override void Appear()
    {
        if (PlayOnStart && !Playing) Play();
    }

    internal override void Vanish() => Stop();

    /// <summary>Hands this frame's settings to what is heard. False when nothing plays.</summary>
    internal bool Update()
    {
        if (Playing) voice!.Set(Volume, Pitch, Loop);
        return Playing;
    }

    bool Passes(int sample) => !Loop && sample >= clip?.Samples;
}
