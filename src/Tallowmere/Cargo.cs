using System.Collections;

namespace Tallowmere;

/// <summary>A helicopter that sets a box down, opens it and takes the lid away. In the box was hay.</summary>
sealed class Cargo : Component
{
    const float Away = 130, High = 14;

    static readonly (string Part, float Up)[] parts = [("CargoHelicopter_Animations", 12.25f), ("Roap", 10.7f), ("Box_Top_part", 0), ("Box_Bottom_part", 0)];

    protected override void OnStart() => Run(Live());

    IEnumerator Live()
    {
        var place = Node.LocalPosition;
        foreach (var (part, up) in parts)
            Models.Find(part)!.Show(new Node(part, Node) { LocalPosition = new(0, up, 0) });
        var (moves, box) = (Node.AllDown<AnimPlayer>(), Node.Children[^1]);
        var hay = new Node("Hay_Food", Node.Parent) { LocalPosition = place, LocalScale = Vector3.Zero };
        Models.Find(hay.Name)!.Show(hay);
        while (true)
        {
            Node.LocalPosition = place + new Vector3(-Away, High, 0);
            yield return Move(place + new Vector3(0, High, 0), 12, Curve.OutQuad);
            foreach (var part in moves) part.Trigger(AnimPlayer.Id("Stop"));
            hay.LocalScale = Vector3.Zero;
            yield return Move(place, 4.2f, Curve.OutQuad);
            foreach (var part in moves) part.Trigger(AnimPlayer.Id("Open"));
            box.SetParent(Node.Parent, keepWorld: true);
            hay.LocalScale = new(1.6f);
            yield return Wait.Seconds(3.3f);
            box.Active = false;
            yield return Move(place + new Vector3(0, High, 0), 3, Curve.InQuad);
            yield return Move(place + new Vector3(Away, High, 0), 12, Curve.InQuad);
            box.SetParent(Node, keepWorld: false);
            (box.LocalPosition, box.Active) = (Vector3.Zero, true);
            foreach (var part in moves) part.Rebind();
            yield return Wait.Seconds(10);
        }
    }

    Tween Move(Vector3 to, float seconds, Curve curve)
    {
        var move = Tweens.To(() => Node.LocalPosition, at => Node.LocalPosition = at, to, seconds, this);
        move.Curve = curve;
        return move;
    }
}
