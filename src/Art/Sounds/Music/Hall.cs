namespace Art;

/// <summary>The room in which the band plays, as two ears hear it.</summary>
sealed class Hall
{
    const float Head = 0.0004f; // seconds from one ear to the other
    const float Answer = 0.08f;
    const float Clear = 3000; // hertz: strings and sticks glitter above

    readonly List<(Musician Musician, float At, float Length, int Tone, float Loud)> notes = [];
    readonly Dictionary<(Musician, int, int), Tape> made = [];

    public void Add(Musician player, float at, float length, int tone, float loud) => notes.Add((player, at, length, tone, loud));

    public SoundClip Record(float seconds)
    {
        var (left, right) = (new Tape(seconds, rate: Song.Rate), new Tape(seconds, rate: Song.Rate));
        foreach (var (player, at, length, tone, loud) in notes)
        {
            var (sound, (near, far)) = (Sound(player, tone, length), MathF.SinCos(MathF.PI / 4 * (1 + player.Side)));
            left.Add(sound, at + Head * Math.Max(0, player.Side), loud * player.Loud * far);
            right.Add(sound, at + Head * Math.Max(0, -player.Side), loud * player.Loud * near);
        }
        return left.Hall(1, Answer).Bright(Clear).Clip(right.Hall(1.06f, Answer).Bright(Clear));
    }

    /// <summary>Each note is made once and laid wherever it sounds.</summary>
    Tape Sound(Musician player, int tone, float length)
    {
        var key = (player, tone, player.RingsOut ? 0 : (int)(length * 100));
        if (!made.TryGetValue(key, out var tape)) made.Add(key, tape = player.Note(Pitch.Of(tone), length));
        return tape;
    }
}
