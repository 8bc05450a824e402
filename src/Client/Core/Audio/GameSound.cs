using System.Collections;

namespace Client.Core;

/// <summary>A sound of the game that follows the volume and the layers.</summary>
public sealed class GameSound : SoundSource
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(GameSound));

    const float FadeTime = 0.5f;

    // What is nearly as fast as the recording needs no help to keep its tone.
    const float Unheard = 0.08f;

    /// <summary>By so much of its pitch a knock may differ from the last one.</summary>
    const float Stray = 0.04f;

    /// <summary>Sounds begin when they are made, so they must not disturb the other chances of a day.</summary>
    static readonly Rng strays = new(1);

    static readonly SoundGroup bent = new();

    public int Layer { get; set; } = 1;

    /// <summary>Takes its node along when it has ended.</summary>
    internal bool Once { get; set; }

    /// <summary>How loud it is beside others of its kind, which began before it.</summary>
    internal float Share { get; set; } = 1;

    /// <summary>How much higher it sounds than it was recorded.</summary>
    internal float Tone { get; set; } = 1;

    bool leaving;

    float Heard => (AudioSystem.Instance?.VolumeOf(Layer) ?? 0) * Share;

    protected override void OnEnabled()
    {
        if (AudioSystem.Instance is { } system) system.Changed += Fade;
    }

    protected override void OnDisabled()
    {
        if (AudioSystem.Instance is { } system) system.Changed -= Fade;
    }

    protected override void OnUpdate()
    {
        if (Once && !IsPlaying || leaving && Volume == 0) Node.Destroy();
    }

    /// <summary>Grows out of the silence.</summary>
    internal void Arrive()
    {
        Volume = 0;
        Fade();
    }

    /// <summary>Sinks back into it and takes its node along.</summary>
    internal void SinkAway()
    {
        leaving = true;
        Fade();
    }

    /// <param name="from">Seconds into the sound, for what began while nobody listened.</param>
    /// <param name="speed">The tone stays.</param>
    public void PlayNew(bool loop, string sound, float from = 0, float speed = 1)
    {
        Stop();
        (Clip, Loop, Pitch) = (Find(sound), loop, speed * Tone);
        if (Clip == null)
        {
            log.Err($"Can't find sound {sound}");
            return;
        }
        if (Clip.VariesPitch) Pitch *= 1 + strays.Float(-Stray, Stray);
        Volume = Heard;
        var bend = MathF.Abs(speed - 1) > Unheard;
        Group = bend ? bent : null;
        if (bend) bent.PitchBend = 1 / speed;
        Move(from);
        Play();
    }

    /// <summary>Begins a loop as soon as it is made, elsewhere, so that the picture does not stand still for it.</summary>
    internal IEnumerator PlaySoon(string sound, float from, float speed)
    {
        var making = Task.Run(() => Sounds.Find(sound));
        yield return Wait.Until(() => making.IsCompleted);
        PlayNew(loop: true, sound, from, speed);
    }

    /// <summary>What cannot be made is not heard, and stops nothing.</summary>
    static SoundClip? Find(string sound)
    {
        try { return Sounds.Find(sound); }
        catch (Exception fault)
        {
            log.Err($"The sound \"{sound}\" cannot be made. {fault}");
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

    void Fade()
    {
        Tweens.KillOf(this);
        Tweens.To(() => Volume, volume => Volume = volume, leaving ? 0 : Heard, FadeTime, this);
    }
}
