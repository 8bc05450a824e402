namespace Art;

/// <summary>The tunes behind the game, in the order in which they play. The last one is long, since it is heard again and again.</summary>
public static class Music
{
    static readonly Verse
        Path = new("C Am F G C Am F C", """
            E5 - - G5 - - E5 -   C5 - - - - - D5 -    C5 - A4 - C5 - D5 -   D5 - - - - - - -
            E5 - - G5 - - A5 -   C6 - A5 - G5 - E5 -  A5 - - G5 - - D5 -    C5 - - - - - - -
            """),
        Meadow = new("F C Dm Am F C G G", """
            A5 - - - G5 - F5 -   G5 - - - E5 - - -    F5 - - E5 - - D5 -    E5 - - - - - C5 -
            A4 - C5 - F5 - - -   E5 - - - G5 - - -    D5 - - E5 - - D5 -    B4 - - - - - - -
            """),
        Pond = new("Am F C G Am F G C", """
            A5 - E5 - C5 - E5 -  A5 - - - - - G5 -    G5 - E5 - - - - -     D5 - - - - - - -
            C5 - D5 - E5 - G5 -  A5 - - - C6 - - -    B5 - - A5 - - G5 -    E5 - - - - - - -
            """),
        Shade = new("C Em F C Dm Am F G", """
            - - G5 - E5 - - -    - - G5 - B5 - - -    - - A5 - C6 - - -     G5 - - - - - - -
            - - F5 - A5 - - -    - - E5 - A5 - - -    F5 - - E5 - - C5 -    D5 - - - - - - -
            """),
        Rest = new("F G C Am F G C C", ""),
        End = new("F C", "A4 - C5 - E5 - G5 -  C6 - - - - - - -");

    // Which chord tones the strings pluck along a bar, upwards from the root.
    const string Rocking = "0 - 2 - 3 - 2 -", Walking = "0 - 2 3 - 2 4 -", Falling = "0 4 3 2 - 3 2 -", Sparse = "0 - - 2 - - 3 -";

    static readonly Dictionary<string, Lazy<SoundClip>> Songs = new()
    {
        ["Morning_Walk"] = new(() => new Song(84)
            .Play(Path, Timbre.MusicBox, Rocking).Play(Shade, Timbre.Wood, Walking, shaker: true).Play(End, Timbre.MusicBox, Sparse).Record()),
        ["Long_Afternoon"] = new(() => new Song(76)
            .Play(Rest, Timbre.MusicBox, Sparse)
            .Play(Path, Timbre.MusicBox, Rocking)
            .Play(Meadow, Timbre.Wood, Walking, shaker: true)
            .Play(Shade, Timbre.Pipe, Falling, key: 5)
            .Play(Pond, Timbre.MusicBox, Rocking, key: 5, shaker: true)
            .Play(Rest, Timbre.Wood, Falling, key: -2)
            .Play(Path, Timbre.Wood, Sparse, key: -2)
            .Play(Meadow, Timbre.Pipe, Rocking, key: 3)
            .Play(Pond, Timbre.Wood, Walking, shaker: true)
            .Play(Shade, Timbre.MusicBox, Sparse)
            .Play(End, Timbre.MusicBox, Sparse).Record()),
    };

    public static IReadOnlyCollection<string> Tracks => Songs.Keys;

    /// <summary>Null for a name that no track has. The first call takes some frames: another thread may make it.</summary>
    public static SoundClip? Find(string track) => Songs.GetValueOrDefault(track)?.Value;
}

/// <param name="Chords">One for each bar.</param>
/// <param name="Tune">Eight notes or rests for each bar, in C.</param>
sealed record Verse(string Chords, string Tune);

/// <summary>A small band: someone who leads, plucked strings, a low voice and now and then a shaker.</summary>
sealed class Song(float beatsPerMinute)
{
    const int Rate = 22050;
    const float Ending = 5, Ringing = 1.6f;

    readonly float step = 30 / beatsPerMinute; // eighths
    readonly List<(float At, float Loud, int Note, Timbre? Timbre)> notes = [];
    readonly Dictionary<(int, Timbre?), Tape> struck = [];
    readonly Rng hand = new(7);
    float now = 0.2f;

    /// <param name="key">Half tones above C.</param>
    public Song Play(Verse verse, Timbre lead, string strings, int key = 0, bool shaker = false)
    {
        var tune = verse.Tune.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < tune.Length; i++)
            if (tune[i] != "-") Strike(i, Pitch.Number(tune[i]) + key, lead, i % 8 == 0 ? 0.75f : 0.6f);

        var chords = verse.Chords.Split(' ');
        for (var bar = 0; bar < chords.Length; bar++)
        {
            var tones = Chord(chords[bar], key);
            Strike(8 * bar, tones[0] - 12, Timbre.String, 0.5f);
            var places = strings.Split(' ');
            for (var i = 0; i < places.Length; i++)
                if (places[i] != "-") Strike(8 * bar + i, tones[places[i][0] - '0'], Timbre.String, 0.26f);
            for (var i = 2; shaker && i < 8; i += 4) Strike(8 * bar + i, 0, null, 0.10f);
        }
        now += chords.Length * 8 * step;
        return this;
    }

    public SoundClip Record()
    {
        var tape = new Tape(now + Ending, rate: Rate);
        foreach (var (at, loud, note, timbre) in notes) tape.Add(Sound(note, timbre), at, loud);
        return tape.Echo(0.31f, 0.16f).Echo(0.043f, 0.22f).Soft(2).Clip();
    }

    /// <summary>No hand is a machine: each note comes a little early or late, softer or louder.</summary>
    void Strike(int eighth, int note, Timbre? timbre, float loud) =>
        notes.Add((now + eighth * step + hand.Float(-0.012f, 0.012f), loud * hand.Float(0.85f, 1.1f), note, timbre));

    /// <summary>Each note is made once and laid wherever it sounds.</summary>
    Tape Sound(int note, Timbre? timbre)
    {
        if (struck.TryGetValue((note, timbre), out var tape)) return tape;
        tape = timbre is null
            ? new Tape(0.15f, rate: Rate).Swish(0, 0.13f, 5200, 6400, 1, 1, 0.3f)
            : new Tape(timbre.Ring * Ringing * Tape.Fading, rate: Rate).Pluck(0, Pitch.Of(note), timbre, 1, Ringing);
        struck.Add((note, timbre), tape);
        return tape;
    }

    /// <summary>Root, third, fifth, octave and tenth of a chord such as "C" or "Am".</summary>
    static int[] Chord(string name, int key)
    {
        var root = Pitch.Number(name[0] + "3") + key;
        if (root > 55) root -= 12;
        var third = root + (name.EndsWith('m') ? 3 : 4);
        return [root, third, root + 7, root + 12, third + 12];
    }
}
