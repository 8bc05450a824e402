using System.Collections;

namespace Tallowmere;

/// <summary>A helicopter that takes off from its pad, flies a round over the zoo and lands again.</summary>
sealed class Rescuer : Component
{
    const float Radius = 23, Round = 16, Rest = 9;

    protected override void OnStart() => Run(Live());

    IEnumerator Live()
    {
        var (pad, moves) = (Node.LocalPosition, Node.GetDown<AnimPlayer>()!);
        while (true)
        {
            yield return Wait.Seconds(Rest);
            moves.Play(AnimPlayer.Id("Start"));
            yield return Wait.Seconds(moves.StateLength);
            var round = Tweens.To(() => 0f, angle => Fly(pad, angle), MathF.Tau, Round, this);
            round.Curve = new((0, 0), (0.15f, 0.05f), (0.85f, 0.95f), (1, 1));
            yield return round;
            moves.Play(AnimPlayer.Id("Seat"));
            yield return Wait.Seconds(moves.StateLength);
        }
    }

    /// <summary>Its nose is +X, and so it leaves.</summary>
    void Fly(Vector3 pad, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        Node.LocalPosition = pad + new Vector3(sin * Radius, 6 * (1 - cos), (cos - 1) * Radius);
        Node.LocalEuler = new(0, float.RadiansToDegrees(angle), 0);
    }
}
