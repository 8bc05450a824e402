namespace Engine;

/// <summary>Sources whose pitch is changed together.</summary>
public sealed class SoundGroup
{
    /// <summary>A factor for the pitch that does not change the speed. A source reads it when it starts to play.</summary>
    public float PitchBend { get; set; } = 1;
}

/// <summary>Plays one clip at a time, equally loud at any distance.</summary>
public class SoundSource : Component
{
    SoundClip? clip;
    Voice? voice;

    /// <summary>The position at which the next <see cref="Play"/> starts, in samples.</summary>
    int startPosition;

    /// <summary>The clip to play. Setting another one stops the present one.</summary>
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

    /// <summary>True repeats the clip until it is stopped.</summary>
    public bool Loop { get; set; }

    /// <summary>1 plays the clip as loud as it was recorded, 0 is silent.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>
    /// A factor for the speed of the clip. The pitch changes with it, unless <see cref="SoundGroup.PitchBend"/> makes up for that.
    /// </summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Null for a sound whose pitch never changes with that of others.</summary>
    public SoundGroup? Group { get; set; }
    public bool IsPlaying => voice is { HasEnded: false };

    /// <summary>
    /// The position in the clip, in samples. When set while nothing plays, the next <see cref="Play"/> starts there. A position behind the
    /// end stops the sound.
    /// </summary>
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

    /// <summary>
    /// Plays the clip from <see cref="SamplePosition"/> on. If it plays already, it goes on from there as a new sound. On an inactive
    /// source, nothing happens.
    /// </summary>
    public void Play()
    {
        var start = SamplePosition;
        Stop();
        if (clip is not { SampleCount: > 0 } || IsPastEnd(start) || !Enabled || !Node.ActiveInTree) return;
        voice = new Voice(clip, Group?.PitchBend ?? 1) { Position = start };
        Mixer.Start(this, voice);
    }

    /// <summary>Stops the sound. The next one begins at the start of the clip.</summary>
    public void Stop()
    {
        voice?.FadeOut();
        voice = null;
        startPosition = 0;
    }

    internal override void Unregister() => Stop();

    /// <summary>Hands this frame's settings to the sound that plays.</summary>
    /// <returns>False when nothing plays.</returns>
    internal bool UpdateVoice()
    {
        if (IsPlaying) voice!.Configure(Volume, Pitch, Loop);
        return IsPlaying;
    }

    /// <summary>True if a position lies behind the end of a clip that is not repeated.</summary>
    bool IsPastEnd(int sample) => !Loop && sample >= clip?.SampleCount;
}
