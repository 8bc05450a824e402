namespace Art;

/// <summary>
/// The animation of the animal that looks in through a shop's window. Its movements are small, so that it stays inside the frame.
/// </summary>
static class OnlookerAnimations
{
    public static readonly AnimGraph Graph = new() { States = [new("Look", new("Look", 5, true, Look))] };

    static void Look(Pose pose, float t)
    {
        var look = Pulse(t, 0.4f, 2.1f) - Pulse(t, 2.8f, 4.5f);
        pose["Body"].Scale(1 + 0.012f * Wave(t / 2.5f));
        pose["Head"].Rotate(x: -2 * MathF.Abs(look), y: 8 * look, z: 5 * look);
        pose["Eyes"].Scale(1, 1 - 0.9f * (Blink(t, 0.35f) + Blink(t, 2.7f) + Blink(t, 3)), 1);
        pose["Ear1"].Rotate(z: 14 * (Blink(t, 1.6f) + Blink(t, 1.9f)));
        pose["Ear2"].Rotate(z: -14 * Blink(t, 3.9f));
        pose["Tail"].Rotate(y: 14 * Wave(t / 2.5f));
        pose["TrunkTip"].Rotate(x: -30 + 9 * Wave(t / 2.5f), z: 9 * Wave(t / 5));
    }
}
