namespace Art.Tests;

public class SoundTests
{
    public static IEnumerable<TheoryDataRow<string>> Names =>
        Sounds.Names.Concat(Music.Tracks).Select(name => new TheoryDataRow<string>(name));

    [Theory, MemberData(nameof(Names))]
    public void A_sound_is_heard_and_neither_clips_nor_clicks(string name)
    {
        var clip = Sounds.Find(name) ?? Music.CreateClip(name);
        foreach (var samples in new[] { clip.LeftSamples, clip.RightSamples }.Distinct().Select(ToFloats))
        {
            Assert.InRange(samples.Max(MathF.Abs), 0.05f, 0.95f);
            Assert.InRange(samples.Average(), -0.01f, 0.01f);

            // Where the end of a loop meets its start, there must be no larger jump than inside the loop. It would click.
            var jumpAtSeam = MathF.Abs(samples[0] - samples[^1]);
            var largestJump = samples.Zip(samples.Skip(1), (a, b) => MathF.Abs(b - a)).Max();
            Assert.True(jumpAtSeam <= largestJump, $"{name} jumps by {jumpAtSeam} where its end meets its start");
            if (!IsLoop(name)) Assert.InRange(MathF.Max(MathF.Abs(samples[0]), MathF.Abs(samples[^1])), 0, 0.001f);
            Assert.InRange(GetTreblePart(samples, clip.SampleRate), 0, 0.2f);
        }
    }

    [Fact]
    public void All_sounds_of_a_kind_are_equally_loud()
    {
        var quietest = Sounds.Names.Where(name => !IsLoop(name)).MinBy(MeasureLoudness)!;
        var loudest = Sounds.Names.Where(name => !name.StartsWith("Ambience_")).MaxBy(MeasureLoudness)!;
        // At most 3 decibels apart.
        Assert.True(MeasureLoudness(loudest) < 1.42f * MeasureLoudness(quietest), $"{loudest} against {quietest}");

        static float MeasureLoudness(string name) =>
            Mastering.MeasureLoudness(ToFloats(Sounds.Find(name)!.LeftSamples), Sounds.Find(name)!.SampleRate);
    }

    /// <summary>A single loudspeaker plays both channels at once.</summary>
    [Fact]
    public void An_ambience_does_not_repeat_sooner_in_mono()
    {
        foreach (var name in Sounds.Names.Where(name => name.StartsWith("Ambience_")))
        {
            var clip = Sounds.Find(name)!;
            var mono = ToFloats(clip.LeftSamples).Zip(ToFloats(clip.RightSamples), (left, right) => left + right).ToList();
            var half = mono.Count / 2;
            var correlation = mono.Take(half).Zip(mono.Skip(half), (a, b) => a * b).Sum() / mono.Take(half).Sum(a => a * a);
            Assert.True(MathF.Abs(correlation) < 0.2f, $"{name}: {correlation}");
        }
    }

    [Fact]
    public void An_unknown_name_has_no_sound() => Assert.Null(Sounds.Find("forest_1"));

    static float[] ToFloats(short[] data) => Array.ConvertAll(data, sample => sample / (float)short.MaxValue);

    static bool IsLoop(string name) => name.EndsWith("_Loop") || name.EndsWith("_loop") || name.EndsWith("_shake")
        || name == "greenbox_idle_opened" || name.StartsWith("Ambience_");

    /// <summary>The part of a sound's power that lies above 5000 hertz. Too much of it is unpleasant.</summary>
    static float GetTreblePart(float[] samples, int sampleRate)
    {
        var (smoothing, lowPass, secondLowPass, totalPower, treblePower) = (1 - MathF.Exp(-MathF.Tau * 5000 / sampleRate), 0f, 0f, 0f, 0f);
        foreach (var sample in samples)
        {
            lowPass += (sample - lowPass) * smoothing;
            secondLowPass += (sample - lowPass - secondLowPass) * smoothing;
            var treble = sample - lowPass - secondLowPass;
            (totalPower, treblePower) = (totalPower + sample * sample, treblePower + treble * treble);
        }
        return treblePower / totalPower;
    }
}
