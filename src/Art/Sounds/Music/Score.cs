namespace Art;

/// <summary>A part of a song, usually of 8 or 16 bars. Both texts are in the format of <see cref="Score"/>.</summary>
sealed record SongSection(string Chords, string Melody);

/// <summary>
/// Reads music that is written as text. Bars are separated by "|" or by a new line, and symbols by spaces. All symbols of a bar are equally
/// long. "-" makes the previous note longer, "." is a rest; the others are names of notes, chords or drums.
/// </summary>
static class Score
{
    /// <summary>The notes, chords or drums of a text, without its rests. Start and Length are in bars.</summary>
    public static List<(float Start, float Length, string Symbol)> ParseNotes(string text)
    {
        var notes = new List<(float Start, float Length, string Symbol)>();
        var bars = SplitBars(text);
        for (var barIndex = 0; barIndex < bars.Length; barIndex++)
        {
            var symbols = bars[barIndex].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (var i = 0; i < symbols.Length; i++)
                if (symbols[i] == "-" && notes.Count > 0) notes[^1] = notes[^1] with { Length = notes[^1].Length + 1f / symbols.Length };
                else notes.Add((barIndex + i / (float)symbols.Length, 1f / symbols.Length, symbols[i]));
        }
        notes.RemoveAll(note => note.Symbol == ".");
        return notes;
    }

    /// <summary>The notes of a text that is repeated to fill this many bars. The last repetition may be longer than needed.</summary>
    public static IEnumerable<(float Start, float Length, string Symbol)> RepeatNotes(string text, int barCount)
    {
        var (notes, textBars) = (ParseNotes(text), CountBars(text));
        for (var start = 0; start < barCount; start += textBars)
            foreach (var note in notes) yield return note with { Start = start + note.Start };
    }

    public static int CountBars(string text) => SplitBars(text).Length;

    /// <summary>Splits a text into its bars, at each "|" and at each line break.</summary>
    static string[] SplitBars(string text) =>
        text.Split(['|', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}

/// <summary>A chord such as "C", "F#m7" or "G/B".</summary>
sealed class Chord
{
    /// <summary>The G below middle C: the lowest note of the instrument that plays chords.</summary>
    const int LowestNote = 55;
    /// <summary>The E in the second octave below middle C: the lowest note of the bass.</summary>
    const int LowestBassNote = 40;

    /// <summary>The kinds of chords by the end of their names. Intervals are in semitones above the root.</summary>
    static readonly (string Name, int[] Intervals)[] kinds =
    [
        ("maj7", [0, 4, 7, 11]), ("m7", [0, 3, 7, 10]), ("m6", [0, 3, 7, 9]), ("dim", [0, 3, 6, 9]), ("m", [0, 3, 7]), ("7", [0, 4, 7, 10]),
        ("", [0, 4, 7]),
    ];

    /// <summary>The five lowest notes of the chord that the instrument can play, as note numbers.</summary>
    public int[] Notes { get; }

    /// <summary>The notes for the bass: the root, and the fifth that alternates with it.</summary>
    public (int Root, int Fifth) Bass { get; }

    /// <summary>Reads the name of a chord. After a slash stands the note for the bass, if it is not the root.</summary>
    public Chord(string name)
    {
        var (chordName, bassName) = name.Split('/') is [var upperName, var lowerName] ? (upperName, lowerName) : (name, name);
        var root = GetRoot(chordName);
        var kind = chordName[(chordName.Length > 1 && chordName[1] is '#' or 'b' ? 2 : 1)..];
        var intervals = kinds.First(k => k.Name == kind).Intervals;
        Notes = [.. Enumerable.Range(LowestNote, 36).Where(note => intervals.Contains((note - root + 60) % 12)).Take(5)];
        var bassNote = LowestBassNote + (GetRoot(bassName) - LowestBassNote + 60) % 12;
        var fifth = LowestBassNote + (root + intervals[2] - LowestBassNote + 60) % 12;
        Bass = (bassNote, fifth == bassNote ? bassNote + 12 : fifth);
    }

    /// <summary>The nearest note of the chord, in any octave, that lies at least three semitones below the given one.</summary>
    public int FindNoteBelow(int note) =>
        Enumerable.Range(1, 12).Select(i => note - 2 - i).First(low => Notes.Any(t => (t - low) % 12 == 0));

    /// <summary>The note number of a chord's root in the third octave.</summary>
    static int GetRoot(string name) => Pitch.ToNoteNumber((name.Length > 1 && name[1] is '#' or 'b' ? name[..2] : name[..1]) + "3");
}
