namespace Engine;

/// <summary>A leg by the name of its joint; where that sits and where the foot stands at rest, in the model's space.</summary>
public readonly record struct Foot(string Leg, Vector3 Hip, Vector3 Sole);

/// <summary>Keeps the feet of whoever walks where they stand, whatever the body does above them, and lets them step after it one by one.</summary>
/// <param name="feet">In the order in which they step.</param>
/// <param name="round">Seconds in which each of them steps once.</param>
public sealed class Steps(IReadOnlyList<Foot> feet, float round)
{
    /// <summary>How high a foot is lifted, how far from its place it may rest, and how far behind it can stay at all, in parts of its leg's length.</summary>
    const float Lift = 0.22f, Near = 0.08f, Reach = 1.5f;

    /// <summary>Shorter legs are feet without a knee: they slip along under the body.</summary>
    const float Leg = 0.25f;

    /// <summary>Seconds in which the feet go over from a movement of their own, such as a greeting paw, to standing.</summary>
    const float Settle = 0.3f;

    readonly float air = feet.Count > 2 ? 0.3f : 0.42f; // the part of a round in which a foot is up
    readonly (Vector3 At, Vector3 From, float Since, bool Up)[] soles = new (Vector3, Vector3, float, bool)[feet.Count];
    readonly Vector3[] ways = new Vector3[feet.Count];
    Vector3 body, speed;
    float heading, turning, phase;
    float held = -1; // nobody has seen it yet

    /// <summary>Where a foot is now, and whether it stands.</summary>
    public (Vector3 At, bool Stands) this[int foot] => (soles[foot].At, !soles[foot].Up && held == 1);

    /// <summary>Begins anew when somebody looks again.</summary>
    internal void Forget() => held = -1;

    /// <param name="stands">Its feet carry it; otherwise the clip moves them.</param>
    internal void Take(Node view, Pose pose, float seconds, bool stands)
    {
        if (!Follow(view, seconds) || held <= 0) Gather(view);
        held = held < 0 ? stands ? 1 : 0 : Math.Clamp(held + (stands ? 1 : -1) * seconds / Settle, 0, 1);
        if (held == 0) return;
        if (seconds > 0) Walk(view, seconds);
        Bend(view, pose);
    }

    /// <summary>Sees how the body moved. False when it was put elsewhere.</summary>
    bool Follow(Node view, float seconds)
    {
        var (at, toward) = (view.World.Translation, MathF.Atan2(view.World.M31, view.World.M33));
        var (way, turn) = (at - body, MathF.IEEERemainder(toward - heading, MathF.Tau));
        (body, heading) = (at, toward);
        if (seconds <= 0) return true;
        (speed, turning) = (way / seconds, turn / seconds);
        return way.Length() < 2;
    }

    void Gather(Node view)
    {
        (speed, turning) = (Vector3.Zero, 0);
        for (var i = 0; i < soles.Length; i++) soles[i] = (Vector3.Transform(feet[i].Sole, view.World), default, 0, false);
    }

    void Walk(Node view, float seconds)
    {
        var idle = speed.Length() < 0.02f && MathF.Abs(turning) < 0.03f;
        for (var i = 0; idle && i < soles.Length; i++)
            idle = !soles[i].Up && Vector3.Distance(soles[i].At, Vector3.Transform(feet[i].Sole, view.World)) < Near * Length(view, i);
        if (idle) return;
        // Who turns takes many small steps.
        var beat = round / (1 + 0.45f * MathF.Abs(turning));
        phase = (phase + seconds / beat) % 1;
        for (var i = 0; i < soles.Length; i++)
        {
            ref var sole = ref soles[i];
            var own = (phase + 1 - (float)i / soles.Length) % 1;
            // In long frames it can miss its time to step again and again.
            if (Vector3.Transform(feet[i].Sole, view.World) is var place && Vector3.Distance(sole.At, place) > Reach * Length(view, i)) sole = (place, default, 0, false);
            // In the middle of its stand the foot is right under its place.
            var goal = Ahead(view, i, (Math.Max(0, air - own) + (1 - air) / 2) * beat);
            if (own >= air)
            {
                // It comes down where it is; only a long frame brings the rest of the way at once.
                if (sole.Up) sole = (seconds < air * beat / 4 ? sole.At with { Y = goal.Y } : goal, default, 0, false);
                continue;
            }
            if (!sole.Up)
            {
                if (own > air / 2 || Vector3.Distance(sole.At, goal) < Near * Length(view, i)) continue;
                sole = (sole.At, sole.At, own, true);
            }
            var part = Math.Max(0, (own - sole.Since) / (air - sole.Since));
            sole.At = Vector3.Lerp(sole.From, goal, part * part * (3 - 2 * part)) + new Vector3(0, Lift * Length(view, i) * MathF.Sin(MathF.PI * part), 0);
        }
    }

    /// <summary>Where the foot's place under the body will be, if the body goes on as it does.</summary>
    Vector3 Ahead(Node view, int foot, float seconds) =>
        body + speed * seconds + Vector3.Transform(Vector3.Transform(feet[foot].Sole, view.World) - body, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turning * seconds));

    float Length(Node view, int foot) => Math.Max(Leg, feet[foot].Hip.Y - feet[foot].Sole.Y) * view.World.M22;

    /// <summary>Brings each leg from its hip to its foot.</summary>
    void Bend(Node view, Pose pose)
    {
        if (!Matrix4x4.Invert(view.World, out var toModel)) return;
        for (var i = 0; i < ways.Length; i++)
        {
            var carrier = pose.Matrices[pose.Rig[pose.Number(feet[i].Leg)].Parent];
            ways[i] = Matrix4x4.Invert(carrier, out var back) ? Vector3.Transform(Vector3.Transform(soles[i].At, toModel), back) - feet[i].Hip : feet[i].Sole - feet[i].Hip;
        }
        for (var i = 0; i < ways.Length; i++)
        {
            var (joint, rest, way) = (pose[feet[i].Leg], feet[i].Sole - feet[i].Hip, ways[i]);
            var before = joint.Now;
            joint.Reset();
            if (-rest.Y < Leg) joint.Move(way.X - rest.X, way.Y - rest.Y, way.Z - rest.Z);
            else
            {
                var stretch = MathF.Sqrt(Math.Max(0.1f * rest.Y * rest.Y, way.LengthSquared() - rest.X * rest.X - rest.Z * rest.Z)) / -rest.Y;
                joint.Scale(y: stretch);
                joint.Turn(Between(rest * new Vector3(1, stretch, 1), way));
            }
            if (held < 1) joint.Ease(before, held);
        }
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    static Quaternion Between(Vector3 from, Vector3 to)
    {
        (from, to) = (Vector3.Normalize(from), Vector3.Normalize(to));
        return Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));
    }
}
