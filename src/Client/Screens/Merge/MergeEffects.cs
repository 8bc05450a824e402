namespace Client.Screens;

/// <summary>Effects on the merge board. They remove themselves when they are over.</summary>
static class MergeEffects
{
    static readonly Color[] goldColors = ["FFE27A", "FFFFFF", "FFC94A"];

    /// <summary>A flash with sparks where two pieces were merged. Higher levels have more sparks.</summary>
    /// <param name="level">The level of the two pieces before they were merged.</param>
    public static void ShowMerge(Node parent, Vector3 position, int level)
    {
        var glow = parent.Glow("FFF3B0", position.X, position.Y, 150, 1);
        FadeAway(glow, 0.35f, t => glow.Node.LocalScale = new(0.4f + 1.1f * t));
        Scatter(position, 6 + level, 60 + 6 * level, i =>
            parent.Glow(goldColors[i % goldColors.Length], position.X, position.Y, 26 + 6 * (i % 3), 1));
    }

    /// <summary>Shreds of a cobweb fly off the piece that was caught in it.</summary>
    public static void ShowTornCobweb(Node parent, Vector3 position) => Scatter(position, 6, 130, i =>
    {
        var shred = parent.Picture(Skin.Cobweb, position.X, position.Y, 46, 46);
        shred.Node.LocalEuler = new(0, 0, i * 60);
        return shred;
    }, 1.5f);

    /// <summary>Rays behind the first piece of its kind.</summary>
    /// <param name="delaySeconds">The time until the piece has arrived.</param>
    public static void ShowNewPiece(Node parent, Vector3 position, float delaySeconds)
    {
        var rays = parent.Picture(Lights.Rays, position.X, position.Y, 260, 260);
        (rays.Color, rays.Node.LocalScale) = ("FFB52E", Vector3.Zero);
        var tween = Tweens.To(() => 0f, t =>
        {
            rays.Node.LocalScale = new(Math.Min(1, t * 5));
            rays.Node.LocalEuler = new(0, 0, -70 * t);
            rays.Alpha = Math.Min(1, 3 - 3 * t);
        }, 1, 1.6f, rays);
        (tween.Easing, tween.Delay) = (Easing.Linear, delaySeconds);
        tween.Completed.Add(() => rays.Node.Destroy());
    }

    /// <summary>Lets several sprites fly from a position in all directions, fade out and disappear.</summary>
    /// <param name="distance">How far they fly, give or take some.</param>
    /// <param name="createSprite">Creates a sprite. Called with its number, from 0.</param>
    /// <param name="durationFactor">1 for about half a second, 2 for twice as long.</param>
    static void Scatter(Vector3 position, int count, float distance, Func<int, Sprite> createSprite, float durationFactor = 1)
    {
        for (var i = 0; i < count; i++)
        {
            var (sprite, angle) = (createSprite(i), (i + Rng.Shared.Float(0, 0.6f)) * MathF.Tau / count);
            var offset = new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0) * distance * Rng.Shared.Float(0.7f, 1.1f);
            FadeAway(sprite, durationFactor * Rng.Shared.Float(0.35f, 0.55f), t =>
                sprite.Node.LocalPosition = position + offset * t - new Vector3(0, 40 * t * t, 0));
        }
    }

    /// <summary>Fades a sprite out and destroys it.</summary>
    /// <param name="update">Called each frame with the progress from 0 to 1.</param>
    static void FadeAway(Sprite sprite, float seconds, Action<float> update) => Tweens.To(() => 0f, t =>
    {
        update(t);
        sprite.Alpha = 1 - t * t;
    }, 1, seconds, sprite).Completed.Add(() => sprite.Node.Destroy());
}
