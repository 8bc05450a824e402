using System.Collections;

namespace Client;

/// <summary>Whoever walks: turns to where it goes, follows its nose, and its feet stay where they stand.</summary>
public abstract class Walker : Component
{
    /// <summary>Degrees in a second, of the nimble and of those who are larger than <see cref="Large"/> from corner to corner.</summary>
    public const float Nimble = 180, Heavy = 90, Large = 9;

    /// <summary>One walks only where one looks, within so many degrees.</summary>
    const float Ahead = 50;

    /// <summary>Seconds until one walks or turns at full speed.</summary>
    const float Start = 0.35f;

    static readonly int isWalking = AnimPlayer.Id("IsWalking");

    float speed, turning, fastest;

    protected AnimPlayer Moves { get; private set; } = null!;

    /// <summary>Units in a second.</summary>
    protected float Pace { get; private set; }

    /// <summary>Puts the model on the node.</summary>
    protected void Embody(string name, float size)
    {
        var model = Models.Find(name)!;
        var view = new Node("View", Node) { LocalEuler = model.Euler, LocalScale = new(size) };
        model.Show(view);
        Moves = view.Get<AnimPlayer>()!;
        Moves.Steps = new(model.Feet, Moves.ClipLength("Walk") * 0.85f);
        Pace = model.Pace * size;
        fastest = model.Far.Bounds.Size.Length() * size > Large ? Heavy : Nimble;
    }

    /// <param name="near">How close is close enough.</param>
    /// <param name="on">Goes on from there at once.</param>
    protected IEnumerator WalkTo(Vector3 place, float near = 0.3f, bool on = false)
    {
        Moves.SetBool(isWalking, true);
        while (place - Node.Position is var left && new Vector2(left.X, left.Z).Length() is var way && way > near)
        {
            var off = TurnTo(left);
            var wanted = Pace * Math.Max(0, 1 - off / Ahead) * (on ? 1 : Math.Min(1, 0.25f + way / Pace));
            speed += Math.Clamp(wanted - speed, -Pace * Clock.Delta / Start, Pace * Clock.Delta / Start);
            Node.Position = Free(Node.Position + Node.Forward * Math.Min(way, speed * Clock.Delta));
            yield return null;
        }
        if (!on) Halt();
    }

    protected IEnumerator Face(Vector3 direction)
    {
        while (TurnTo(direction) > 2) yield return null;
        Halt();
    }

    protected IEnumerator Act(string state)
    {
        Halt();
        yield return Wait.Seconds(0.5f);
        Moves.Play(AnimPlayer.Id(state));
        yield return Wait.Seconds(Moves.StateLength);
    }

    protected void Halt()
    {
        (speed, turning) = (0, 0);
        Moves.SetBool(isWalking, false);
    }

    /// <summary>The nearest place where it can stand as it is turned now.</summary>
    protected virtual Vector3 Free(Vector3 place) => place;

    /// <summary>Turns as far as it can in this frame. Returns the degrees that are left.</summary>
    float TurnTo(Vector3 direction)
    {
        var now = Node.Euler.Y;
        var off = MathF.IEEERemainder(float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z)) - now, 360);
        var gain = fastest * Clock.Delta / Start;
        turning += Math.Clamp(Math.Clamp(off * 5, -fastest, fastest) - turning, -gain, gain);
        var step = turning * Clock.Delta;
        if (MathF.Abs(step) > MathF.Abs(off)) step = off;
        Node.Euler = new(0, now + step, 0);
        Node.Position = Free(Node.Position);
        return MathF.Abs(off - step);
    }
}
