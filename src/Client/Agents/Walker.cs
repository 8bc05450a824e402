using System.Collections;

namespace Client;

/// <summary>Whoever walks: turns to where it goes, and moves as fast as its feet.</summary>
public abstract class Walker : Component
{
    /// <summary>Degrees in a second. One walks only where one looks.</summary>
    const float TurnSpeed = 180, Ahead = 50;

    static readonly int isWalking = AnimPlayer.Id("IsWalking");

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
        Pace = model.Pace * size;
    }

    /// <param name="near">How close is close enough.</param>
    protected IEnumerator WalkTo(Vector3 place, float near = 0.2f)
    {
        Moves.SetBool(isWalking, true);
        while (place - Node.Position is var left && new Vector2(left.X, left.Z).Length() is var way && way > near)
        {
            var off = TurnTo(left);
            if (off < Ahead) Node.Position += new Vector3(left.X, 0, left.Z) / way * Math.Min(way, Pace * (1 - off / Ahead) * Clock.Delta);
            yield return null;
        }
        Moves.SetBool(isWalking, false);
    }

    protected IEnumerator Face(Vector3 direction)
    {
        while (TurnTo(direction) > 2) yield return null;
    }

    protected IEnumerator Act(string state)
    {
        Moves.SetBool(isWalking, false);
        yield return Wait.Seconds(0.3f);
        Moves.Play(AnimPlayer.Id(state));
        yield return Wait.Seconds(Moves.StateLength);
    }

    /// <summary>Turns as far as it can in this frame. Returns the degrees that are left.</summary>
    float TurnTo(Vector3 direction)
    {
        var wanted = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
        var now = Node.Euler.Y;
        var off = (wanted - now) % 360;
        off = off > 180 ? off - 360 : off < -180 ? off + 360 : off;
        var step = Math.Clamp(off, -TurnSpeed * Clock.Delta, TurnSpeed * Clock.Delta);
        Node.Euler = new(0, now + step, 0);
        return MathF.Abs(off - step);
    }
}
