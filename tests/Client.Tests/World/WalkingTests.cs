namespace Client.Tests.World;

/// <summary>How the feet and bodies of animals and people move.</summary>
public class WalkingTests : IDisposable
{
    const float FrameSeconds = 1 / 60f;

    readonly Host host = new(new HostOptions { Clock = new TestClock(), Rng = new Rng(3) });

    public static TheoryData<string> Walkers =>
        [.. Models.Families.Values.SelectMany(family => family).Where(model => model.WalkSpeed > 0).Select(model => model.Name)];

    /// <summary>On a path with corners and in all animations. Nothing turns too fast or walks sideways.</summary>
    [Theory, MemberData(nameof(Walkers))]
    public void Walkers_go_forward_and_their_feet_do_not_slide(string modelName)
    {
        const float FrameSeconds = 1 / 30f;
        const float MaxFootHeight = 0.03f;
        var walker = new Node(modelName).Add<TestWalker>();
        walker.Begin(modelName);
        var (view, feet) = (walker.Node.GetInChildren<MeshView>()!, Models.Find(modelName)!.Feet);
        Assert.True(feet.Count is 2 or 4, $"{modelName} has {feet.Count} feet");
        host.Step(FrameSeconds);
        var legs = feet.Select(foot => view.Pose!.Rig.TakeWhile(joint => joint.Name != foot.LegJoint).Count()).ToArray();
        var (standingFeet, position, heading) = (new Vector3?[feet.Count], walker.Node.Position, GetHeading());
        var (steps, longestSlide, slidingAction, lowestFoot, fastestTurn, largestSideStep) = (0, 0f, "", 0f, 0f, 0f);
        for (var framesLeft = 200 / FrameSeconds; framesLeft > 0 && !walker.HasFinished; framesLeft--)
        {
            host.Step(FrameSeconds);
            for (var foot = 0; foot < feet.Count; foot++)
            {
                var footPosition = Vector3.Transform(feet[foot].Sole, view.Pose!.Matrices[legs[foot]] * view.Node.WorldMatrix);
                lowestFoot = Math.Min(lowestFoot, footPosition.Y);
                if (footPosition.Y > MaxFootHeight) steps += standingFeet[foot] == null ? 0 : 1;
                standingFeet[foot] = footPosition.Y > MaxFootHeight ? null : standingFeet[foot] ?? footPosition;
                if (standingFeet[foot] is { } oldPosition
                    && new Vector2(footPosition.X - oldPosition.X, footPosition.Z - oldPosition.Z).Length() is var direction
                    && direction > longestSlide)
                    (longestSlide, slidingAction) = (direction, walker.CurrentAction);
            }
            fastestTurn = Math.Max(fastestTurn, MathF.Abs(MathF.IEEERemainder(GetHeading() - heading, 360)) / FrameSeconds);
            if (walker.Node.Position - position is var step && step.Length() > 1e-4f)
                largestSideStep = Math.Max(largestSideStep, Vector3.Cross(Vector3.Normalize(step), walker.Node.Forward).Length());
            (position, heading) = (walker.Node.Position, GetHeading());
        }
        Assert.True(walker.HasFinished, $"{modelName} never arrived");
        Assert.True(steps > 40, $"{modelName} does not lift its feet");
        Assert.DoesNotContain(null, standingFeet); // at the end it stands on all feet
        Assert.True(longestSlide < 0.04f, $"a foot of {modelName} slides by {longestSlide} units: {slidingAction}");
        Assert.True(lowestFoot > -0.05f, $"a foot of {modelName} sinks {-lowestFoot} units into the ground");
        Assert.True(fastestTurn <= Walker.TurnSpeed + 1, $"{modelName} turns by {fastestTurn} degrees a second");
        Assert.True(largestSideStep < 0.1f, $"{modelName} goes sideways");

        float GetHeading() => float.RadiansToDegrees(MathF.Atan2(walker.BodyDirection.X, walker.BodyDirection.Z));
    }

    /// <summary>Legs are not stretched behind a walker, or to the sides when it turns.</summary>
    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.1f, true)]
    [InlineData(0.25f, false)]
    [InlineData(0.25f, true)]
    [InlineData(0.4f, false)]
    public void Feet_keep_up_in_long_frames(float frame, bool isTurning)
    {
        foreach (var modelName in Walkers.Select(row => row.Data))
        {
            var walker = new Node(modelName).Add<TestWalker>();
            walker.Begin(modelName, isTurning);
            host.Step(frame);
            var (steps, feet, view) = (walker.Node.GetInChildren<AnimPlayer>()!.FootPlanting!, Models.Find(modelName)!.Feet,
                walker.Node.GetInChildren<MeshView>()!.Node);
            for (var time = 0f; time < 10; time += frame)
            {
                host.Step(frame);
                for (var foot = 0; foot < feet.Count; foot++)
                {
                    var relativeDistance =
                        Vector3.Distance(steps[foot].Position, Vector3.Transform(feet[foot].Sole, view.WorldMatrix)) / Sizes.AnimalScale
                        / Math.Max(0.25f, feet[foot].Hip.Y);
                    Assert.True(relativeDistance < (isTurning ? 0.7f : 1.5f) || !steps[foot].IsPlanted,
                        $"a foot of {modelName} stays {relativeDistance} of its leg behind");
                }
            }
            walker.Node.Destroy();
        }
    }

    /// <summary>Even if any animation interrupts any other.</summary>
    [Theory, MemberData(nameof(Walkers))]
    public void Heads_never_jump_between_frames(string modelName)
    {
        var view = new Node(modelName);
        Models.Find(modelName)!.AttachTo(view);
        var (player, mesh, random) = (view.Get<AnimPlayer>()!, view.Get<MeshView>()!, new Random(5));
        var states = player.Graph!.States;
        host.Step(FrameSeconds);
        var (head, longestJump, jumpState) = (GetHeadPosition(), 0f, "");
        for (var i = 0; i < 60 * 40; i++)
        {
            if (i % 47 == 0) player.Play(AnimPlayer.GetId(states[random.Next(states.Count)].Name), random.NextSingle());
            host.Step(FrameSeconds);
            if (Vector3.Distance(GetHeadPosition(), head) is var direction && direction > longestJump)
                (longestJump, jumpState) = (direction, states.First(state => AnimPlayer.GetId(state.Name) == player.StateId).Name);
            head = GetHeadPosition();
        }
        Assert.True(longestJump < 0.1f * Models.Find(modelName)!.FarMesh.Bounds.Size.Length(),
            $"the head of {modelName} jumps by {longestJump} units as it begins to {jumpState}");

        Vector3 GetHeadPosition() => Vector3.Transform(mesh.Pose!.Rig.First(joint => joint.Name == "Head").Pivot,
            mesh.Pose.Matrices[mesh.Pose.Rig.TakeWhile(joint => joint.Name != "Head").Count()]);
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        host.Dispose();
    }

    sealed class TestWalker : Walker
    {
        public bool HasFinished { get; private set; }
        public string CurrentAction { get; private set; } = "Walk";
        public new Vector3 BodyDirection => base.BodyDirection;

        public void Begin(string modelName, bool isTurning = false)
        {
            ShowModel(modelName, Sizes.AnimalScale);
            StartRoutine(isTurning ? TurnRepeatedly() : WalkAndAct());
        }

        System.Collections.IEnumerator TurnRepeatedly()
        {
            while (true)
                foreach (var direction in (Vector3[])[Vector3.UnitX, -Vector3.UnitZ, new(1, 0, 0.1f), -Vector3.UnitX, new(-1, 0, 0.5f)])
                {
                    Animation.Play(AnimPlayer.GetId("Stand"));
                    yield return Face(direction);
                }
        }

        System.Collections.IEnumerator WalkAndAct()
        {
            foreach (var position in (Vector3[])[new(1, 0, 3), new(3, 0, 1), new(0, 0, 0)]) yield return WalkTo(position);
            foreach (var direction in (Vector3[])[Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitX]) yield return Face(direction);
            foreach (var state in Animation.Graph!.States)
            {
                CurrentAction = state.Name;
                yield return PlayAnimation(CurrentAction);
                yield return WalkTo(Node.Position + new Vector3(1, 0, 2));
                Animation.Play(AnimPlayer.GetId(CurrentAction));
                yield return Wait.Seconds(2);
                CancelAnimation();
            }
            yield return Pause(2, 2);
            HasFinished = true;
        }
    }
}
