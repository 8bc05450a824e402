using System.Collections;

namespace Client;

/// <summary>Drives along the street, stops at the gate if somebody wants out or in, and drives on.</summary>
public sealed class Car : Component
{
    const float From = 130, To = -110, Speed = 13, Doors = 1.2f;

    static readonly string[] kinds = ["Car_Small", "Car_Holiday", "Car_Camper", "Car_Jeep"];

    AnimPlayer moves = null!;

    public static Car Come(Node street)
    {
        var model = Models.Find(kinds[Rng.Shared.Range(0, kinds.Length)])!;
        var car = new Node("car", street) { Position = ZooGround.Lane with { Z = From }, LocalEuler = model.Euler + new Vector3(0, 90, 0), LocalScale = new(Sizes.Car) }.Add<Car>();
        model.Show(car.Node);
        car.Node.Get<MeshView>()!.Shared = Coat.All.Values.ElementAt(Rng.Shared.Range(0, Coat.All.Count));
        car.moves = car.Node.Get<AnimPlayer>()!;
        return car;
    }

    /// <summary>Until it stands at the gate with open doors.</summary>
    public IEnumerator Stop()
    {
        yield return Drive(ZooGround.Lane.Z, Curve.OutQuad);
        moves.Trigger(AnimPlayer.Id("Back Doors Opening"));
        yield return Wait.Seconds(Doors);
    }

    public void Leave() => Run(Away());

    public IEnumerator Pass()
    {
        yield return Drive(To, Curve.Linear);
        Node.Destroy();
    }

    IEnumerator Away()
    {
        moves.Trigger(AnimPlayer.Id("Back Doors Closing"));
        yield return Wait.Seconds(Doors);
        yield return Drive(To, Curve.InQuad);
        Node.Destroy();
    }

    Tween Drive(float to, Curve curve)
    {
        moves.SetFloat(AnimPlayer.Id("Speed"), 1.5f);
        var drive = Tweens.To(() => Node.Position, place => Node.Position = place, Node.Position with { Z = to }, (Node.Position.Z - to) / Speed, this);
        drive.Curve = curve;
        drive.Done.Add(() => moves.SetFloat(AnimPlayer.Id("Speed"), 0));
        return drive;
    }
}
