namespace Art.Tests;

public class MusicTests
{
    public static IEnumerable<TheoryDataRow<string>> Tracks => Music.Tracks.Select(name => new TheoryDataRow<string>(name));

    [Theory, MemberData(nameof(Tracks))]
    public void A_tune_fills_its_bars_fits_its_chords_and_comes_home(string track)
    {
        var song = Music.Songs[track]();
        foreach (var verse in new[] { song.A, song.B, song.C })
        {
            Assert.Equal(Score.Bars(verse.Chords), Score.Bars(verse.Tune));
            var (tune, chords) = (Score.Read(verse.Tune), Score.Read(verse.Chords));
            // A long note that belongs to no chord would hurt; the seventh, ninth and sixth of one are spice.
            var strange = tune.Where(n => n.Length > 0.3f && !In(n.Mark, chords.FindLast(c => c.At <= n.At).Mark)).ToList();
            Assert.True(strange.Count <= 2, string.Join(", ", strange));
        }
        var home = new Chord(Score.Read(song.A.Chords)[^1].Mark);
        Assert.Equal(new Chord(Score.Read(song.A.Chords)[0].Mark).Bass, home.Bass);
        Assert.Equal(home.Bass.Root % 12, Pitch.Number(Score.Read(song.A.Tune)[^1].Mark) % 12);

        static bool In(string note, string chord) => new Chord(chord).Tones.Any(tone => (tone - Pitch.Number(note)) % 12 == 0);
    }

    /// <summary>Two tunes are one when somebody would hum them Alike: the same steps in the same rhythm, in whatever key.</summary>
    [Fact]
    public void No_two_tracks_share_a_melody()
    {
        const int Alike = 8;
        var turns = new Dictionary<string, string>();
        foreach (var track in Music.Tracks)
        {
            var song = Music.Songs[track]();
            foreach (var verse in new[] { song.A, song.B, song.C })
            {
                var notes = Score.Read(verse.Tune);
                var steps = notes.Zip(notes.Skip(1), (a, b) => $"{Pitch.Number(b.Mark) - Pitch.Number(a.Mark)} after {b.At - a.At:0.00}")
                    .ToList();
                for (var i = 0; i + Alike <= steps.Count; i++)
                {
                    var turn = string.Join(", ", steps.GetRange(i, Alike));
                    Assert.Equal(track, turns.TryAdd(turn, track) ? track : turns[turn]);
                }
            }
        }
    }

    [Fact]
    public void Each_time_others_lead_equally_loud()
    {
        var track = Music.Tracks[0];
        var clips = Enumerable.Range(0, 3).Select(time => Music.Record(track, time)).ToList();
        Assert.Equal(3, clips.Select(clip => clip.LeftSamples[clip.SampleRate * 20]).Distinct().Count());
        var strengths = clips.ConvertAll(clip => Math.Sqrt(clip.LeftSamples.Average(s => s * s) + clip.RightSamples.Average(s => s * s)));
        Assert.InRange(strengths.Max() / strengths.Min(), 1, 1.25f);
    }
}
