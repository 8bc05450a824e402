namespace Client;

/// <summary>What lies under the pointer.</summary>
public static class Pointing
{
    const float Far = 1000;

    static readonly Hit[] hits = new Hit[10];

    /// <summary>The nearest thing of a kind, which may be hit through one of its parts. Things of other kinds hide nothing.</summary>
    public static T? At<T>(Vector2 screen, string layer = "Default") where T : Component
    {
        var count = Picking.Cast(CameraController.I.MainCam.Ray(screen), Far, Layers.Mask(layer), hits);
        for (var i = 0; i < count; i++)
            if (hits[i].Node?.GetUp<T>() is { } found) return found;
        return null;
    }

    public static T? Under<T>(string layer = "Default") where T : Component => At<T>(TouchController.CurrentPos, layer);

    public static Vector3 Ground => CameraController.I.Ground(TouchController.CurrentPos);
}
