namespace Art;

/// <summary>Lets a light flicker like a fire: it changes the opacity of its node's widget in each frame.</summary>
public sealed class Flicker : Component
{
    protected override void OnLateUpdate() =>
        Node.Get<Widget>()!.Alpha = 0.5f + 0.07f * Wave((float)Clock.Time * 1.3f) + 0.05f * Wave((float)Clock.Time * 3.1f);
}
