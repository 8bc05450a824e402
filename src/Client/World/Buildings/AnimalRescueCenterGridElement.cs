namespace Client.World;

/// <summary>The rescue center, with a landing pad for each helicopter.</summary>
public sealed class AnimalRescueCenterGridElement : BuildingGridElement
{
    /// <summary>A new helicopter arrives this long after the player has bought it.</summary>
    const long NewHelicopterFlightMilliseconds = 8000;

    /// <summary>
    /// The number of helicopters when the model was created; −1 before that. If it has changed, the model is created again.
    /// </summary>
    int shownPadCount = -1;

    /// <summary>The helicopters of the zoo on display. An entry is null while its next flight is not known yet.</summary>
    static List<RescueHelicopterPlayerState?> Helicopters => AppModel.PlayerState.getPublicState().getRescueCenter().getHelicopters();

    protected override string ModelName => $"{ViewId}_UP{Math.Min(3, Helicopters.Count)}";

    /// <summary>A present, when a helicopter is back with one.</summary>
    protected override IEnumerable<Picture> SignPictures =>
        Helicopters.Exists(helicopter => RescueFlight.GetPhase(helicopter, AppModel.GetTimestamp()) == FlightPhase.Back)
            ? [Items.Picture("Present_Rescue")] : [];

    /// <summary>Creates the model again when the number of helicopters has changed.</summary>
    protected override void OnUpdate()
    {
        if (Helicopters.Count != shownPadCount) CreateView();
    }

    /// <summary>Adds a helicopter for each landing pad. One that the player has just bought comes flying.</summary>
    protected override void OnViewCreated()
    {
        var padPositions = View.Children[0].Children.Where(marker => marker.Name.StartsWith("Helicopter"))
            .Select(marker => View.ToLocal(marker.Position)).ToList();
        for (var i = 0; i < padPositions.Count; i++)
            RescueHelicopter.Spawn(View, padPositions[i], i, shownPadCount >= 0 && i >= shownPadCount
                ? AppModel.GetTimestamp() + NewHelicopterFlightMilliseconds : 0);
        shownPadCount = Helicopters.Count;
    }

    /// <summary>A helicopter that stands on its pad or flies. Its position depends on the clock alone.</summary>
    sealed class RescueHelicopter : Component
    {
        /// <summary>The height of a flying helicopter above its pad, in world units.</summary>
        const float FlightHeight = 12;

        /// <summary>The speed of a flying helicopter, in world units per second.</summary>
        const float FlightSpeed = 14;

        /// <summary>The heading of a helicopter that stands on its pad, in degrees.</summary>
        const float ParkedHeading = 30;

        /// <summary>The direction in which helicopters fly away, in the world.</summary>
        static readonly Vector3 departureDirection = Vector3.Normalize(new(1, 0, -1));

        /// <summary>How far a helicopter flies away at most: farther than the player can see.</summary>
        const float MaxDistance = 600;

        /// <summary>The position of the helicopter's landing pad, relative to the building's model.</summary>
        Vector3 padPosition;

        /// <summary>The number of the helicopter, from 0 on.</summary>
        int index;

        /// <summary>When a new helicopter begins to land, as a timestamp; 0 for the others.</summary>
        long arrivalTime;

        /// <summary>Plays the animations of the helicopter's model.</summary>
        AnimPlayer animation = null!;

        /// <summary>True while the animation for the air is played.</summary>
        bool isFlying;

        /// <summary>Creates a helicopter and puts it where the clock says. It then moves by itself.</summary>
        /// <param name="padPosition">The position of its landing pad, relative to the parent.</param>
        /// <param name="index">The number of the helicopter, from 0 on.</param>
        /// <param name="arrivalTime">When a new helicopter begins to land, as a timestamp; 0 for the others.</param>
        public static void Spawn(Node parent, Vector3 padPosition, int index, long arrivalTime)
        {
            var model = Models.Find(RescueFlight.ModelNames[index])!;
            var helicopter = new Node(model.Name, parent).Add<RescueHelicopter>();
            model.AttachTo(helicopter.Node);
            helicopter.padPosition = padPosition;
            helicopter.index = index;
            helicopter.arrivalTime = arrivalTime;
            helicopter.animation = helicopter.Node.Get<AnimPlayer>()!;
            helicopter.OnUpdate();
        }

        /// <summary>Moves the helicopter to where the clock says, and plays the animation for the ground or the air.</summary>
        protected override void OnUpdate()
        {
            var helicopter = Helicopters.ElementAtOrDefault(index);
            var (altitude, secondsAway, halfTurns) = helicopter is { } startedFlight && startedFlight.getTimer() != 0
                ? RescueFlight.GetPose(AppModel.GetTimestamp(), RescueFlight.GetStartTime(startedFlight), startedFlight.getTimer())
                : RescueFlight.GetPose(AppModel.GetTimestamp(), 0, arrivalTime);
            if (isFlying.SetIfChanged(altitude > 0)) animation.Play(AnimPlayer.GetId(isFlying ? "Fly" : "Idle"));
            // A turned building is mirrored, and the helicopter with it. The direction in the world stays the same.
            var direction = Vector3.Normalize(Node.Parent!.ToLocal(Node.Parent.Position + departureDirection));
            // It needs a few seconds to reach full speed.
            Node.LocalPosition = padPosition + new Vector3(0, FlightHeight * altitude, 0)
                + direction * Math.Min(MaxDistance, FlightSpeed * secondsAway * secondsAway / (secondsAway + 3));
            var heading = float.RadiansToDegrees(MathF.Atan2(-direction.Z, direction.X)) + 180 * halfTurns;
            Node.LocalEuler = new(0, heading + MathF.IEEERemainder(ParkedHeading - heading, 360) * (1 - altitude), 0);
        }
    }
}
