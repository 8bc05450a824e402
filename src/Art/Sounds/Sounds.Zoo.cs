namespace Art;

// Sounds of buildings, fields and animals, and the ambiences of the zoo.
public static partial class Sounds
{
    /// <summary>Enough for soft noises, and saves memory.</summary>
    const int LowSampleRate = 22050;

    /// <summary>Sounds of buildings, fields and helicopters.</summary>
    static Dictionary<string, Func<SoundBuilder>> Buildings => new()
    {
        ["building_start"] = () => Hammer(new SoundBuilder(0.95f), 0, 3),
        ["building_finish"] = () => Hammer(new SoundBuilder(1.7f), 0, 2).Melody(0.42f, 0.12f, "C5 E5 G5+C6", Timbre.Wood, 0.9f, 1.6f)
            .Melody(0.66f, 0.12f, "C6+E6", Timbre.MusicBox, 0.5f),
        ["building_click_process"] = () => new SoundBuilder(0.3f).Knock(0, 300).Knock(0.1f, 350, 0.7f),
        ["building_move"] = () => new SoundBuilder(0.35f).Swish(0, 0.3f, 400, 1500, 1, 1, 0.5f).Pop(0.02f, 220, 420, 0.16f, 0.35f),
        ["building_place"] = () => new SoundBuilder(0.4f).Thud(0, 1, 95).Knock(0.02f, 190, 0.6f).Grains(0.06f, 0.2f, 60, 900, 0.1f),
        ["building_place_wrong"] = () =>
            new SoundBuilder(0.4f).Repeat(2, 0, 0.15f, (sound, t, _) =>
                sound.Hum(t, 0.12f, 150, 26, 0.4f, 0.5f, 0.6f).Knock(t, 170, 0.4f)).ScaleVolume(QuietFactor),
        ["building_to_storage"] = () => new SoundBuilder(0.6f).Swish(0, 0.3f, 1500, 450, 1, 1, 0.6f).Thud(0.3f, 0.7f).Knock(0.31f, 310),
        ["fields_click"] = () => new SoundBuilder(0.3f).Thud(0, 0.8f, 130).Grains(0.01f, 0.14f, 150, 1100, 0.22f),
        ["fields_put_crops"] = () =>
            new SoundBuilder(0.6f).Grains(0, 0.45f, 70, 1500, 0.5f, 0.02f).Grains(0.05f, 0.45f, 45, 520, 0.4f, 0.03f),
        ["fields_harvesting"] = () => new SoundBuilder(0.55f).Swish(0, 0.24f, 1400, 3600, 0.7f, 1, 0.6f)
            .Swish(0.17f, 0.3f, 3800, 1800, 2.5f, 0.5f, 0.2f).ScaleVolume(0.75f),
        ["fields_harvesting_note"] = () => new SoundBuilder(0.4f).Pluck(0, Pitch.ToHertz("C5"), Timbre.Wood),
        ["Farm_Feed"] = () => new SoundBuilder(1.1f).Swish(0, 0.25f, 2200, 3400, 2.5f, 0.8f).Swish(0.2f, 0.25f, 3000, 1900, 2.5f, 0.6f)
            .Repeat(3, 0.5f, 0.17f, (sound, t, _) => sound.Swish(t, 0.09f, 900, 1700, 1.5f, 0.8f, 0.2f).Knock(t, 240, 0.25f)),
        ["open_fertilizer_factory"] = () => new SoundBuilder(0.9f).Knock(0, 400, 0.7f).Swish(0.06f, 0.7f, 3400, 1900, 1, 0.6f, 0.08f),
        ["harvest_fertilizer_factory"] = () =>
            new SoundBuilder(0.9f).Repeat(3, 0, 0.21f, (sound, t, _) =>
                sound.Thud(t, 0.9f, 105).Swish(t, 0.16f, 1800, 1100, 2, 0.4f, 0.1f)).ScaleVolume(QuietFactor),
        ["upgrade_fertilizer_factory"] = () => new SoundBuilder(1.7f).Hum(0, 0.8f, 98, 13, 0.6f, 0.4f)
            .Repeat(4, 0, 0.17f, (sound, t, i) => sound.Knock(t, 300 + 40 * i, 0.6f))
            .Melody(0.75f, 0.11f, "F5 A5 C6+F6", Timbre.MusicBox, 0.9f),
        ["animal_helicopter"] = () => new SoundBuilder(20, sampleRate: LowSampleRate)
            .Rotor(11, t => t < 0.12f ? SmoothStep(t / 0.12f) : t < 0.5f ? 1 : SmoothStep((1 - t) / 0.5f)).ScaleVolume(QuietFactor),
        ["rescue_center_helicopter_appearing"] = () =>
            new SoundBuilder(3.4f, sampleRate: LowSampleRate)
            .Rotor(11, t => SmoothStep(t / 0.6f) * SmoothStep((1 - t) / 0.4f)).ScaleVolume(QuietFactor),
        ["rescue_center_helicopter_flying_away_big"] = () =>
            new SoundBuilder(4, sampleRate: LowSampleRate)
            .Rotor(11, t => SmoothStep(t * 6) * SmoothStep((1 - t) / 0.8f)).ScaleVolume(QuietFactor),
    };

    /// <summary>Sounds of feeding, washing and healing an animal.</summary>
    static Dictionary<string, Func<SoundBuilder>> Care => new()
    {
        ["food_pouring"] = () =>
            new SoundBuilder(3).Grains(0, 2.6f, 110, 1300, 0.4f, 0.016f).Grains(0.1f, 2.6f, 60, 480, 0.35f, 0.03f).ScaleVolume(QuietFactor),
        ["water_pouring"] = () => Pour(new SoundBuilder(3), 0, 2.8f).ScaleVolume(QuietFactor),
        ["brush_cleaning"] = () => new SoundBuilder(3).Repeat(7, 0, 0.41f, (sound, t, i) =>
            sound.Swish(t, 0.34f, i % 2 == 0 ? 1700 : 2500, i % 2 == 0 ? 2500 : 1700, 2, 1, 0.5f)
                .Pop(t + sound.Random(0, 0.3f), 700, 1100, 0.05f, 0.12f)).ScaleVolume(QuietFactor),
        ["healing"] = () => new SoundBuilder(3).Melody(0, 0.19f, "G5 B5 D6 F#6 D6 B5 E6 G6 E6 D6 G6", Timbre.MusicBox, 0.7f, 1.1f)
            .Hum(0, 2.8f, 196, 2, 0.3f, 0.12f, 0.3f, 0.4f).ScaleVolume(0.8f),
    };

    /// <summary>Sounds of farm animals and their products.</summary>
    static Dictionary<string, Func<SoundBuilder>> Farm => new()
    {
        // A farm opens with one of these four and with the call of an animal.
        ["Farm_Cow_Click"] = () => Gate(0.65f, 300), ["Farm_Sheep_Pasture_Click"] = () => Gate(0.5f, 440),
        ["Farm_Pig_Click"] = () => Straw(0.55f, 1500).Thud(0.3f, 0.5f, 150),
        ["Farm_Chicken_Click"] = () => Straw(0.45f, 2300).Knock(0, 620),
        ["Cow_Collect"] = () => Pour(new SoundBuilder(0.8f), 0, 0.7f).Knock(0.02f, 520, 0.4f),
        ["Pig_Collect"] = () => new SoundBuilder(0.6f).Swish(0, 0.3f, 1300, 2300, 2, 0.6f).Thud(0.2f, 0.8f, 140),
        ["Sheep_Collect"] = () => new SoundBuilder(0.7f).Repeat(3, 0, 0.16f, (sound, t, _) =>
            sound.Swish(t, 0.1f, 3200, 4600, 0.8f, 0.8f, 0.7f).Pluck(t + 0.07f, 1900, Timbre.Block, 0.5f)),
        ["Chicken_Collect"] = () =>
            new SoundBuilder(0.5f).Repeat(2, 0, 0.14f, (sound, t, i) =>
                sound.Pop(t, 520 + 90 * i, 700 + 90 * i, 0.07f).Knock(t + 0.02f, 900, 0.35f)),
        ["Cow_Collect_Click"] = () => new SoundBuilder(0.35f).Pluck(0, 640, Timbre.Coin, 0.5f, 0.6f).Knock(0, 380),
        ["Pig_Collect_Click"] = () => new SoundBuilder(0.3f).Thud(0, 0.6f, 160).Knock(0.03f, 330, 0.6f),
        ["Sheep_Collect_Click"] = () => new SoundBuilder(0.3f).Swish(0, 0.2f, 1500, 2400, 2.5f).Pop(0.03f, 330, 420, 0.08f, 0.4f),
        ["Chicken_Collect_Click"] = () => new SoundBuilder(0.25f).Pop(0, 620, 820, 0.06f).Knock(0.01f, 820, 0.4f),
    };

    /// <summary>Loops that play in the background of a landscape.</summary>
    static Dictionary<string, Func<SoundBuilder>> Ambiences => new()
    {
        ["Ambience_Savannah"] =
            Ambience(16, channel => channel.BackgroundNoise(200, 0.9f, 0.08f, 0.4f).BackgroundNoise(3700, 0.7f, 0.05f, 0.4f, 5)
            .Scatter(12, 0, 16, (sound, t) =>
                sound.Repeat(6, t, 0.055f, (_, startTime, _) => sound.Pop(startTime, 3900, 4000, 0.03f, 0.12f)))
            .Scatter(3, 1, 14, (sound, t) => sound.Repeat(3, t, 0.24f, (_, startTime, _) => sound.Pop(startTime, 620, 540, 0.2f, 0.1f)))),
        // Plays everywhere in the zoo in the pauses between two tunes.
        ["Ambience_Birds"] = Ambience(16, channel =>
            channel.ScaleVolume(0.35f).BackgroundNoise(210, 0.8f, 0.11f, 0.4f).BackgroundNoise(3300, 0.6f, 0.055f, 0.4f, 5)
            .Scatter(4, 0, 16, (sound, t) => BirdCall(sound, t, sound.Random(2100, 3100)))
            .Scatter(2, 3, 13, (sound, t) =>
                sound.Repeat(2, t, 0.34f, (_, startTime, i) => sound.Pop(startTime, 640 - 90 * i, 560 - 90 * i, 0.26f, 0.12f)))),
        ["Ambience_Tropical_Forest"] =
            Ambience(18, channel => channel.BackgroundNoise(230, 1, 0.1f, 0.2f).BackgroundNoise(4200, 0.8f, 0.04f)
            .Scatter(9, 0, 18, (sound, t) => BirdCall(sound, t, sound.Random(1500, 2800)))
            .Scatter(16, 0, 18, (sound, t) => sound.Pop(t, sound.Random(700, 1100), 1500, 0.05f, 0.1f))),
        ["Ambience_Mountains"] = Ambience(18, channel =>
            channel.ScaleVolume(1.25f).BackgroundNoise(210, 0.7f, 0.17f, 0.5f).BackgroundNoise(2900, 0.5f, 0.1f, 0.5f, 4)
            .Scatter(3, 2, 14, (sound, t) =>
                sound.Repeat(2, t, 0.9f, (_, startTime, i) => sound.Pop(startTime, 1500, 1100, 0.7f, 0.16f / (i + 1))))),
        ["Ambience_Winter"] =
            Ambience(16, channel => channel.BackgroundNoise(230, 0.4f, 0.22f, 0.6f).BackgroundNoise(3100, 0.2f, 0.1f, 0.4f, 5)
            .Scatter(7, 0, 16, (sound, t) =>
                sound.Pluck(t, Pitch.ToHertz(chimeNotes[(int)sound.Random(0, chimeNotes.Length)]), Timbre.MusicBox, 0.1f))),
    };

    /// <summary>Notes that fit every tune of the game's music.</summary>
    static readonly string[] chimeNotes = ["G6", "D7", "G7"];

    /// <summary>
    /// A stereo loop that surrounds the player in a close-up. Apart from calls, it must not contain frequencies between 300 and 1000 hertz,
    /// which belong to the music.
    /// </summary>
    /// <param name="addSounds">Called once for each channel. Random times and pitches make the channels differ.</param>
    static Func<SoundBuilder> Ambience(float duration, Action<SoundBuilder> addSounds) => () =>
    {
        var left = new SoundBuilder(duration, loop: true, LowSampleRate).ScaleVolume(2);
        var right = new SoundBuilder(duration, loop: true, LowSampleRate, seed: 2);
        addSounds(left);
        addSounds(right);
        return left.WithRightChannel(right);
    };

    /// <summary>Adds strokes of a hammer.</summary>
    static SoundBuilder Hammer(SoundBuilder sound, float startTime, int count) =>
        sound.Repeat(count, startTime, 0.2f, (_, t, i) => sound.Knock(t, 250 + 25 * i).Thud(t, 0.5f, 120));

    /// <summary>A wooden gate: its latch opens, the hinge creaks faster and faster, and the gate hits the fence.</summary>
    /// <param name="hertz">The pitch of the wood. Heavy gates sound lower.</param>
    static SoundBuilder Gate(float duration, float hertz)
    {
        const int CreakCount = 16;
        var (creakTime, hitTime) = (0.08f, duration - 0.18f);
        return new SoundBuilder(duration).Knock(0, hertz * 1.5f, 0.8f)
            .Repeat(CreakCount, 0, 1f / CreakCount, (sound, progress, _) =>
                sound.Pluck(float.Lerp(creakTime, hitTime, MathF.Sqrt(progress)), hertz * (2 + 0.5f * progress), Timbre.Block, 0.5f, 0.5f))
            .Knock(hitTime, hertz).Thud(hitTime, 0.5f).ScaleVolume(QuietFactor);
    }

    /// <summary>Straw that rustles twice under the feet.</summary>
    /// <param name="hertz">The pitch at the beginning. Thin straw sounds higher.</param>
    static SoundBuilder Straw(float duration, float hertz) => new SoundBuilder(duration)
        .Swish(0, 0.45f * duration, hertz, hertz * 1.5f, 2.5f)
        .Swish(0.4f * duration, 0.55f * duration, hertz * 1.4f, hertz * 0.9f, 2.5f, 0.8f)
        .Grains(0, 0.9f * duration, 90, hertz, 0.2f, 0.008f).ScaleVolume(QuietFactor);

    /// <summary>Adds water that is poured. Its bubbles sound higher as the vessel fills.</summary>
    static SoundBuilder Pour(SoundBuilder sound, float startTime, float duration) => sound
        .Swish(startTime, duration, 900, 1500, 1.2f, 0.35f, 0.3f)
        .Scatter((int)(duration * 26), startTime, duration * 0.92f, (_, t) =>
        {
            var hertz = 380 + 420 * (t - startTime) / duration + sound.Random(-90, 240);
            sound.Pop(t, hertz, hertz * 1.5f, sound.Random(0.03f, 0.08f), sound.Random(0.2f, 0.55f));
        });

    /// <summary>Adds a bird that chirps two to five times.</summary>
    static void BirdCall(SoundBuilder sound, float startTime, float hertz)
    {
        var isFalling = sound.Random() < 0.5f;
        sound.Repeat(2 + (int)sound.Random(0, 4), startTime, 0.13f, (_, t, i) =>
            sound.Pop(t, hertz * (isFalling ? 1.2f : 0.9f), hertz * (1 + 0.05f * i), 0.1f, 0.2f));
    }
}
