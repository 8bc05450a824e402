namespace Art;

/// <summary>An instrument of the background music.</summary>
/// <param name="Pan">Its place between the left ear (−1) and the right ear (1).</param>
/// <param name="Volume">Multiplies the volume of all its notes.</param>
/// <param name="CreateNote">Creates a note from its frequency in hertz and its duration in seconds. The caller frees it.</param>
/// <param name="RingsOut">True if each note rings until it has faded, however short it is written.</param>
sealed record Instrument(float Pan, float Volume, Func<float, float, SoundBuilder> CreateNote, bool RingsOut = true)
{
    public static readonly Instrument
        Whistle = CreateWind(0.2f, 0.75f, 0.15f, [1, 0.4f, 0.22f, 0.1f, 0.05f]),
        Clarinet = CreateWind(-0.35f, 0.6f, 0.03f, [1, 0.06f, 0.5f, 0.06f, 0.25f, 0.05f, 0.1f]),
        Accordion = CreateWind(0.35f, 0.5f, 0, [1, 0.6f, 0.45f, 0.3f, 0.18f, 0.1f, 0.06f]),
        Marimba = CreateRinging(-0.35f, 1.8f, 0.7f, (1, 1, 1), (3.93f, 0.5f, 0.4f), (9.2f, 0.2f, 0.15f)),
        Vibraphone = CreateRinging(-0.2f, 0.85f, 1.9f, (1, 1, 1), (1.003f, 0.5f, 1), (4, 0.4f, 0.45f), (10.1f, 0.1f, 0.12f)),
        MusicBox = CreateRinging(0.25f, 1.15f, 1.3f, (1, 1, 1), (2.01f, 0.4f, 0.7f), (5.42f, 0.3f, 0.3f), (8.9f, 0.1f, 0.12f)),
        Glockenspiel = CreateRinging(0.4f, 1.1f, 1.2f, (1, 1, 1), (2, 0.2f, 0.7f), (2.76f, 0.2f, 0.25f), (5.4f, 0.2f, 0.15f)),
        Ukulele = CreateRinging(0.75f, 0.52f, 0.8f, GetStringPartials(1.003f, 0.75f)),
        Guitar = CreateRinging(-0.75f, 0.52f, 1.3f, GetStringPartials(1.002f, 0.9f)),
        Bass = CreateDamped(0, 0.8f, 1.3f, (1, 1, 1), (2, 0.8f, 0.75f), (3, 0.5f, 0.5f), (4, 0.3f, 0.35f),
            (5, 0.18f, 0.25f), (6, 0.1f, 0.2f));

    /// <summary>The drums by their symbols: kick drum, snare drum, hi-hat and wood block.</summary>
    public static readonly Dictionary<char, Instrument> Drums = new()
    {
        ['k'] = CreateDrum(0, 0.7f, sound => sound.Pop(0, 105, 52, 0.14f)),
        ['s'] = CreateDrum(-0.2f, 0.9f, sound => sound.Swish(0, 0.16f, 2600, 1900, 2.5f, 1, 0.06f)),
        ['h'] = CreateDrum(0.6f, 1.2f, sound => sound.Swish(0, 0.08f, 5600, 7000, 1.5f, 1, 0.3f)),
        ['w'] = CreateDrum(-0.65f, 0.6f, sound => sound.Pluck(0, 980, Timbre.Block)),
    };

    /// <summary>An instrument that holds its notes by air.</summary>
    /// <param name="breathVolume">The volume of the air that is heard with each note.</param>
    /// <param name="overtones">The volume of the tone itself, then those of its overtones with two, three … times its frequency.</param>
    static Instrument CreateWind(float pan, float volume, float breathVolume, float[] overtones) => new(pan, volume, RingsOut: false,
        CreateNote: (hertz, duration) => new SoundBuilder(duration + SoundBuilder.ReleaseSeconds, sampleRate: Song.SampleRate)
            .SustainedTone(hertz, duration, overtones, breathVolume));

    /// <summary>An instrument whose notes are struck or plucked and ring until they have faded.</summary>
    /// <param name="ringDuration">How long the A with 440 hertz rings, in seconds. Lower notes ring longer.</param>
    /// <param name="partials">The partials of each note, in the order of <see cref="Timbre.Partials"/>.</param>
    static Instrument CreateRinging(float pan, float volume, float ringDuration, params (float, float, float)[] partials)
    {
        var timbre = new Timbre(ringDuration, partials);
        return new(pan, volume, (hertz, _) => CreateStruckNote(hertz, timbre, float.MaxValue));
    }

    /// <summary>
    /// An instrument whose notes are plucked, and stopped by the hand at their end. Its parameters are those of
    /// <see cref="CreateRinging"/>.
    /// </summary>
    static Instrument CreateDamped(float pan, float volume, float ringDuration, params (float, float, float)[] partials)
    {
        var timbre = new Timbre(ringDuration, partials);
        return new(pan, volume, (hertz, duration) =>
            CreateStruckNote(hertz, timbre, duration + SoundBuilder.ReleaseSeconds), RingsOut: false);
    }

    /// <summary>A note that rings until it has faded, or until it is stopped after the longest duration.</summary>
    static SoundBuilder CreateStruckNote(float hertz, Timbre timbre, float maxDuration)
    {
        var ringFactor = MathF.Pow(440 / hertz, 0.4f); // low notes ring longer
        var duration = Math.Min(timbre.RingDuration * ringFactor * SoundBuilder.FadeOutFactor, maxDuration);
        return new SoundBuilder(duration, sampleRate: Song.SampleRate)
            .Pluck(0, hertz, timbre, 1, ringFactor).FadeOut(SoundBuilder.ReleaseSeconds);
    }

    /// <summary>A drum. It sounds the same for every note.</summary>
    /// <param name="addSound">Adds the stroke to an empty sound of 0.3 seconds.</param>
    static Instrument CreateDrum(float pan, float volume, Action<SoundBuilder> addSound) => new(pan, volume, (_, _) =>
    {
        var sound = new SoundBuilder(0.3f, sampleRate: Song.SampleRate);
        addSound(sound);
        return sound;
    });

    /// <summary>The partials of a string, in the order of <see cref="Timbre.Partials"/>.</summary>
    /// <param name="detuning">The relative frequency of an additional tone. Close to 1, it makes the string sound fuller.</param>
    /// <param name="overtoneDecay">How fast the overtones get quieter: 0 for not at all.</param>
    static (float, float, float)[] GetStringPartials(float detuning, float overtoneDecay) =>
    [
        (detuning, 0.5f, 0.9f), .. Enumerable.Range(1, 10).Select(n => ((float)n, MathF.Pow(n, -overtoneDecay), MathF.Pow(n, -0.5f))),
    ];
}
