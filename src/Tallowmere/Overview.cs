namespace Tallowmere;

/// <summary>The camera over the zoo: dragging pans it, the wheel brings it closer.</summary>
sealed class Overview : Component
{
    const float Closest = 25, Farthest = 95, Bounds = 45, TapPixels = 10;

    static readonly Vector3 direction = Vector3.Normalize(new(1, 1.05f, -1));

    readonly Hit[] hits = new Hit[1];
    Camera camera = null!;
    Vector3 target = new(5, 0, -3);
    Vector2? pressed;
    Vector2 last;
    float distance = 78, wanted = 78;

    /// <summary>The player tapped a thing.</summary>
    public event Action<Node>? Tapped;

    protected override void OnCreated()
    {
        camera = Node.Add<Camera>();
        Look();
    }

    protected override void OnUpdate()
    {
        foreach (var touch in Input.Touches)
            if (touch.Id == 0) Follow(touch);
        wanted = Math.Clamp(wanted * MathF.Pow(0.88f, Input.Wheel), Closest, Farthest);
        distance += (wanted - distance) * Math.Min(1, 10 * Clock.Delta);
        Look();
    }

    void Follow(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began && Ui.HitAt(touch.Position) == null) pressed = last = touch.Position;
        if (pressed is not { } start) return;
        target += Ground(last) - Ground(touch.Position);
        target = Vector3.Clamp(target, new(-Bounds, 0, -Bounds), new(Bounds, 0, Bounds));
        last = touch.Position;
        if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled)) return;
        pressed = null;
        if (Vector2.Distance(start, last) < TapPixels && Picking.Cast(camera.Ray(last), 1000, ~0, hits) > 0) Tapped?.Invoke(hits[0].Node!);
    }

    Vector3 Ground(Vector2 screen)
    {
        var ray = camera.Ray(screen);
        return ray.At(-ray.Origin.Y / ray.Direction.Y);
    }

    void Look()
    {
        Node.Position = target + direction * distance;
        Node.LookAt(target);
    }
}
