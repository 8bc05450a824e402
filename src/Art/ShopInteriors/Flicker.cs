namespace Art;

/// <summary>Lets a light flicker like a fire: it changes the opacity of its node's widget in each frame.</summary>
public sealed class Flicker : Component
{
    protected override void OnLateUpdate() =>
        Node.Get<Widget>()!.Alpha = 0.5f + 0.07f * Wave(Clock.Time * 1.3) + 0.05f * Wave(Clock.Time * 3.1);
}
