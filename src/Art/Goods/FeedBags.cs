using static Art.GoodsParts;

namespace Art;

/// <summary>
/// Open sacks that pour feed before an animal. They float beside the origin, and the feed falls there. Each has the name of its closed sack
/// with "_Pouring".
/// </summary>
static class FeedBags
{
    /// <summary>When the first feed leaves the sack, in seconds.</summary>
    const float PourStart = 0.45f;
    /// <summary>When the last feed leaves the sack, in seconds.</summary>
    const float PourEnd = 1.75f;

    /// <summary>Time in which a handful falls to the ground.</summary>
    const float FallSeconds = 0.45f;

    /// <summary>The height from which the feed falls.</summary>
    const float MouthHeight = 2.3f;

    static readonly Color corn = "FFD04A";
    static readonly Color wheat = "F0DCA6";
    static readonly Color carrot = "FF9A3D";
    static readonly Color apple = "F0604F";

    /// <summary>The position of the standing sack.</summary>
    static readonly Xyz sackPosition = (-1.1, MouthHeight, 0);

    /// <summary>The joints of the handfuls, which fall one after the other, again and again.</summary>
    static readonly string[] handfuls = [.. Enumerable.Range(0, 12).Select(i => $"Feed{i}")];

    public static Model[] CreateModels() =>
    [
        Bag("Feed_Chicken", Yellow, corn, wheat), Bag("Feed_Cow", Blue, corn, carrot), Bag("Feed_Pig", "9AD06A", carrot, wheat),
        Bag("Feed_Sheep", Purple, wheat, apple),
    ];

    /// <param name="sack">The name of the closed sack.</param>
    /// <param name="grains">The colours of the feed.</param>
    static Model Bag(string sack, Color cloth, params Color[] grains) =>
        new(sack + "_Pouring", TriangleBudget.Item, () => OpenSack(Models.Find(sack)!.CreateBuilder(), cloth, grains))
        {
            Animations = new()
            {
                States = [new("Pour", new("Pour", 2.3f, false, Pour), NextState: "Empty"), new("Empty", new("Empty", 1, true, Hide))],
            },
        };

    /// <summary>A sack in the air, with feed up to the brim, and handfuls of feed on the ground.</summary>
    static MeshBuilder OpenSack(MeshBuilder sack, Color cloth, Color[] grains) => new MeshBuilder()
        .Joint("Sack", sackPosition + (0, 1.2, 0)).Add(sack, sackPosition, joint: "Sack")
        .Cap(sackPosition + (0, 0.22, 0), (0.98, 0.4, 0.98), cloth, (0, -1, 0), joint: "Sack")
        .Ruffle(sackPosition + (0, 2.17, 0), (0.52, 0.12, 0.42), 7, 0.22, grains[0], (0, 1, 0), 90, "Sack")
        .Repeat(handfuls.Length, (mesh, i) => mesh.Joint(handfuls[i], (0, 0.3, 0)).Repeat(4, (_, n) =>
            mesh.Ball(PointOnCircle(n * 2.4 + i, 0.13 + 0.05 * n, 0.18 + 0.12 * n), (0.12, 0.18, 0.12), grains[(n + i) % grains.Length],
                handfuls[i], turn: (40 * n, 0, 70 * i))));

    /// <summary>The sack appears, tips over, shakes out the feed, stands up again and vanishes.</summary>
    static void Pour(Pose pose, float t)
    {
        var (tilt, shake) = (Pulse(t, 0.18f, 2.1f), Pulse(t, PourStart, PourEnd, 0.2f) * Wave(t * 4));
        pose["Sack"].Scale(Overshoot(t / 0.3f) * (1 - SmoothStep((t - 2.05f) / 0.25f)));
        pose["Sack"].Rotate(z: -98 * tilt + 5 * shake);
        pose["Sack"].Rotate(x: -22 * tilt); // shows its face to the camera, which looks from above
        pose["Sack"].Move(y: 0.15f * tilt + 0.08f * shake);
        for (var i = 0; i < handfuls.Length; i++)
        {
            var falls = (t - PourStart) / FallSeconds - (float)i / handfuls.Length;
            var fall = falls - MathF.Floor(falls);
            var handful = pose[handfuls[i]];
            handful.Scale(t - fall * FallSeconds is >= PourStart and < PourEnd ? SmoothStep(fall * 6) : 0);
            handful.Rotate(y: 200 * fall, z: 90 * fall);
            handful.Move(0.05f * Wave(i * 0.37f) - 0.1f * (1 - fall), MouthHeight * (1 - fall * fall), 0.12f * Wave(i * 0.61f));
        }
    }

    static void Hide(Pose pose, float t)
    {
        pose["Sack"].Scale(0);
        foreach (var handful in handfuls) pose[handful].Scale(0);
    }
}
