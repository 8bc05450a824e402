namespace Art;

/// <summary>Notes by their names and numbers.</summary>
static class Pitch
{
    /// <summary>Hertz of a note such as "C4", "F#5" or "Bb3".</summary>
    public static float ToHertz(string note) => ToHertz(ToNoteNumber(note));

    /// <summary>Hertz of a note by its number, 69 being the A of 440.</summary>
    public static float ToHertz(int noteNumber) => 440 * MathF.Pow(2, (noteNumber - 69) / 12f);

    public static int ToNoteNumber(string note)
    {
        var semitone = "C D EF G A B".IndexOf(note[0]) + note[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        return 12 * (note[^1] - '0' + 1) + semitone;
    }
}
