using System.Collections;

namespace Tallowmere;

/// <summary>Comes down the street, lets its guests out at the gate and drives on.</summary>
sealed class Car : Component
{
    const float From = 75, Gate = 3, To = -60, Speed = 11;

    static readonly string[] coats = [.. Coat.All.Keys];

    protected override void OnStart() => Run(Live());

    IEnumerator Live()
    {
        var moves = Node.GetDown<AnimPlayer>()!;
        for (var trip = 0; ; trip++)
        {
            Node.GetDown<MeshView>()!.Shared = Coat.All[coats[trip % coats.Length]];
            yield return Drive(moves, trip == 0 ? 45 : From, Gate, Curve.OutQuad);
            moves.Trigger(AnimPlayer.Id("Back Doors Opening"));
            yield return Wait.Seconds(6);
            moves.Trigger(AnimPlayer.Id("Back Doors Closing"));
            yield return Wait.Seconds(1);
            yield return Drive(moves, Gate, To, Curve.InQuad);
            yield return Wait.Seconds(2);
        }
    }

    Tween Drive(AnimPlayer moves, float from, float to, Curve curve)
    {
        Node.LocalPosition = Node.LocalPosition with { Z = from };
        moves.SetFloat(AnimPlayer.Id("Speed"), 1.5f);
        var drive = Tweens.To(() => Node.LocalPosition, place => Node.LocalPosition = place, Node.LocalPosition with { Z = to }, (from - to) / Speed, this);
        drive.Curve = curve;
        drive.Done.Add(() => moves.SetFloat(AnimPlayer.Id("Speed"), 0));
        return drive;
    }
}
