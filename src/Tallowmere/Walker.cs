using System.Collections;

namespace Tallowmere;

/// <summary>Whoever walks: turns to where it goes, and moves as fast as its feet.</summary>
abstract class Walker : Component
{
    static readonly int isWalking = AnimPlayer.Id("IsWalking");

    protected AnimPlayer Moves { get; private set; } = null!;

    protected override void OnStart()
    {
        Moves = Node.GetDown<AnimPlayer>()!;
        Run(Live());
    }

    protected abstract IEnumerator Live();

    /// <param name="near">How close is close enough.</param>
    protected IEnumerator WalkTo(Vector3 place, float near = 0.2f)
    {
        var pace = Models.Find(Node.Name)!.Pace * Node.LocalScale.Y;
        Moves.SetBool(isWalking, true);
        while (place - Node.Position is var left && left.Length() > near)
        {
            TurnTo(left);
            Node.Position += Vector3.Normalize(left) * Math.Min(left.Length(), pace * Clock.Delta);
            yield return null;
        }
        Moves.SetBool(isWalking, false);
    }

    protected IEnumerator Face(Vector3 direction)
    {
        for (var left = 0.5f; left > 0; left -= Clock.Delta)
        {
            TurnTo(direction);
            yield return null;
        }
    }

    void TurnTo(Vector3 direction) => Node.Rotation = Quaternion.Slerp(
        Node.Rotation, Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), 0, 0), Math.Min(1, 7 * Clock.Delta));
}
