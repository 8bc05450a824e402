using System.Collections;
using Client.Widgets;

namespace Client.World;

/// <summary>Comes down the street, turns into a free bay, lets its guests out, waits until all are back, and drives off.</summary>
public sealed class Car : Component
{
    public enum Phase { MoveTo, Park, Wait, Unpark, Leave }

    /// <summary>Units in a second on the street and in the car park, and how fast it gains and loses them.</summary>
    const float Fastest = 13, Slow = Fastest / 3, Gain = 6, Brake = 8;

    /// <summary>From the hind wheels to both ends, and between those who wait on the street.</summary>
    const float Nose = 5.3f, Tail = 1.8f, Gap = 1.5f;

    /// <summary>
    /// Who turns needs the whole street so far from the middle of his bay, and nobody may come who could no longer stop before it.
    /// </summary>
    const float Room = 8.5f, Sight = 25;

    /// <summary>How far before the first bay it waits while all are taken.</summary>
    const float Queue = 28;

    /// <summary>What its wheels roll while its clip runs for a second.</summary>
    const float Roll = 5.9f;

    /// <summary>How far from the gate it may appear on the street and vanish, unless somebody looks there.</summary>
    const float Away = 120;

    internal const string Farmers = "Car_Farmer";

    static readonly string[] kinds = ["Car_Small", "Car_Holiday", "Car_Camper", "Car_Jeep"];

    static readonly int speed = AnimPlayer.Id("Speed"), back = AnimPlayer.Id("Back"), opening = AnimPlayer.Id("Back Doors Opening"),
        closing = AnimPlayer.Id("Back Doors Closing");

    readonly List<Visitor> guests = [];

    ParkingController road = null!;
    AnimPlayer moves = null!;
    Node view = null!;
    float velocity;
    bool isOpen;

    /// <summary>How it gets into its bay or out of it.</summary>
    Manoeuvre way;

    /// <summary>Where its hind wheels are along the street, and how far they have rolled from there into a bay.</summary>
    float along, inside;

    public Phase phase { get; private set; }

    public bool IsFarmers { get; private set; }
    public bool IsEntertainers { get; private set; }

    /// <summary>The bay that it holds, by its place along the street.</summary>
    public float? Place { get; private set; }

    /// <summary>Where one gets in and out: on the side that one sees.</summary>
    public Vector3 Door => view.Child(Enters.IsNoseFirst ? "leftBackDoor" : "rightBackDoor")!.Position with { Y = 0 };

    /// <summary>
    /// Farmers back in from their lane. The others come on the far one and cross the street: the entertainer and some guests nose first.
    /// </summary>
    Manoeuvre Enters => IsFarmers ? new(Lane.Near, -1) : new(Lane.Far, IsEntertainers || CarPark.IsNoseFirst(Place) ? -1 : 1);

    /// <summary>All leave on the lane beside the bays. Who stands there nose first backs out, the entertainer right onto it.</summary>
    Manoeuvre Leaves => IsEntertainers ? new(Lane.Near, 1) : new(Lane.Near, -1, IsPast: Enters.IsNoseFirst);

    /// <summary>Where its hind wheels leave the lane, or come back to it.</summary>
    float Start => Place!.Value + Manoeuvre.Radius * way.Side;

    bool Turns => phase is Phase.Park or Phase.Unpark;

    /// <summary>Who is nearer to the bays goes first.</summary>
    int Rank => phase == Phase.Wait ? 2 : way.Lane == Lane.Near ? 0 : 1;

    /// <summary>The entertainer waits until somebody has decided about his box.</summary>
    bool Stays => IsEntertainers && (Surprise.IsOffered || FabricUIController.IsSceneLoaded(GameScenes.Animator_Menu));

    /// <param name="isHere">It has stood here for a while, and its guests are in the zoo.</param>
    /// <param name="kind">The model of a farmer's car or the entertainer's; guests come in any.</param>
    public static Car Come(ParkingController road, int seats, bool isHere = false, string kind = "")
    {
        var model = Models.Find(kind != "" ? kind : kinds[Rng.Shared.Range(0, kinds.Length)])!;
        var car = new Node(model.Name, road.Node).Add<Car>();
        var view = new Node("View", car.Node) { LocalEuler = model.Euler, LocalScale = new(Sizes.Car) };
        model.Show(view);
        (car.road, car.moves, car.view) = (road, view.Get<AnimPlayer>()!, view);
        (car.IsFarmers, car.IsEntertainers) = (kind == Farmers, kind == AnimatorCar.Model);
        if (car.IsEntertainers) car.Node.Add<AnimatorCar>();
        else view.Get<MeshView>()!.Shared = Coat.All.Values.ElementAt(Rng.Shared.Range(0, Coat.All.Count));
        if (isHere)
        {
            car.Place = car.FindPlace();
            (car.phase, car.way) = (Phase.Wait, car.Enters);
            car.inside = car.way.Depth;
            car.along = car.Start;
        }
        else
        {
            (car.way, car.velocity) = (car.Enters, Fastest);
            car.along = -Away * car.way.Lane.Way;
            while (IsSeen(car.along) || road.Cars.Exists(car.IsBeside)) car.along -= 5 * car.way.Lane.Way;
        }
        car.Stand();
        car.Run(car.Live(seats));
        return car;
    }

    IEnumerator Live(int seats)
    {
        if (phase != Phase.Wait)
        {
            yield return Wait.Until(() => MoveTo() && CanTurn());
            phase = Phase.Park;
            yield return Wait.Until(() => Drive(ref inside, way.Depth, Slow));
            phase = Phase.Wait;
            for (; seats > 0; seats--)
            {
                guests.Add(VisitorsController.I.Arrive(this));
                yield return Wait.Seconds(1.6f);
            }
        }
        else
            for (; seats > 0; seats--) guests.Add(VisitorsController.I.Arrive(this, isHere: true));
        yield return Wait.Until(IsComplete);
        yield return Wait.Seconds(1);
        yield return Wait.Until(CanTurn);
        (phase, way) = (Phase.Unpark, Leaves);
        (along, inside) = (Start, way.Depth);
        if (way.IsPast) yield return Wait.Until(() => Drive(ref inside, Manoeuvre.Bend, Slow));
        yield return Wait.Until(() => Drive(ref inside, 0, Slow, on: !IsEntertainers));
        road.FreeParkingPoint(Place!.Value);
        (phase, Place) = (Phase.Leave, null);
        yield return Wait.Until(Leave);
        Node.Destroy();
    }

    /// <summary>Down the street to its bay, which it looks for on the way.</summary>
    bool MoveTo()
    {
        var queue = Ahead(way.Lane.Way > 0 ? CarPark.Places[0] : CarPark.Places[^1]) - Queue;
        if (Place == null && queue < 15 && FindPlace() is { } place)
        {
            Place = place;
            way = Enters; // which depends on the bay
        }
        return Drive(Place == null ? queue : Ahead(Start), Fastest) && Place != null && MathF.Abs(Ahead(Start)) < 0.01f;
    }

    float? FindPlace() => IsEntertainers ? CarPark.Entertainers : road.GetParkingPoint();

    /// <summary>Down the street until nobody sees it. Farmers take their time.</summary>
    bool Leave()
    {
        Drive(float.MaxValue, IsFarmers ? Slow : Fastest);
        return MathF.Abs(along) > Away && !IsSeen(along);
    }

    /// <summary>Nobody turns there, and nobody who goes first is there or on his way to a bay beside it.</summary>
    bool CanTurn()
    {
        foreach (var other in road.Cars)
            if (Meets(other) && (other.Turns || other.Rank < Rank)
                && (other.Place - Place is > -2 * Room and < 2 * Room || other.Ahead(Place!.Value) is > -Room - Tail and < Sight))
                return false;
        return true;
    }

    /// <summary>Another one, which is on the street.</summary>
    bool Meets(Car other) => other != this && other.phase != Phase.Wait;

    bool IsBeside(Car other) =>
        Meets(other) && other.way.Lane == way.Lane && MathF.Abs(Ahead(other.along)) < Nose + Tail + Gap;

    /// <summary>How far it is on its lane to a place.</summary>
    float Ahead(float place) => (place - along) * way.Lane.Way;

    /// <summary>Down its lane, but not into those before it, nor where somebody turns or is about to.</summary>
    bool Drive(float left, float fastest)
    {
        foreach (var other in road.Cars)
        {
            if (!Meets(other)) continue;
            var follows = !other.Turns && other.way.Lane == way.Lane && Ahead(other.along) > 0;
            if (follows) left = Math.Min(left, Ahead(other.along) - Nose - Tail - Gap);
            if ((follows || other.Turns) && other.Place is { } place && Ahead(place) - Nose - Room is > -1 and var free)
                left = Math.Min(left, free);
        }
        return Drive(ref along, along + Math.Max(0, left) * way.Lane.Way, fastest);
    }

    /// <summary>Rolls on toward a goal and stops there, or goes on from there.</summary>
    bool Drive(ref float at, float to, float fastest, bool on = false)
    {
        var left = MathF.Abs(to - at);
        velocity = Math.Min(velocity + Gain * Clock.Delta, on ? fastest : Math.Min(fastest, MathF.Sqrt(2 * Brake * left)));
        var step = Math.Min(left, velocity * Clock.Delta);
        at += to < at ? -step : step;
        var (before, nose) = (Node.Position, Stand());
        moves.SetFloat(speed, left > step ? velocity / Roll : 0);
        moves.SetBool(back, left > step && Vector3.Dot(Node.Position - before, nose) < 0);
        return left <= step;
    }

    /// <returns>Where its nose points.</returns>
    Vector3 Stand()
    {
        (Node.Position, var nose) = way.Stance(along, inside);
        Node.Euler = new(0, float.RadiansToDegrees(MathF.Atan2(-nose.Z, nose.X)), 0);
        return nose;
    }

    /// <summary>All have come back.</summary>
    bool IsComplete()
    {
        guests.RemoveAll(guest => !guest.Exists());
        return guests.Count == 0 && !Stays;
    }

    /// <summary>Its doors are open while somebody gets in or out, or shows what he has.</summary>
    protected override void OnUpdate()
    {
        if (phase != Phase.Wait || isOpen == (Stays || guests.Exists(guest => guest.Exists() && guest.IsAtCar))) return;
        isOpen = !isOpen;
        moves.Trigger(isOpen ? opening : closing);
    }

    static bool IsSeen(float along) => CameraController.I.Sees(new(ZooGround.Street, 0, along), rim: 0.1f);
}
