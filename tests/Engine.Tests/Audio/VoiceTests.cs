namespace Engine.Tests.Audio;

/// <summary>Tests the sound that reaches the loudspeaker from a clip with a tone of 440 Hz.</summary>
public class VoiceTests
{
    static readonly float[] tone =
        [.. Enumerable.Range(0, 2 * Mixer.SampleRate).Select(i => 0.5f * MathF.Sin(MathF.Tau * 440 * i / Mixer.SampleRate))];
    static readonly SoundClip beep = new(Mixer.SampleRate, tone);

    [Theory]
    [InlineData(1, 1, 440, 2)]
    [InlineData(2, 1, 880, 1)]
    [InlineData(2, 0.5f, 440, 1)]
    [InlineData(0.5f, 2, 440, 4)]
    [InlineData(1.25f, 0.8f, 440, 1.6f)]
    public void Speed_and_pitch_change_separately(float speed, float pitchBend, float hertz, float seconds)
    {
        var voice = new Voice(beep, pitchBend);
        voice.Configure(1, speed, false);
        var output = PlayToEnd(voice);
        Assert.Equal(seconds, output.Count / (float)Mixer.SampleRate, 0.02f);
        var middle = output.GetRange(output.Count / 4, output.Count / 2);
        Assert.Equal(hertz, CountWaves(middle) * (float)Mixer.SampleRate / middle.Count, hertz * 0.02f);
        Assert.InRange(middle.Chunk(1000).SkipLast(1).Min(c => c.Max()), 0.35f, 0.55f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.5f)]
    public void Each_ear_gets_its_own_samples(float pitchBend)
    {
        var voice = new Voice(new SoundClip(Mixer.SampleRate, new float[Mixer.SampleRate], tone[..Mixer.SampleRate]), pitchBend);
        voice.Configure(1, 1 / pitchBend, true);
        var block = new float[4000];
        voice.Mix(block);
        Array.Clear(block);
        voice.Mix(block);
        Assert.All(block.Where((_, i) => i % 2 == 0), left => Assert.Equal(0, left));
        Assert.InRange(block.Where((_, i) => i % 2 == 1).Max(), 0.35f, 0.55f);
    }

    [Fact]
    public void Mixing_allocates_nothing_and_a_released_voice_fades_before_it_ends()
    {
        var voice = new Voice(beep, 0.8f);
        voice.Configure(1, 1.25f, true);
        var block = new float[512];
        voice.Mix(block);
        Assert.Equal(0, Allocations.CountBytes(() =>
        {
            for (var i = 0; i < 1000; i++) voice.Mix(block);
        }));

        voice.FadeOut();
        Array.Clear(block);
        voice.Mix(block);
        Assert.True(voice.HasEnded);
        Assert.InRange(block[^1], -0.01f, 0.01f);
    }

    /// <summary>Plays a voice until it has ended. Returns the samples for the left ear.</summary>
    static List<float> PlayToEnd(Voice voice)
    {
        var output = new List<float>();
        while (!voice.HasEnded)
        {
            var block = new float[2 * 441];
            voice.Mix(block);
            output.AddRange(block.Where((_, i) => i % 2 == 0));
        }
        return output;
    }

    /// <summary>Counts how often the samples rise through 0.</summary>
    static int CountWaves(List<float> samples) => samples.Zip(samples.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0);
}
