namespace Art.Tests;

public class SoundTests
{
    public static IEnumerable<TheoryDataRow<string>> Names =>
        Sounds.Names.Concat(Music.Tracks).Select(name => new TheoryDataRow<string>(name));

    [Theory, MemberData(nameof(Names))]
    public void A_sound_is_heard_and_neither_clips_nor_clicks(string name)
    {
        var clip = Sounds.Find(name) ?? Music.Record(name);
        foreach (var samples in new[] { clip.LeftSamples, clip.RightSamples }.Distinct().Select(Heard))
        {
            Assert.InRange(samples.Max(MathF.Abs), 0.05f, 0.95f);
            Assert.InRange(samples.Average(), -0.01f, 0.01f);

            // A loop may start anywhere, as long as its end leads there: no jump is larger than those inside it.
            var seam = MathF.Abs(samples[0] - samples[^1]);
            var inside = samples.Zip(samples.Skip(1), (a, b) => MathF.Abs(b - a)).Max();
            Assert.True(seam <= inside, $"{name} jumps by {seam} where it joins");
            if (!IsLoop(name)) Assert.InRange(MathF.Max(MathF.Abs(samples[0]), MathF.Abs(samples[^1])), 0, 0.001f);
            Assert.InRange(Shrill(samples, clip.SampleRate), 0, 0.2f);
        }
    }

    [Fact]
    public void All_sounds_of_a_kind_are_equally_loud()
    {
        var quietest = Sounds.Names.Where(name => !IsLoop(name)).MinBy(Loudness)!;
        var loudest = Sounds.Names.Where(name => !name.StartsWith("Ambience_")).MaxBy(Loudness)!;
        // At most 3 decibels apart.
        Assert.True(Loudness(loudest) < 1.42f * Loudness(quietest), $"{loudest} against {quietest}");

        static float Loudness(string name) => Mastering.Loudness(Heard(Sounds.Find(name)!.LeftSamples), Sounds.Find(name)!.SampleRate);
    }

    /// <summary>One loudspeaker plays what is meant for both ears.</summary>
    [Fact]
    public void A_surrounding_does_not_repeat_sooner_on_one_loudspeaker()
    {
        foreach (var name in Sounds.Names.Where(name => name.StartsWith("Ambience_")))
        {
            var clip = Sounds.Find(name)!;
            var both = Heard(clip.LeftSamples).Zip(Heard(clip.RightSamples), (left, right) => left + right).ToList();
            var half = both.Count / 2;
            var alike = both.Take(half).Zip(both.Skip(half), (a, b) => a * b).Sum() / both.Take(half).Sum(a => a * a);
            Assert.True(MathF.Abs(alike) < 0.2f, $"{name}: {alike}");
        }
    }

    [Fact]
    public void An_unknown_name_has_no_sound() => Assert.Null(Sounds.Find("forest_1"));

    static float[] Heard(short[] data) => Array.ConvertAll(data, sample => sample / (float)short.MaxValue);

    static bool IsLoop(string name) => name.EndsWith("_Loop") || name.EndsWith("_loop") || name.EndsWith("_shake")
        || name == "greenbox_idle_opened" || name.StartsWith("Ambience_");

    /// <summary>The part of its strength above 5000 hertz, where sounds begin to hurt.</summary>
    static float Shrill(float[] samples, int rate)
    {
        var (soft, low, lower, all, high) = (1 - MathF.Exp(-MathF.Tau * 5000 / rate), 0f, 0f, 0f, 0f);
        foreach (var sample in samples)
        {
            low += (sample - low) * soft;
            lower += (sample - low - lower) * soft;
            var rest = sample - low - lower;
            (all, high) = (all + sample * sample, high + rest * rest);
        }
        return high / all;
    }
}
