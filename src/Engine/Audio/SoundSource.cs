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
    int startPosition;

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
    public bool IsPlaying => voice is { HasEnded: false };

    /// <summary>In samples. Set while stopped, it is where the next start begins.</summary>
    public int SamplePosition
    {
        get => voice is null ? startPosition : voice.HasEnded ? 0 : voice.Position;
        set
        {
            var newPosition = Math.Max(0, value);
            if (!IsPlaying) (voice, startPosition) = (null, newPosition);
            else if (IsPastEnd(newPosition)) Stop();
            else voice!.Position = newPosition;
        }
    }

    public void Play()
    {
        var start = SamplePosition;
        Stop();
        if (clip is not { SampleCount: > 0 } || IsPastEnd(start) || !Enabled || !Node.ActiveInTree) return;
        voice = new Voice(clip, Group?.PitchBend ?? 1) { Position = start };
        Mixer.Start(this, voice);
    }

    public void Stop()
    {
        voice?.FadeOut();
        voice = null;
        startPosition = 0;
    }

    internal override void Appear()
    {
        if (PlayOnStart && !IsPlaying) Play();
    }

    internal override void Vanish() => Stop();

    /// <summary>Hands this frame's settings to what is heard. False when nothing plays.</summary>
    internal bool UpdateVoice()
    {
        if (IsPlaying) voice!.Configure(Volume, Pitch, Loop);
        return IsPlaying;
    }

    bool IsPastEnd(int sample) => !Loop && sample >= clip?.SampleCount;
}
