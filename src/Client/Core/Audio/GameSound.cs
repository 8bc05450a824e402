using System.Collections;

namespace Client.Core;

/// <summary>A sound of the game that follows the volume settings and the layers.</summary>
public sealed class GameSound : SoundSource
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(GameSound));

    /// <summary>How long a change of volume takes.</summary>
    const float FadeSeconds = 0.5f;

    /// <summary>A speed that differs less from 1 than this may change the pitch: nobody hears it.</summary>
    const float MinSpeedChange = 0.08f;

    /// <summary>How much the pitch of a repeated sound may vary, as a fraction.</summary>
    const float PitchVariation = 0.04f;

    /// <summary>A random source of its own: sounds start at any time, and must not change the random numbers of the game.</summary>
    static readonly Rng pitchRandom = new(1);

    /// <summary>Sounds that play faster or slower than recorded, at the recorded pitch.</summary>
    static readonly SoundGroup pitchKeepingGroup = new();

    /// <summary>The sound is quieter while the layer that was opened last has a higher number.</summary>
    public int Layer { get; set; } = 1;

    /// <summary>True for a sound that plays once and then removes its node.</summary>
    internal bool DestroysNodeAtEnd { get; set; }

    /// <summary>A factor for the volume, below 1 when the same sound had begun shortly before.</summary>
    internal float CrowdVolume { get; set; } = 1;

    /// <summary>A factor for the pitch, for sounds that play a certain note.</summary>
    internal float NotePitch { get; set; } = 1;

    /// <summary>True once the sound fades out. Its node is removed at the end.</summary>
    bool isFadingOut;

    /// <summary>True after <see cref="FadeIn"/>. A loop that must be generated first then fades in when it is ready.</summary>
    bool fadesIn;

    /// <summary>The volume that the settings and layers allow, from 0 to 1.</summary>
    float AllowedVolume => (AudioSystem.Instance?.GetLayerVolume(Layer) ?? 0) * CrowdVolume;

    protected override void OnEnabled()
    {
        if (AudioSystem.Instance is { } system) system.SoundVolumeChanged += ChangeVolume;
    }

    protected override void OnDisabled()
    {
        if (AudioSystem.Instance is { } system) system.SoundVolumeChanged -= ChangeVolume;
    }

    /// <summary>Removes the sound's node when the sound has ended or faded out. A loop stays until then.</summary>
    protected override void OnUpdate()
    {
        if (DestroysNodeAtEnd && !IsPlaying || isFadingOut && Volume == 0) Node.Destroy();
    }

    /// <summary>Makes the sound silent at once, and then louder up to its usual volume. Does not start it.</summary>
    internal void FadeIn()
    {
        fadesIn = true;
        Volume = 0;
        ChangeVolume();
    }

    /// <summary>Makes the sound quieter, and removes its node at the end. Returns at once.</summary>
    internal void FadeOut()
    {
        isFadingOut = true;
        ChangeVolume();
    }

    /// <summary>
    /// The volume factor of a sound of the same name that begins now, from 0 to 1. It rises during the first third of this sound, so that
    /// coins that arrive one after the other are together hardly louder than one. For another note it rises four times as fast, so that all
    /// notes of a quick melody are equally loud.
    /// </summary>
    /// <param name="notePitch">The <see cref="NotePitch"/> of the new sound.</param>
    internal float GetFollowerVolume(float notePitch)
    {
        var riseSpeed = notePitch == NotePitch ? 3f : 12f;
        return IsPlaying ? MathF.Sqrt(Math.Min(1, riseSpeed * SamplePosition / Clip!.SampleCount)) : 1;
    }

    /// <summary>Stops the current sound and plays another one. If that is unknown, an error is logged, and nothing is heard.</summary>
    /// <param name="loop">True to repeat the sound without an end.</param>
    /// <param name="startSeconds">Where in the sound it begins, for a sound that would have started earlier.</param>
    /// <param name="speed">A factor for the speed. The pitch stays the same.</param>
    public void PlayNew(bool loop, string sound, float startSeconds, float speed)
    {
        Stop();
        (Clip, Loop, Pitch) = (FindClip(sound), loop, speed * NotePitch);
        if (Clip == null)
        {
            log.Err($"Can't find sound {sound}");
            return;
        }
        if (Clip.VariesPitch) Pitch *= 1 + pitchRandom.Float(-PitchVariation, PitchVariation);
        Volume = AllowedVolume;
        var keepsPitch = MathF.Abs(speed - 1) > MinSpeedChange;
        Group = keepsPitch ? pitchKeepingGroup : null;
        if (keepsPitch) pitchKeepingGroup.PitchBend = 1 / speed;
        Seek(startSeconds);
        Play();
    }

    /// <summary>Generates the sound on another thread, so that the game does not stop for it, and then plays it as a loop.</summary>
    internal IEnumerator PlayWhenReady(string sound, float startSeconds, float speed)
    {
        var clipTask = Task.Run(() => Sounds.Find(sound));
        yield return Wait.Until(() => clipTask.IsCompleted);
        PlayNew(loop: true, sound, startSeconds, speed);
        if (fadesIn) FadeIn();
    }

    /// <summary>Null when the sound is unknown or cannot be made. An error is logged, and the game goes on.</summary>
    static SoundClip? FindClip(string sound)
    {
        try { return Sounds.Find(sound); }
        catch (Exception error)
        {
            log.Err($"The sound \"{sound}\" cannot be made. {error}");
            return null;
        }
    }

    /// <summary>Jumps to a time in the sound. After the end of the sound, a loop starts over, and any other sound stops.</summary>
    public void Seek(float seconds)
    {
        if (Clip is not { SampleCount: > 0 } clip) return;
        var sample = Math.Max(0, (int)MathF.Round(clip.SampleRate * seconds));
        SamplePosition = Loop ? sample % clip.SampleCount : sample;
    }

    /// <summary>Changes the volume gradually to what the settings and layers allow, or to silence when the sound fades out.</summary>
    void ChangeVolume()
    {
        Tweens.KillOf(this);
        Tweens.To(() => Volume, volume => Volume = volume, isFadingOut ? 0 : AllowedVolume, FadeSeconds, this);
    }
}
