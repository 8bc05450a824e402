namespace Art.Tests;

public class MusicTests
{
    public static IEnumerable<TheoryDataRow<string>> Tracks => Music.Tracks.Select(name => new TheoryDataRow<string>(name));

    [Theory, MemberData(nameof(Tracks))]
    public void A_melody_fills_its_bars_fits_its_chords_and_ends_on_its_key_note(string track)
    {
        var song = Music.Songs[track]();
        foreach (var section in new[] { song.A, song.B, song.C })
        {
            Assert.Equal(Score.CountBars(section.Chords), Score.CountBars(section.Melody));
            var (melody, chords) = (Score.ParseNotes(section.Melody), Score.ParseNotes(section.Chords));
            // A few long notes may lie outside of their chord, such as its sixth, seventh or ninth. More of them would sound wrong.
            var dissonantNotes =
                melody.Where(n => n.Length > 0.3f && !IsInChord(n.Symbol, chords.FindLast(c => c.Start <= n.Start).Symbol)).ToList();
            Assert.True(dissonantNotes.Count <= 2, string.Join(", ", dissonantNotes));
        }
        var lastChord = new Chord(Score.ParseNotes(song.A.Chords)[^1].Symbol);
        Assert.Equal(new Chord(Score.ParseNotes(song.A.Chords)[0].Symbol).Bass, lastChord.Bass);
        Assert.Equal(lastChord.Bass.Root % 12, Pitch.ToNoteNumber(Score.ParseNotes(song.A.Melody)[^1].Symbol) % 12);

        static bool IsInChord(string note, string chord) =>
            new Chord(chord).Notes.Any(chordNote => (chordNote - Pitch.ToNoteNumber(note)) % 12 == 0);
    }

    /// <summary>Two melodies are the same if their steps and their rhythm are the same, in whatever key.</summary>
    [Fact]
    public void No_two_tracks_share_a_melody()
    {
        const int PhraseLength = 8;
        var tracksByPhrase = new Dictionary<string, string>();
        foreach (var track in Music.Tracks)
        {
            var song = Music.Songs[track]();
            foreach (var section in new[] { song.A, song.B, song.C })
            {
                var notes = Score.ParseNotes(section.Melody);
                var steps = notes.Zip(notes.Skip(1), (a, b) =>
                    $"{Pitch.ToNoteNumber(b.Symbol) - Pitch.ToNoteNumber(a.Symbol)} after {b.Start - a.Start:0.00}")
                    .ToList();
                for (var i = 0; i + PhraseLength <= steps.Count; i++)
                {
                    var phrase = string.Join(", ", steps.GetRange(i, PhraseLength));
                    Assert.Equal(track, tracksByPhrase.TryAdd(phrase, track) ? track : tracksByPhrase[phrase]);
                }
            }
        }
    }

    [Fact]
    public void Other_instruments_lead_each_round_at_the_same_volume()
    {
        var track = Music.Tracks[0];
        var clips = Enumerable.Range(0, 3).Select(round => Music.CreateClip(track, round)).ToList();
        Assert.Equal(3, clips.Select(clip => clip.LeftSamples[clip.SampleRate * 20]).Distinct().Count());
        var volumes = clips.ConvertAll(clip => Math.Sqrt(clip.LeftSamples.Average(s => s * s) + clip.RightSamples.Average(s => s * s)));
        Assert.InRange(volumes.Max() / volumes.Min(), 1, 1.25f);
    }
}
