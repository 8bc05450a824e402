using static Art.Vowel;

namespace Art;

/// <summary>The call with which each kind of animal answers a greeting.</summary>
static class AnimalSounds
{
    /// <summary>The calls by the name of the animal's view. Most names lack the size at their end, as in "Fox" for "Fox_Big".</summary>
    static readonly Dictionary<string, AnimalCall> calls = new()
    {
        ["Cow"] = new(1.3f, [105, 140, 145, 110], M, U, O, U) { ThroatSize = 1.2f },
        ["Pig"] = new(0.16f, [170, 230, 160], E, A) { Roughness = 0.7f, Breathiness = 0.3f, RepeatCount = 3, Pause = 0.09f },
        ["Sheep"] = new(0.95f, [300, 330, 290], E, A, E) { Vibrato = (0.07f, 8), ThroatSize = 0.9f },
        ["Chicken"] = new(0.11f, [420, 560, 380], O, A) { ThroatSize = 0.6f, RepeatCount = 4, Pause = 0.1f },
        ["Lion_Big_Male"] = new(1.3f, [95, 140, 120, 75], O, A, O, U) { ThroatSize = 1.3f, Roughness = 0.8f, Breathiness = 0.25f },
        ["Lion_Big_Female"] = new(1.1f, [125, 175, 150, 100], O, A, O) { ThroatSize = 1.2f, Roughness = 0.65f, Breathiness = 0.22f },
        ["Deer_Big_Male"] = new(0.8f, [170, 230, 190], O, A, O) { Roughness = 0.35f },
        ["Deer_Big_Female"] = new(0.5f, [330, 410, 340], E, A, E) { Breathiness = 0.12f },
        ["Zebra"] = new(0.2f, [420, 620, 360], I, A) { Roughness = 0.3f, RepeatCount = 4, Pause = 0.06f },
        ["Fox"] = new(0.16f, [560, 820, 520], E, A) { ThroatSize = 0.75f, Breathiness = 0.15f, RepeatCount = 3, Pause = 0.13f },
        ["Elephant_Savanna"] = new(1.1f, [330, 520, 590, 540, 400], O, A, A, E)
        {
            ThroatSize = 1.15f, Roughness = 0.5f, Breathiness = 0.2f, Vibrato = (0.03f, 14)
        },
        ["Elephant_Jungle"] =
            new(0.9f, [390, 560, 640, 460], U, E, A) { ThroatSize = 1.05f, Roughness = 0.4f, Breathiness = 0.2f, Vibrato = (0.03f, 17) },
        ["Giraffe"] = new(1.0f, [95, 110, 100], M, U, M) { ThroatSize = 1.2f, Breathiness = 0.2f },
        ["Wolf"] = new(1.7f, [260, 430, 460, 455, 330], U, O, O, U) { Breathiness = 0.05f },
        ["Gazelle"] = new(0.22f, [380, 460, 350], E, A) { Breathiness = 0.25f, RepeatCount = 2, Pause = 0.12f },
        ["Horse"] = new(1.25f, [620, 900, 820, 600, 380], I, E, A, E) { Vibrato = (0.09f, 13), Breathiness = 0.15f, Roughness = 0.2f },
        ["Hippo"] = new(0.24f, [95, 120, 85], O, U) { ThroatSize = 1.5f, Roughness = 0.5f, RepeatCount = 4, Pause = 0.1f },
        ["Cougar"] = new(0.9f, [260, 380, 330, 220], E, A, E) { Roughness = 0.55f, Breathiness = 0.25f },
        ["Raccoon"] = new(0.07f, [520, 700, 560], I, E) { ThroatSize = 0.7f, Roughness = 0.35f, RepeatCount = 7, Pause = 0.04f },
        ["Tiger"] = new(1.2f, [110, 165, 150, 90], U, A, O) { ThroatSize = 1.25f, Roughness = 0.9f, Breathiness = 0.3f },
        ["MountainGoat"] = new(0.75f, [240, 275, 230], A, E) { Vibrato = (0.08f, 10), Roughness = 0.2f },
        ["Bison"] = new(0.8f, [75, 100, 70], M, O, U) { ThroatSize = 1.45f, Roughness = 0.7f, Breathiness = 0.25f },
        ["Arctic_Fox"] = new(0.12f, [760, 980, 700], I, A) { ThroatSize = 0.7f, RepeatCount = 4, Pause = 0.09f },
        ["Black_Bear"] = new(0.9f, [130, 160, 115], O, A, U) { ThroatSize = 1.2f, Roughness = 0.6f, Breathiness = 0.2f },
        ["Rhino"] =
            new(0.3f, [140, 210, 120], M, E) { ThroatSize = 1.4f, Roughness = 0.4f, Breathiness = 0.8f, RepeatCount = 2, Pause = 0.12f },
        ["Gorilla"] = new(0.2f, [150, 190, 140], U, O) { ThroatSize = 1.15f, RepeatCount = 5, Pause = 0.05f, Breathiness = 0.15f },
        ["Monkey"] = new(0.13f, [480, 700, 620], U, A) { ThroatSize = 0.75f, RepeatCount = 5, Pause = 0.07f },
        ["Penguin_Emperor"] = new(0.38f, [310, 350, 300], A, E)
        {
            ThroatSize = 0.8f, Roughness = 0.3f, Vibrato = (0.05f, 28), RepeatCount = 2, Pause = 0.08f
        },
    };

    /// <summary>The names in <see cref="calls"/> that already are those of views, so that no size is added to them.</summary>
    static readonly string[] exactViewNames =
        ["Cow", "Pig", "Sheep", "Chicken", "Lion_Big_Male", "Lion_Big_Female", "Deer_Big_Male", "Deer_Big_Female"];

    /// <summary>The call for the view of each animal, grown or young.</summary>
    public static IEnumerable<(string View, AnimalCall Call)> CallsByView =>
    [
        .. exactViewNames.Select(name => (name, calls[name])),
        ("Lion_Small", calls["Lion_Big_Female"].Young()), ("Deer_Small", calls["Deer_Big_Female"].Young()),
        .. calls.Where(c => !exactViewNames.Contains(c.Key))
            .SelectMany(c => new[] { (c.Key + "_Big", c.Value), (c.Key + "_Small", c.Value.Young()) }),
    ];
}
