using System.Collections;

namespace Tallowmere;

/// <summary>Walks from place to place, with a rest at each.</summary>
sealed class Stroll : Component
{
    static readonly int isWalking = AnimPlayer.Id("IsWalking");

    public float Speed { get; set; } = 1;
    public IReadOnlyList<Vector3> Way { get; set; } = [];

    protected override void OnStart() => Run(Walk());

    IEnumerator Walk()
    {
        var moves = Node.GetDown<AnimPlayer>();
        for (var next = 1; ; next = (next + 1) % Way.Count)
        {
            moves?.SetBool(isWalking, true);
            while (Way[next] - Node.LocalPosition is var left && left.Length() > 0.05f)
            {
                var step = Math.Min(left.Length(), Speed * Clock.Delta);
                Node.LocalPosition += Vector3.Normalize(left) * step;
                var facing = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(left.X, left.Z), 0, 0);
                Node.LocalRotation = Quaternion.Slerp(Node.LocalRotation, facing, Math.Min(1, 6 * Clock.Delta));
                yield return null;
            }
            moves?.SetBool(isWalking, false);
            yield return Wait.Seconds(Rng.Shared.Float(1, 4));
        }
    }
}
