namespace Art;

/// <summary>Converts names of notes to note numbers and frequencies.</summary>
static class Pitch
{
    /// <summary>The frequency of a note such as "C4", "F#5" or "Bb3".</summary>
    public static float ToHertz(string note) => ToHertz(ToNoteNumber(note));

    /// <summary>The frequency of a note number. 69 is the A with 440 hertz, and each semitone above it counts 1.</summary>
    public static float ToHertz(int noteNumber) => 440 * MathF.Pow(2, (noteNumber - 69) / 12f);

    /// <summary>
    /// The number of a note such as "C4", which is 60. Each semitone above it counts 1. The octave at the end must be one digit.
    /// </summary>
    public static int ToNoteNumber(string note)
    {
        var semitone = "C D EF G A B".IndexOf(note[0]) + note[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        return 12 * (note[^1] - '0' + 1) + semitone;
    }
}
