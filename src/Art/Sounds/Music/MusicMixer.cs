namespace Art;

/// <summary>The room in which the band plays, as two ears hear it.</summary>
sealed class MusicMixer
{
    const float EarDelaySeconds = 0.0004f; // seconds from one ear to the other
    const float ReverbVolume = 0.08f;
    const float TrebleHertz = 3000; // hertz: strings and sticks glitter above

    readonly List<(Instrument Instrument, float StartTime, float Duration, int NoteNumber, float Volume)> notes = [];

    public void AddNote(Instrument instrument, float startTime, float duration, int noteNumber, float volume) =>
        notes.Add((instrument, startTime, duration, noteNumber, volume));

    public SoundClip CreateClip(float duration)
    {
        using var left = new SoundBuilder(duration, sampleRate: Song.SampleRate);
        using var right = new SoundBuilder(duration, sampleRate: Song.SampleRate);
        // Each note is made once and laid wherever it sounds.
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
