namespace Client.Tests.World;

/// <summary>A zoo in which all habitats and farms are full.</summary>
public class FullEnclosureTests : ClientTest
{
    protected override string StartingZoo => "1A";

    /// <summary>From the border of an enclosure to the inner side of its kerb.</summary>
    const float KerbWidth = 0.95f;

    [Fact]
    public void Animals_stay_inside_the_fence_and_do_not_get_stuck()
    {
        var animals = Scenes.FindAll<Animal>();
        Assert.True(animals.Count > 80);
        var (outside, lastPositions, stuck) = (new SortedDictionary<string, float>(), new Dictionary<Animal, (Vector3 At, int Since)>(),
            new SortedSet<string>());
        for (var i = 0; i < 80; i++)
        {
            Wait(0.5, frame: 0.1f);
            foreach (var animal in animals)
            {
                var (oldPosition, unmovedSince) = lastPositions.GetValueOrDefault(animal);
                if (!animal.IsWalking || Vector3.Distance(oldPosition, animal.Node.Position) > 0.1f)
                    lastPositions[animal] = (animal.Node.Position, i);
                else if (i - unmovedSince > 4) stuck.Add(animal.ViewId);

                var (view, center) = (animal.Node.GetInChildren<MeshView>()!, Grid.GetCenter(animal.Home.Footprint));
                var halfSize = new Vector2(animal.Home.Footprint.Top - animal.Home.Footprint.Bottom + 1,
                    animal.Home.Footprint.Right - animal.Home.Footprint.Left + 1) * Grid.CellSize / 2 - new Vector2(KerbWidth);
                var joints = view.Pose!.Matrices;
                for (var v = 0; v < view.Mesh!.Vertices.Length; v++)
                {
                    var vertex = Vector3.Transform(view.Mesh.Vertices[v], joints[view.Mesh.Joints![v]] * view.Node.WorldMatrix) - center;
                    if (Math.Max(MathF.Abs(vertex.X) - halfSize.X, MathF.Abs(vertex.Z) - halfSize.Y) is > 0 and var overlap)
                        outside[animal.ViewId] = Math.Max(overlap, outside.GetValueOrDefault(animal.ViewId));
                }
            }
        }
        Assert.Equal([], outside.Select(entry => $"{entry.Key} {entry.Value:0.0}"));
        Assert.Equal([], stuck);
    }

    /// <summary>Neither do they leave the ground, or keep each other in their places.</summary>
    [Fact]
    public void Animals_do_not_overlap_in_ten_minutes()
    {
        const float MaxStandingSeconds = 90;
        // The homes that have the least room for their animals. Without all others the test is faster.
        var homes = BuildingsController.I.Buildings.OfType<AnimalsGridElement>().Where(home => home.type
            is "farm_cow_1" or "farm_cow_2" or "habitat_giraffe" or "habitat_elephant" or "habitat_hippo").ToList();
        foreach (var animal in Scenes.FindAll<Animal>().Where(animal => !homes.Contains(animal.Home))) animal.Node.Active = false;
        VisitorsController.I.Clear();
        VisitorsController.I.Enabled = false;
        var (overlapping, floating, stuck) = (new SortedSet<string>(), new SortedSet<string>(), new SortedSet<string>());
        var lastMoves = new Dictionary<Animal, (Vector3 Nose, double Time)>();
        for (var i = 0; i < 600; i++)
        {
            Wait(1, frame: 0.1f);
            foreach (var home in homes)
                foreach (var animal in home.Animals)
                {
                    foreach (var other in home.Animals.TakeWhile(other => other != animal))
                        if (GetBodyPoints(animal).Any(a =>
                            GetBodyPoints(other).Any(b => Vector3.Distance(a, b) < 0.3f * (GetWidth(animal) + GetWidth(other)))))
                            overlapping.Add($"{animal.ViewId} and {other.ViewId}");
                    if (MathF.Abs(animal.Node.Position.Y - home.WalkArea.Min.Y) > 0.01f) floating.Add(animal.ViewId);
                    var nose = animal.Node.Position + animal.Node.Forward;
                    if (!lastMoves.TryGetValue(animal, out var lastMove) || Vector3.Distance(lastMove.Nose, nose) > 0.5f)
                        lastMoves[animal] = (nose, Clock.Time);
                    else if (Clock.Time - lastMove.Time > MaxStandingSeconds) stuck.Add(animal.ViewId);
                }
        }
        Assert.Equal([], overlapping);
        Assert.Equal([], floating);
        Assert.Equal([], stuck);

        static float GetWidth(Animal animal) => Sizes.AnimalScale * Models.Find(animal.ViewId)!.FarMesh.Bounds.Size.X;

        // Points from hips to shoulders, and the position of the head, for animals that stand or lie.
        static IEnumerable<Vector3> GetBodyPoints(Animal animal)
        {
            var (bounds, view) = (Models.Find(animal.ViewId)!.FarMesh.Bounds, animal.Node.GetInChildren<MeshView>()!);
            var head = view.Mesh!.Rig.TakeWhile(joint => joint.Name != "Head").Count();
            return Enumerable.Range(2, 5)
                .Select(i => animal.Node.Position with { Y = 0 }
                    + animal.Node.Forward * Sizes.AnimalScale * (bounds.Min.Z + i / 8f * bounds.Size.Z))
                .Append(Vector3.Transform(view.Mesh.Rig[head].Pivot, view.Pose!.Matrices[head] * view.Node.WorldMatrix) with { Y = 0 });
        }
    }

    /// <summary>Players feed all animals of a habitat with one swipe.</summary>
    [Fact]
    public void Animals_that_are_fed_together_eat_from_bowls_of_their_own()
    {
        var animals = Scenes.FindAll<ZooAnimal>();
        foreach (var animal in animals) Serve(animal, "food");
        Wait(6, frame: 0.1f);
        var eating = animals.Where(animal => animal.IsBusy).ToList();
        Assert.True(eating.Count > 60);
        Assert.Equal([], eating.Where(animal =>
            Vector3.Dot(Vector3.Normalize(animal.BowlPosition - animal.Node.Position), animal.Node.Forward) < 0.97f).Select(GetName));
        Assert.Equal([], eating.Where(animal => eating.Exists(other => other != animal
            && Vector3.Distance(other.BowlPosition, animal.BowlPosition) < 1)).Select(GetName));

        static string GetName(Animal animal) => animal.ViewId;
    }

    /// <summary>It turns first, so that the player sees the brush.</summary>
    [Fact]
    public void The_reward_for_washing_does_not_fly_before_the_animal_is_clean()
    {
        const float HeadingToCamera = 135;
        const float MaxEarliness = 0.2f; // the length of the turn is an estimate
        var zebra = Scenes.FindAll<ZooAnimal>().First(animal => animal.ViewId == "Zebra_Big");
        foreach (var other in zebra.Home.Animals.Where(other => other != zebra)) other.Node.Position += new Vector3(0, 0, 100);
        zebra.Node.Euler = new(0, HeadingToCamera, 0);
        var rewardTime = 0.0;
        Subscribe<CollectMergeItemEventMessage>(_ => rewardTime = Clock.Time);
        Serve(zebra, "clean");
        var washingEnd = 0.0;
        for (var i = 0; i < 200; i++)
        {
            Wait(0.05, frame: 0.05f);
            if (zebra.Node.Parent!.FindChild("Clean") != null) washingEnd = Clock.Time;
        }
        Assert.True(washingEnd > 0);
        Assert.InRange(rewardTime - washingEnd, -MaxEarliness, 1);
    }

    [Fact]
    public void Animals_do_not_turn_or_move_too_fast()
    {
        const float Frame = 1 / 30f;
        var animals = Scenes.FindAll<Animal>();
        var (headings, positions) = (animals.ConvertAll(GetHeading), animals.ConvertAll(animal => animal.Node.Position));
        var tooFast = new SortedDictionary<string, float>();
        for (var i = 0; i < 20 / Frame; i++)
        {
            Host.Step(Frame);
            for (var a = 0; a < animals.Count; a++)
            {
                var (heading, model) = (GetHeading(animals[a]), Models.Find(animals[a].ViewId)!);
                var speed = MathF.Abs(MathF.IEEERemainder(heading - headings[a], 360)) / Frame;
                var maxSpeed = model.FarMesh.Bounds.Size.Length() * Sizes.AnimalScale > Walker.LargeDiagonal
                    ? Walker.LargeTurnSpeed : Walker.TurnSpeed;
                if (speed > maxSpeed + 1) tooFast[model.Name] = Math.Max(speed, tooFast.GetValueOrDefault(model.Name));
                // An animal may walk and make room for another at the same time.
                var relativeSpeed =
                    Vector3.Distance(positions[a], animals[a].Node.Position) / Frame / (model.WalkSpeed * Sizes.AnimalScale);
                if (relativeSpeed > 2.05f) tooFast[$"{model.Name} is pushed"] = relativeSpeed;
                (headings[a], positions[a]) = (heading, animals[a].Node.Position);
            }
        }
        Assert.Equal([], tooFast.Select(entry => $"{entry.Key} {entry.Value:0}"));

        // The direction of the body. An animation can turn it, too.
        static float GetHeading(Animal animal)
        {
            var view = animal.Node.GetInChildren<MeshView>()!;
            var body = view.Pose!.Matrices[view.Pose.Rig.TakeWhile(joint => joint.Name != "Body").Count()] * view.Node.WorldMatrix;
            return float.RadiansToDegrees(MathF.Atan2(body.M31, body.M33));
        }
    }

    /// <summary>Lets an animal ask for a care item, and gives it to the animal.</summary>
    static void Serve(ZooAnimal animal, string item)
    {
        var species = (ZooAnimalGameData)AppModel.GameData.getOneOfAnimals(animal.type)!;
        var requests = AppModel.GameData.getAnimalCare().getOneOfRequestQueues(species.getCareQueue())!.getQueueItems();
        AppModel.PlayerState.getPublicState().getOneOfZooAnimals(animal.id)!.setCareWaitTime(0)
            .setCareQueuePos(requests.FindIndex(request => request.getCareId() == item));
        GameRules.Barn.skipSpacePut(item, 1);
        animal.OnTapped();
    }
}
