namespace Client;

/// <summary>What flies about when something happens on the bench.</summary>
static class Sparks
{
    static readonly Color[] gold = ["FFE27A", "FFFFFF", "FFC94A"];

    /// <summary>Two pieces became one: the better it is, the brighter.</summary>
    public static void Burst(Node place, Vector3 at, int level)
    {
        var light = place.Glow("FFF3B0", at.X, at.Y, 150, 1);
        Fade(light, 0.35f, t => light.Node.LocalScale = new(0.4f + 1.1f * t));
        Throw(place, at, 6 + level, 60 + 6 * level, i =>
        {
            var spark = place.Glow(gold[i % gold.Length], at.X, at.Y, 26 + 6 * (i % 3), 1);
            return spark;
        });
    }

    /// <summary>A web gives way: its shreds fly off.</summary>
    public static void Tear(Node place, Vector3 at) => Throw(place, at, 5, 85, i =>
    {
        var shred = place.Picture(Skin.Web, at.X, at.Y, 34, 34);
        shred.Node.LocalEuler = new(0, 0, i * 72);
        return shred;
    });

    static void Throw(Node place, Vector3 at, int count, float far, Func<int, Sprite> make)
    {
        for (var i = 0; i < count; i++)
        {
            var (bit, turn) = (make(i), (i + Rng.Shared.Float(0, 0.6f)) * MathF.Tau / count);
            var way = new Vector3(MathF.Sin(turn), MathF.Cos(turn), 0) * far * Rng.Shared.Float(0.7f, 1.1f);
            Fade(bit, Rng.Shared.Float(0.35f, 0.55f), t => bit.Node.LocalPosition = at + way * t - new Vector3(0, 40 * t * t, 0));
        }
    }

    static void Fade(Sprite bit, float seconds, Action<float> move) => Tweens.To(() => 0f, t =>
    {
        move(t);
        bit.Alpha = 1 - t * t;
    }, 1, seconds, bit).Done.Add(() => bit.Node.Destroy());
}
