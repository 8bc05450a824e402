namespace Client.World;

/// <summary>Whoever walks: turns to where it goes, follows its nose, and its feet stay where they stand.</summary>
/// <remarks>It moves while its routine waits for it.</remarks>
public abstract class Walker : Component
{
    /// <summary>Degrees in a second, of the nimble and of those who are larger than <see cref="Large"/> from corner to corner.</summary>
    public const float Nimble = 180, Heavy = 90, Large = 9;

    /// <summary>One walks only where one looks, within so many degrees.</summary>
    const float Ahead = 50;

    /// <summary>Seconds until one walks or turns at full speed.</summary>
    const float Start = 0.35f;

    /// <summary>Standing so deep in others is only touching them.</summary>
    const float Touch = 0.001f;

    static readonly int isWalking = AnimPlayer.Id("IsWalking"), stand = AnimPlayer.Id("Stand");

    readonly Wait walks, turns, rests;

    MeshView body = null!;
    Steps steps = null!;
    Vector3 goal;
    float near;
    int act, head;
    double until;
    float speed, turning, fastest;

    protected Walker() => (walks, turns, rests) = (Wait.Until(Arrives), Wait.Until(Faces), Wait.Until(Rested));

    public bool IsWalking => speed > 0;

    protected AnimPlayer Moves { get; private set; } = null!;

    /// <summary>Where its body points, which a movement can turn as well.</summary>
    protected Vector3 Nose => Vector3.TransformNormal(Vector3.UnitZ, (body.Pose?.Matrices[0] ?? Matrix4x4.Identity) * Node.World);

    protected Vector3 Head =>
        Vector3.Transform(body.Mesh!.Rig[head].At, (body.Pose?.Matrices[head] ?? Matrix4x4.Identity) * body.Node.World);

    /// <summary>Units in a second.</summary>
    protected float Pace { get; set; }

    /// <summary>How high its legs are.</summary>
    protected float Hips { get; private set; }

    /// <summary>Its feet hang in the air and go along with it.</summary>
    protected bool Hangs { get => Moves.Steps == null; set => Moves.Steps = value ? null : steps; }

    /// <summary>Puts the model on the node.</summary>
    protected void Embody(string name, float size)
    {
        var model = Models.Find(name)!;
        var view = new Node("View", Node) { LocalEuler = model.Euler, LocalScale = new(size) };
        model.Show(view);
        (Moves, body) = (view.Get<AnimPlayer>()!, view.Get<MeshView>()!);
        head = body.Mesh!.Rig.TakeWhile(joint => joint.Name != "Head").Count();
        Moves.Steps = steps = new(model.Feet, Moves.ClipLength("Walk") * 0.85f);
        (Pace, Hips) = (model.Pace * size, model.Feet[0].Hip.Y * size);
        fastest = model.Far.Bounds.Size.Length() * size > Large ? Heavy : Nimble;
    }

    /// <param name="near">How close is close enough.</param>
    protected Wait WalkTo(Vector3 place, float near = 0.3f)
    {
        (goal, this.near) = (place, near);
        return walks;
    }

    protected Wait Face(Vector3 direction)
    {
        Halt();
        goal = direction;
        return turns;
    }

    protected Wait Act(string state)
    {
        Rest(0.5f, 0.5f);
        act = AnimPlayer.Id(state);
        return rests;
    }

    protected Wait Rest(float shortest, float longest)
    {
        Halt();
        (act, until) = (0, Clock.Time + Rng.Shared.Float(shortest, longest));
        return rests;
    }

    protected void Halt()
    {
        (speed, turning) = (0, 0);
        Moves.SetBool(isWalking, false);
    }

    /// <summary>Ends whatever it does at once, and stays turned as that left it.</summary>
    protected void BreakOff()
    {
        Halt();
        var turned = Heading(Nose) - Node.Euler.Y;
        Node.Euler += new Vector3(0, turned, 0);
        body.Pose?[Sculpt.Root].Turn(y: -turned);
        Moves.Play(stand);
    }

    /// <summary>The nearest place where it can stand as it is turned now.</summary>
    protected virtual Vector3 Free(Vector3 place) => place;

    /// <summary>How far it stands in others, for want of room.</summary>
    protected virtual float Pressed => 0;

    bool Arrives()
    {
        if (Left() > near)
        {
            var off = TurnTo(goal - Node.Position);
            var (from, way) = (Node.Position, Left());
            var step = Go(Pace * Math.Max(0, 1 - off / Ahead) * Math.Min(1, 0.25f + way / Pace), way);
            // Who comes no nearer, or only sideways, because there is a fence or somebody, is there. A first step can be too short to tell.
            if (Left() is var left && left > near && (step < 0.0001f
                || left < way - step / 10 && Vector3.Dot(Node.Position - from, Node.Forward) > step / 2)) return false;
        }
        Halt();
        return true;

        float Left() => new Vector2(goal.X - Node.Position.X, goal.Z - Node.Position.Z).Length();
    }

    /// <summary>Follows its nose for a frame. Returns how far that leads when nothing is in the way.</summary>
    /// <param name="wanted">The speed to which it comes little by little.</param>
    protected float Go(float wanted, float most)
    {
        Moves.SetBool(isWalking, true);
        speed += Math.Clamp(wanted - speed, -Pace * Clock.Delta / Start, Pace * Clock.Delta / Start);
        var step = Math.Min(most, speed * Clock.Delta);
        Take(Node.Position + Node.Forward * step, Node.Euler.Y);
        return step;
    }

    bool Faces()
    {
        if (TurnTo(goal) > 2) return false;
        Halt();
        return true;
    }

    bool Rested()
    {
        Take(Node.Position, Node.Euler.Y); // others may have come too near
        if (Clock.Time < until) return false;
        if (act == 0) return true;
        Moves.Play(act);
        (act, until) = (0, Clock.Time + Moves.StateLength);
        return false;
    }

    /// <summary>Turns as far as it can in this frame. Returns the degrees that are left, and none when others stand in the way.</summary>
    /// <param name="eager">The part of what is left that it turns in a second at the most.</param>
    protected float TurnTo(Vector3 direction, float eager = float.MaxValue)
    {
        var now = Node.Euler.Y;
        var off = MathF.IEEERemainder(Heading(direction) - now, 360);
        var gain = fastest * Clock.Delta / Start;
        // As fast as it can still stop.
        var most = Math.Min(fastest, MathF.Sqrt(1.6f * fastest / Start * MathF.Abs(off)));
        var wanted = MathF.CopySign(Math.Min(most, eager * MathF.Abs(off)), off);
        turning += Math.Clamp(wanted - turning, -gain, gain);
        var step = turning * Clock.Delta;
        if (MathF.Abs(step) > MathF.Abs(off)) step = off;
        if (Take(Node.Position, now + step)) return MathF.Abs(MathF.IEEERemainder(Heading(direction) - Node.Euler.Y, 360));
        turning = 0;
        return 0;
    }

    /// <summary>
    /// Stands at a place and is turned there, unless others are in the way. Fences and others push it aside only as fast as it walks.
    /// </summary>
    bool Take(Vector3 place, float turn)
    {
        var (before, direction, pressed) = (Node.Position, Node.Euler, Pressed);
        Node.Euler = new(0, turn, 0);
        place = Free(place);
        var (way, most) = (Vector3.Distance(before, place), Pace * Clock.Delta);
        var part = way > most ? most / way : 1;
        Node.Euler = Vector3.Lerp(direction, new(0, turn, 0), part);
        Node.Position = Vector3.Lerp(before, place, part);
        if (Pressed <= Math.Max(pressed, Touch)) return true;
        (Node.Position, Node.Euler) = (before, direction);
        return false;
    }

    protected static float Heading(Vector3 direction) => float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
}
