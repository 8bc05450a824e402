namespace Art.Tests;

/// <summary>Nothing may be in another place from one frame to the next: a head that turns within a single frame looks broken.</summary>
public class SmoothMotionTests
{
    const float FrameSeconds = 1 / 60f;

    static readonly Shopkeeper[] shopkeepers =
        [Baker.Keeper, BurgerCook.Keeper, DairyMaid.Keeper, IceMaker.Keeper, JuiceMaker.Keeper, Miller.Keeper, Tailor.Keeper];

    [Fact]
    public void Shopkeepers_and_their_props_never_jump()
    {
        var jumps = new List<string>();
        foreach (var keeper in shopkeepers)
            foreach (var clip in keeper.Clips)
            {
                var pose = new Pose(keeper.Data.Mesh.Rig);
                var detector = new JumpDetector(keeper.Data.Mesh, jumps);
                // A looped clip also goes from its end to its start.
                for (var time = 0f; time < clip.Length * (clip.Loop ? 1.2f : 1); time += FrameSeconds)
                {
                    pose.Reset();
                    clip.SetPose(pose, time % clip.Length);
                    detector.AddFrame(pose, $"{keeper.Shop} {clip.Name} {time:0.00}");
                }
            }
        Assert.Empty(jumps);
    }

    /// <summary>However far they reach.</summary>
    [Fact]
    public void Arms_of_shopkeepers_stay_on_their_shoulders()
    {
        foreach (var keeper in shopkeepers)
            foreach (var clip in keeper.Clips)
            {
                var pose = new Pose(keeper.Data.Mesh.Rig);
                var joints = pose.Rig.Select(joint => joint.Name).ToList();
                for (var time = 0f; time < clip.Length; time += 0.1f)
                {
                    pose.Reset();
                    clip.SetPose(pose, time);
                    foreach (var arm in (string[])["Arm1", "Arm2"])
                    {
                        var shoulder = pose.Rig[joints.IndexOf(arm)].Pivot;
                        var distance = Vector3.Distance(Vector3.Transform(shoulder, pose.Matrices[joints.IndexOf("Body")]),
                            Vector3.Transform(shoulder, pose.Matrices[joints.IndexOf(arm)]));
                        Assert.True(distance < 0.01f, $"{keeper.Shop} {clip.Name} {time:0.0}: {arm} is {distance:0.00} away.");
                    }
                }
            }
    }

    [Theory]
    [InlineData("Car_Animator_Animated", "1, Back Doors Opening, 2, Back Doors Closing, 1")]
    [InlineData("Present_Order", "→Hop, 0.5, →Rattle, 0.75, →Open, 2")]
    [InlineData("CargoHelicopter_Animations", "1, Stop, 5, Open, 8")]
    [InlineData("Water", "1, Water, 3")]
    public void Models_do_not_jump_when_another_animation_begins(string name, string sequence)
    {
        var view = new Node(name);
        var model = Models.Find(name)!;
        model.AttachTo(view);
        var jumps = new List<string>();
        var detector = new JumpDetector(model.NearMesh, jumps);
        AnimationSequenceTests.Play(view.Get<AnimPlayer>()!, sequence, step => detector.AddFrame(view.Get<MeshView>()!.Pose!, step));
        view.Destroy();
        Assert.Empty(jumps);
    }

    /// <summary>
    /// Finds joints that move much further in one frame than in those before and after. A quick movement takes several frames.
    /// </summary>
    /// <param name="jumps">Receives a line for each jump.</param>
    sealed class JumpDetector(Mesh mesh, List<string> jumps)
    {
        /// <summary>In units of the model. A person is two units high.</summary>
        const float MaxJump = 0.12f;

        /// <summary>For each joint the corners of the box around its vertices, in the last frame.</summary>
        Vector3[][]? lastCorners;
        /// <summary>How far each joint has moved in the last frame, and in the one before.</summary>
        float[]? lastDistances, olderDistances;
        string lastFrame = "";

        public void AddFrame(Pose pose, string frame)
        {
            var corners = mesh.Rig.Select((_, joint) => GetCorners(joint, pose)).ToArray();
            var distances = lastCorners?.Zip(corners, GetDistance).ToArray();
            for (var joint = 0; olderDistances != null && joint < corners.Length; joint++)
                if (lastDistances![joint] - Math.Max(olderDistances[joint], distances![joint]) > MaxJump && !IsRound(mesh.Rig[joint].Name))
                    jumps.Add($"{lastFrame}: {mesh.Rig[joint].Name} by {lastDistances[joint]:0.00}");
            (lastCorners, olderDistances, lastDistances, lastFrame) = (corners, lastDistances, distances, frame);
        }

        /// <summary>True for what turns so fast, or is so round, that nobody sees by how much.</summary>
        static bool IsRound(string joint) => joint.StartsWith("Wheel") || joint.EndsWith("Rotor");

        Vector3[] GetCorners(int joint, Pose pose)
        {
            var (min, max) = (mesh.JointBounds[joint].Min, mesh.JointBounds[joint].Max);
            return [.. from x in (float[])[min.X, max.X] from y in (float[])[min.Y, max.Y] from z in (float[])[min.Z, max.Z]
                select Vector3.Transform(new(x, y, z), pose.Matrices[joint])];
        }

        /// <summary>How far the corners have moved, but no more than their own size: nobody sees where a hidden prop is.</summary>
        static float GetDistance(Vector3[] from, Vector3[] to) => Math.Min(from.Zip(to, Vector3.Distance).Max(),
            Math.Max(Vector3.Distance(from[0], from[^1]), Vector3.Distance(to[0], to[^1])));
    }
}
