using Gallery;

namespace Client.Tests.App;

/// <summary>What the player hears when several sounds could play at the same time.</summary>
public class LoudnessTests : ClientTest
{
    const float FrameSeconds = 1 / 60f;

    readonly Dictionary<GameSound, Voice> voices = [];

    protected override string StartingZoo => "1D";

    [Theory, InlineData("getting_coins", 1), InlineData("getting_exp", 3)]
    public void Equal_sounds_that_begin_together_are_hardly_louder_than_one(string name, int versionCount)
    {
        SoundsUtils.PlaySoundForce(name);
        var one = MeasureLoudness(Record(name, 0.3f));
        Wait(3);
        var sounds = Enumerable.Range(0, 8).Select(_ => SoundsUtils.PlaySoundForce(name)!).ToList();
        Assert.InRange(ToDecibels(MeasureLoudness(Record(name, 0.3f)) / one), -3, 3);
        Assert.Equal(versionCount, sounds.Select(sound => sound.Clip).Distinct().Count());
    }

    [Fact]
    public void All_notes_of_a_quick_harvest_are_equally_loud()
    {
        Scene.Reset();
        var fields = BuildingsController.I.GetBuildings<FieldGridElement>().Take(12).ToList();
        foreach (var field in PublicSave.getBuildings().OfType<FieldPlayerState>()) field.setCurrentCrop("");
        Ripen(fields[0]);
        fields[0].Action();
        Wait(2);
        var sickle = Finger.Middle(WidgetKey.Find("sickle")!);
        foreach (var (position, phase) in new[] { (sickle, TouchPhase.Began), (sickle + new Vector2(0, 60), TouchPhase.Moved) })
        {
            Player.Touch(0, position, phase);
            Wait(0.1);
        }
        var loudness = fields.ConvertAll(field =>
        {
            Ripen(field);
            Player.Touch(0, Finger.ToScreen(field.RealCenter), TouchPhase.Moved);
            return ToDecibels(MeasureLoudness(Record("fields_harvesting_note", 0.1f)));
        });
        Assert.True(loudness.Max() - loudness.Min() < 2, string.Join(' ', loudness));

        static void Ripen(FieldGridElement field) => ((FieldPlayerState)field.state).setCurrentCrop("wheat").setGrowTimer(1);
    }

    [Fact]
    public void A_button_that_opens_a_screen_makes_only_its_sound()
    {
        Scene.Reset();
        Wait(1);
        Player.Click(WidgetKey.Find("menu Build")!);
        Assert.Equal([Sounds.Find("popup_1")], Scenes.FindAll<GameSound>().Select(sound => sound.Clip));
    }

    /// <summary>
    /// Lets time pass, and mixes the waves of all sounds of this name as the loudspeaker does. Returns the samples for one ear.
    /// </summary>
    List<float> Record(string name, float seconds)
    {
        var samples = new List<float>();
        for (var passed = 0f; passed < seconds - FrameSeconds / 2; passed += FrameSeconds)
        {
            Host.Step(FrameSeconds);
            var block = new float[(int)(FrameSeconds * Mixer.SampleRate) * Mixer.ChannelCount];
            foreach (var sound in Scenes.FindAll<GameSound>().Where(sound => sound.IsPlaying && sound.Node.Name == name))
            {
                if (!voices.TryGetValue(sound, out var voice)) voices[sound] = voice = new(sound.Clip!, pitchBend: 1);
                voice.Configure(sound.Volume, sound.Pitch, sound.Loop);
                voice.Mix(block);
            }
            samples.AddRange(block.Where((_, i) => i % Mixer.ChannelCount == 0));
        }
        return samples;
    }

    /// <summary>The root mean square of the sound without its bass, which the ear hardly notices.</summary>
    static float MeasureLoudness(List<float> samples)
    {
        var (smoothing, bass, power) = (1 - MathF.Exp(-MathF.Tau * 800 / Mixer.SampleRate), 0f, 0f);
        foreach (var sample in samples)
        {
            bass += (sample - bass) * smoothing;
            power += (sample - bass) * (sample - bass);
        }
        return MathF.Sqrt(power / samples.Count);
    }

    static float ToDecibels(float factor) => 20 * MathF.Log10(factor);
}
