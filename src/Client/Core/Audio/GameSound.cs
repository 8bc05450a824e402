using System.Collections;

namespace Client.Core;

/// <summary>A sound of the game that follows the volume and the layers.</summary>
public sealed class GameSound : SoundSource
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(GameSound));

    const float FadeSeconds = 0.5f;

    // What is nearly as fast as the recording needs no help to keep its tone.
    const float MinSpeedChange = 0.08f;

    /// <summary>By so much of its pitch a knock may differ from the last one.</summary>
    const float PitchVariation = 0.04f;

    /// <summary>Sounds begin when they are made, so they must not disturb the other chances of a day.</summary>
    static readonly Rng pitchRandom = new(1);

    static readonly SoundGroup pitchKeepingGroup = new();

    public int Layer { get; set; } = 1;

    /// <summary>Takes its node along when it has ended.</summary>
    internal bool DestroysNodeAtEnd { get; set; }

    /// <summary>How loud it is beside others of its kind, which began before it.</summary>
    internal float CrowdVolume { get; set; } = 1;

    /// <summary>How much higher it sounds than it was recorded.</summary>
    internal float NotePitch { get; set; } = 1;

    bool isFadingOut;

    float TargetVolume => (AudioSystem.Instance?.GetLayerVolume(Layer) ?? 0) * CrowdVolume;

    protected override void OnEnabled()
    {
        if (AudioSystem.Instance is { } system) system.SoundVolumeChanged += FadeToTargetVolume;
    }

    protected override void OnDisabled()
    {
        if (AudioSystem.Instance is { } system) system.SoundVolumeChanged -= FadeToTargetVolume;
    }

    protected override void OnUpdate()
    {
        if (DestroysNodeAtEnd && !IsPlaying || isFadingOut && Volume == 0) Node.Destroy();
    }

    /// <summary>Grows out of the silence.</summary>
    internal void FadeIn()
    {
        Volume = 0;
        FadeToTargetVolume();
    }

    /// <summary>Sinks back into it and takes its node along.</summary>
    internal void FadeOut()
    {
        isFadingOut = true;
        FadeToTargetVolume();
    }

    /// <param name="startSeconds">Seconds into the sound, for what began while nobody listened.</param>
    /// <param name="speed">The tone stays.</param>
    public void PlayNew(bool loop, string sound, float startSeconds = 0, float speed = 1)
    {
        Stop();
        (Clip, Loop, Pitch) = (FindClip(sound), loop, speed * NotePitch);
        if (Clip == null)
        {
            log.Err($"Can't find sound {sound}");
            return;
        }
        if (Clip.VariesPitch) Pitch *= 1 + pitchRandom.Float(-PitchVariation, PitchVariation);
        Volume = TargetVolume;
        var keepsPitch = MathF.Abs(speed - 1) > MinSpeedChange;
        Group = keepsPitch ? pitchKeepingGroup : null;
        if (keepsPitch) pitchKeepingGroup.PitchBend = 1 / speed;
        Move(startSeconds);
        Play();
    }

    /// <summary>Begins a loop as soon as it is made, elsewhere, so that the picture does not stand still for it.</summary>
    internal IEnumerator PlayWhenReady(string sound, float startSeconds, float speed)
    {
        var clipTask = Task.Run(() => Sounds.Find(sound));
        yield return Wait.Until(() => clipTask.IsCompleted);
        PlayNew(loop: true, sound, startSeconds, speed);
    }

    /// <summary>What cannot be made is not heard, and stops nothing.</summary>
    static SoundClip? FindClip(string sound)
    {
        try { return Sounds.Find(sound); }
        catch (Exception error)
        {
            log.Err($"The sound \"{sound}\" cannot be made. {error}");
            return null;
        }
    }

    /// <summary>Jumps to a time, in seconds. A sound that is shorter ends, a loop goes round.</summary>
    public void Move(float seconds)
    {
        if (Clip is not { SampleCount: > 0 } clip) return;
        var sample = Math.Max(0, (int)MathF.Round(clip.SampleRate * seconds));
        SamplePosition = Loop ? sample % clip.SampleCount : sample;
    }

    void FadeToTargetVolume()
    {
        Tweens.KillOf(this);
        Tweens.To(() => Volume, volume => Volume = volume, isFadingOut ? 0 : TargetVolume, FadeSeconds, this);
    }
}
