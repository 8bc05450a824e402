namespace Tallowmere;

/// <summary>The camera over the zoo: dragging pans it and lets it glide, the wheel brings it closer to what the pointer shows.</summary>
sealed class Overview : Component
{
    const float Closest = 25, Farthest = 110, TapPixels = 10, Glide = 5;

    static readonly Vector3 direction = Vector3.Normalize(new(1, 1.05f, -1));
    static readonly Vector3 nearest = new(-32, 0, -24), farthest = new(30, 0, 40);

    readonly Hit[] hits = new Hit[1];
    Camera camera = null!;
    Vector3 target = new(0, 0, 2), speed;
    Vector2? pressed;
    Vector2 last;
    float distance = 90, wanted = 90;

    protected override void OnCreated()
    {
        camera = Node.Add<Camera>();
        MoveTo(target);
    }

    protected override void OnUpdate()
    {
        foreach (var touch in Input.Touches)
            if (touch.Id == 0) Follow(touch);
        if (pressed == null) MoveTo(target + speed * Clock.Delta);
        speed *= MathF.Exp(-Glide * Clock.Delta);
        Zoom();
    }

    void Zoom()
    {
        wanted = Math.Clamp(wanted * MathF.Pow(0.88f, Input.Wheel), Closest, Farthest);
        if (MathF.Abs(wanted - distance) < 0.01f) return;
        var pointed = Ground(Input.Cursor);
        distance += (wanted - distance) * Math.Min(1, 10 * Clock.Delta);
        MoveTo(target);
        MoveTo(target + pointed - Ground(Input.Cursor));
    }

    void Follow(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began && Ui.HitAt(touch.Position) == null) pressed = last = touch.Position;
        if (pressed is not { } start) return;
        var step = Ground(last) - Ground(touch.Position);
        last = touch.Position;
        MoveTo(target + step);
        speed = Vector3.Lerp(speed, step / Math.Max(Clock.Delta, 0.001f), 0.4f);
        if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled)) return;
        pressed = null;
        if (Vector2.Distance(start, last) < TapPixels && Picking.Cast(camera.Ray(last), 1000, ~0, hits) > 0) hits[0].Node!.Get<Tappable>()?.Tap();
    }

    Vector3 Ground(Vector2 screen)
    {
        var ray = camera.Ray(screen);
        return ray.At(-ray.Origin.Y / ray.Direction.Y);
    }

    void MoveTo(Vector3 place)
    {
        target = Vector3.Clamp(place, nearest, farthest);
        Node.Position = target + direction * distance;
        Node.LookAt(target);
    }
}
