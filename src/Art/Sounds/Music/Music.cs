namespace Art;

/// <summary>The background music of the game: its tunes in the order in which they play.</summary>
public static class Music
{
    /// <summary>Creates the song of each tune by its name. A song can be used only once.</summary>
    internal static readonly Dictionary<string, Func<Song>> Songs = new()
    {
        ["Morning_Walk"] = () => new Song(108)
        {
            A = new("G | Em | C | D7 | G | Em | Am7 D7 | G | G | G7 | C | Am7 | Bm7 | E7 | Am7 D7 | G", """
                D5 G5 - A5 B5 - G5 - | E5 G5 - A5 B5 - - .  | C6 B5 A5 G5 A5 - E5 -   | A5 - G5 - F#5 - D5 -
                D5 G5 - A5 B5 - G5 - | E5 G5 - A5 B5 - D6 - | C6 B5 A5 G5 F#5 - A5 -  | G5 - - - - - . .
                D5 G5 - A5 B5 - G5 - | D6 - - B5 G5 - . .   | E6 - D6 C6 B5 - C6 -    | A5 - - - E5 - . .
                D5 F#5 - A5 B5 - A5 - | G#5 - B5 - E6 - D6 - | C6 B5 A5 G5 F#5 - A5 - | G5 - - - - - . .
                """),
            B = new("C | G/B | Am7 | Em | C | A7 | G/D | D7", """
                E5 - G5 - C6 - - B5 | B5 - - A5 G5 - - -   | C6 - B5 - A5 - E5 -  | G5 - - - - - . .
                E5 - G5 - C6 - - D6 | E6 - - D6 C#6 - - -  | B5 - A5 B5 D6 - B5 - | A5 - - - C6 - A5 -
                """),
            C = new("Em | Bm | C | G | Am7 | Em | A7 | D7", """
                E5 F#5 G5 B5 - - E5 - | D5 F#5 B5 A5 - - F#5 - | E5 G5 C6 B5 - - G5 -  | B5 - - - D5 - . .
                C5 E5 A5 G5 - - E5 -  | G5 - - E5 B5 - - .     | C#6 - B5 A5 G5 - E5 - | F#5 - A5 - C6 - A5 -
                """),
            LeadInstruments = [Instrument.Whistle, Instrument.Marimba, Instrument.Glockenspiel],
            Chords = (Instrument.Ukulele, "0 . 123 . 0 . 123 3", "0 - 1 - 2 3 2 -"),
            Bass = "1 - 5 -",
            Drums = "k . h h s . h h",
        },
        ["Picnic_Waltz"] = () => new Song(144, beatsPerBar: 3)
        {
            A = new("F | F | Gm7 | C7 | Gm7 | C7 | F | F | F | D7 | Gm | Gm | C7 | C7 | F | F", """
                C5 F5 A5 | C6 - A5 | Bb5 - G5 | E5 - - | D5 G5 Bb5 | D6 - Bb5 | A5 - C6 | A5 - .
                C5 F5 A5 | C6 - A5 | Bb5 - D6 | G5 - - | Bb5 A5 G5 | E5 - G5  | F5 - -  | - - .
                """),
            B = new("Dm | Dm | Gm | Gm | C7 | C7 | F | A7 | Dm | Dm | Gm | Bb | F/C | G7 | C7 | C7", """
                A5 - G5 F5 E5 F5   | D5 - - | Bb5 - A5 G5 F5 G5 | D5 - -  | C6 - Bb5 A5 G5 A5 | E5 - G5 | A5 - C6 | C#6 - A5
                D6 - C6 Bb5 A5 Bb5 | F5 - - | Bb5 - A5 G5 F5 G5 | D5 - F5 | A5 - G5 F5 G5 A5  | B5 - G5 | C6 - -  | - - .
                """),
            C = new("Bb | Bb | F | F | C7 | C7 | F | F7 | Bb | Gm | F | D7 | G7 | G7 | C7 | C7", """
                D6 - Bb5 | F5 - - | C6 - A5 | F5 - -  | Bb5 - G5 | E5 - -  | F5 G5 A5 | C6 - -
                D6 - Bb5 | G5 - - | C6 - A5 | F#5 - - | G5 A5 B5 | D6 - B5 | C6 - -   | Bb5 - G5
                """),
            LeadInstruments = [Instrument.Accordion, Instrument.MusicBox, Instrument.Clarinet],
            Chords = (Instrument.Guitar, ". 123 123", "0 1 2 3 2 1"),
            Bass = "1 - 5 | 5 - 1",
            Drums = "k h h",
        },
        ["Elephant_Parade"] = () => new Song(96)
        {
            A = new("Bb | Bb | Eb | F7 | Bb | G7 | Cm7 F7 | Bb | Bb | Bb7 | Eb | Edim | Bb/F | G7 | C7 F7 | Bb", """
                Bb4 . D5 . F5 . D5 . | G5 - F5 - D5 - . .  | Eb5 . G5 . Bb5 . G5 .   | A5 - G5 - F5 - . .
                Bb4 . D5 . F5 . D5 . | G5 - F5 - D5 - B4 - | C5 D5 Eb5 G5 F5 - A4 -  | Bb4 - - - . . . .
                Bb4 . D5 . F5 . D5 . | Ab5 - F5 - D5 - . . | G5 . Bb5 . Eb6 . Bb5 .  | G5 - E5 - Bb4 - . .
                F5 . D5 . Bb5 . F5 . | G5 - F5 - D5 - B4 - | C5 - E5 - Eb5 - A5 -    | Bb5 - . . Bb4 - . .
                """),
            B = new("Eb | Bb/D | Cm7 F7 | Bb | Eb | Dm7 G7 | C7 | F7", """
                G5 - - F5 Eb5 - G5 - | F5 - - - D5 - . .   | Eb5 - - D5 C5 - A4 - | Bb4 - - - . . . .
                G5 - - F5 Eb5 - G5 - | F5 - A5 - G5 - F5 - | E5 - - F5 G5 - Bb5 - | A5 - - - C6 - . .
                """),
            C = new("Gm | Cm | F7 | Bb | Gm | C7 | F7 | F7", """
                G5 A5 Bb5 G5 D5 - . . | C5 D5 Eb5 C5 G5 - . . | F5 G5 A5 F5 C6 - A5 - | Bb5 - F5 - D5 - . .
                G5 A5 Bb5 G5 D6 - . . | E5 F5 G5 E5 Bb5 - . . | A5 - C6 - Eb6 - C6 -  | A5 - F5 - . . . .
                """),
            LeadInstruments = [Instrument.Clarinet, Instrument.Accordion, Instrument.Glockenspiel],
            Chords = (Instrument.Guitar, ". . 123 . . . 123 .", "0 . 2 . 1 . 2 ."),
            Bass = "1 . 5 .",
            Drums = "k . s . k k s .",
            Swing = 0.6f,
        },
        ["Long_Afternoon"] = () => new Song(80)
        {
            A = new("Dmaj7 | Bm7 | Em7 | A7 | Dmaj7 | F#m7 B7 | Em7 A7 | D | Dmaj7 | G | F#m7 | Bm7 | G | Gm6 | D/A A7 | D", """
                D5 - - A5 - - F#5 E5 | F#5 - - D5 - - . .   | E5 - - B5 - - G5 F#5   | G5 - - E5 - - . .
                D5 - - A5 - - F#5 E5 | F#5 - A5 - B5 - A5 - | G5 - F#5 E5 C#5 - E5 - | D5 - - - - - . .
                D5 - - A5 - - F#5 E5 | B5 - - G5 - - . .    | E5 - - A5 - - F#5 E5   | D5 - - - F#5 - . .
                G5 - - B5 - - A5 G5  | E5 - - G5 Bb5 - G5 - | A5 - F#5 - E5 - C#5 -  | D5 - - - - - . .
                """),
            B = new("Gmaj7 | Gm6 | F#m7 | B7 | Em7 | A7 | D | A7", """
                B5 - - - A5 - G5 -   | Bb5 - - - A5 - G5 - | A5 - - - F#5 - E5 -  | D#5 - - - F#5 - A5 -
                G5 - - F#5 G5 - B5 - | A5 - - G5 E5 - G5 - | F#5 - - - D5 - F#5 - | A5 - - - G5 - . .
                """),
            C = new("Bm7 | F#m7 | G | D | Em7 | Bm7 | E7 | A7", """
                D5 E5 F#5 - - - B5 - | A5 - - - - - . .    | B4 D5 G5 - - - A5 -  | F#5 - - - - - . .
                E5 G5 B5 - - - D6 -  | B5 - - A5 F#5 - . . | G#5 - B5 - D6 - B5 - | C#6 - - - A5 - G5 -
                """),
            LeadInstruments = [Instrument.Vibraphone, Instrument.Clarinet, Instrument.Whistle],
            Chords = (Instrument.Guitar, "0 - 1 2 3 - 2 1", "0 - - 1 2 - 3 -"),
            Bass = "1 - 5 -",
            Drums = "k . h . s . h h",
            Swing = 0.62f,
        },
        ["Up_The_Tree"] = () => new Song(116)
        {
            A = new("C | F | G7 | C | C | F | G7 | C | C | C7 | F | D7 | C/G | A7 | Dm7 G7 | C", """
                G5 - - E5 - - C5 - | A5 - - F5 - - C5 -  | B4 - D5 - F5 - A5 -  | G5 - - E5 - . . .
                G5 - - E5 - - C5 - | A5 - - C6 - - A5 -  | B5 - A5 G5 F5 - D5 - | C5 - - - C6 - . .
                G5 - - E5 - - C5 - | Bb5 - - G5 - - E5 - | A5 - C6 - F6 - C6 -  | F#5 - A5 - C6 - - .
                G5 - - E5 - - C5 - | C#6 - - A5 - - E5 - | F5 - A5 - G5 F5 D5 B4 | C5 - - - C6 - . .
                """),
            B = new("Am | Em | F | C | Dm7 | E7 | Am D7 | G7", """
                E5 - A5 - C6 - B5 A5 | B5 - - G5 - - E5 - | F5 - A5 - C6 - B5 A5 | G5 - - E5 - . . .
                D5 - F5 - A5 - G5 F5 | E5 - G#5 - B5 - - - | C6 - B5 A5 F#5 - A5 - | G5 - - - F5 - D5 -
                """),
            C = new("F | C | G7 | C | F | C | D7 | G7", """
                C6 . A5 . F5 . A5 C6 | G5 - - - . . . .   | B5 . G5 . D5 . G5 B5 | E5 - - - . . . .
                C6 . A5 . F5 . A5 C6 | E6 - - C6 G5 - . . | F#5 - A5 - C6 - D6 - | B5 - G5 - . . D5 F5
                """),
            LeadInstruments = [Instrument.Marimba, Instrument.Whistle, Instrument.Clarinet],
            Chords = (Instrument.Ukulele, ". . 123 . . 123 . 3", "0 . . 12 . . 3 ."),
            Bass = "1 - - 1 5 - 8 -",
            Drums = "k w h k s h w h",
        },
        ["Lanterns"] = () => new Song(52, beatsPerBar: 2)
        {
            A = new("Eb | Cm7 | Ab | Bb7 | Eb | Gm | Fm7 Bb7 | Eb | Eb | Eb7 | Ab | Abm | Eb/Bb | C7 | Fm7 Bb7 | Eb", """
                G5 - F5 Eb5 - F5  | G5 - - Eb5 - .    | C6 - Bb5 Ab5 - Bb5 | F5 - - - - .
                G5 - F5 Eb5 - F5  | G5 - Bb5 D6 - Bb5 | Ab5 - G5 F5 - D5   | Eb5 - - - - .
                G5 - F5 Eb5 - F5  | Db6 - - Bb5 - .   | C6 - Bb5 Ab5 - Eb5 | B5 - - Ab5 - .
                Bb5 - G5 Eb5 - G5 | E5 - G5 Bb5 - G5  | Ab5 - G5 F5 - D5   | Eb5 - - - - .
                """),
            B = new("Ab | Eb/G | Fm7 | Eb | Ab | Eb/G | F7 | Bb7", """
                C6 - Ab5 Eb5 - Ab5 | Bb5 - G5 Eb5 - G5 | Ab5 - F5 C5 - F5 | G5 - - - - .
                C6 - Ab5 Eb5 - Ab5 | Bb5 - G5 Eb5 - G5 | A5 - C6 Eb6 - C6 | D6 - - Bb5 - .
                """),
            C = new("Cm | Gm | Ab | Eb | Fm | Cm | F7 | Bb7", """
                Eb5 - G5 C6 - G5 | D6 - - Bb5 - . | C6 - Bb5 Ab5 - C6 | Bb5 - - G5 - .
                Ab5 - C6 F6 - C6 | Eb6 - - C6 - . | A5 - C6 Eb6 - D6  | D6 - C6 Bb5 - Ab5
                """),
            LeadInstruments = [Instrument.MusicBox, Instrument.Whistle, Instrument.Vibraphone],
            Chords = (Instrument.Guitar, "0 1 2 3 2 1", "0 - 1 2 - 3"),
            Bass = "1 - - 5 - -",
            Drums = "k . h . . h",
        },
    };

    static readonly Lock clipLock = new();

    /// <summary>The tune that was created last. The reference is weak, as a tune is large: it is kept only while it plays.</summary>
    static (string Track, int Round, WeakReference<SoundClip>? Clip) lastClip;

    /// <summary>The names of all tunes, in the order in which they play.</summary>
    public static IReadOnlyList<string> Tracks { get; } = [.. Songs.Keys];

    /// <summary>
    /// Creates the sound of a tune, or returns the last one if it is the same and still in use. This can take a second: call it on another
    /// thread.
    /// </summary>
    /// <param name="round">How often all tunes have been played. In each round, other instruments lead.</param>
    public static SoundClip CreateClip(string track, int round = 0)
    {
        lock (clipLock)
        {
            if ((lastClip.Track, lastClip.Round) == (track, round) && lastClip.Clip!.TryGetTarget(out var cached)) return cached;
            var clip = Songs[track]().CreateClip(round);
            lastClip = (track, round, new(clip));
            return clip;
        }
    }
}
