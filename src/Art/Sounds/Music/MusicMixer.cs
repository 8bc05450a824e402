namespace Art;

/// <summary>Collects the notes of all instruments and mixes them in stereo, with the echo of a room.</summary>
sealed class MusicMixer
{
    /// <summary>How much later the far ear hears an instrument at the very left or right.</summary>
    const float EarDelaySeconds = 0.0004f;
    const float ReverbVolume = 0.08f;
    /// <summary>Everything above is made louder, which makes strings and drumsticks clearer.</summary>
    const float TrebleHertz = 3000;

    readonly List<(Instrument Instrument, float StartTime, float Duration, int NoteNumber, float Volume)> notes = [];

    /// <summary>Adds a note. Its times are in seconds, and its number is that of <see cref="Pitch.ToNoteNumber"/>.</summary>
    public void AddNote(Instrument instrument, float startTime, float duration, int noteNumber, float volume) =>
        notes.Add((instrument, startTime, duration, noteNumber, volume));

    /// <summary>Creates the sound of all notes that were added.</summary>
    /// <param name="duration">The duration of the whole sound in seconds. Notes that are longer are cut off.</param>
    public SoundClip CreateClip(float duration)
    {
        using var left = new SoundBuilder(duration, sampleRate: Song.SampleRate);
        using var right = new SoundBuilder(duration, sampleRate: Song.SampleRate);
        // Equal notes are created only once and then copied.
        foreach (var equalNotes in notes.GroupBy(note =>
            (note.Instrument, note.NoteNumber, note.Instrument.RingsOut ? 0 : (int)(note.Duration * 100))))
        {
            var instrument = equalNotes.Key.Instrument;
            var (rightVolume, leftVolume) = MathF.SinCos(MathF.PI / 4 * (1 + instrument.Pan));
            using var sound = instrument.CreateNote(Pitch.ToHertz(equalNotes.Key.NoteNumber), equalNotes.First().Duration);
            foreach (var (_, startTime, _, _, volume) in equalNotes)
            {
                left.Add(sound, startTime + EarDelaySeconds * Math.Max(0, instrument.Pan), volume * instrument.Volume * leftVolume);
                right.Add(sound, startTime + EarDelaySeconds * Math.Max(0, -instrument.Pan), volume * instrument.Volume * rightVolume);
            }
        }
        left.AddReverb(1, ReverbVolume).BoostTreble(TrebleHertz);
        right.AddReverb(1.06f, ReverbVolume).BoostTreble(TrebleHertz);
        return left.ToMusicClip(right);
    }
}
