using System.Numerics;

namespace Engine.Tests.Animation;

public class PoseTests
{
    static readonly Joint[] arm = [new("Shoulder", new(0, 2, 0), -1), new("Elbow", new(0, 1, 0), 0)];

    public static TheoryData<string, Action<Pose>, Vector3> Cases => new()
    {
        { "at rest",                         _ => { },                                                            new(0, 0, 0) },
        { "z turns x towards y",             p => p["Elbow"].Rotate(z: 90),                                       new(1, 1, 0) },
        { "y turns z towards x",             p => { p["Shoulder"].Rotate(x: -90); p["Shoulder"].Rotate(y: 90); }, new(2, 2, 0) },
        { "one rotation goes z, x, y",       p => p["Shoulder"].Rotate(x: -90, y: 90),                            new(2, 2, 0) },
        { "a joint moves those below it",    p => { p["Shoulder"].Rotate(z: 90); p["Elbow"].Rotate(z: 90); },     new(1, 3, 0) },
        { "a move is added after the scale", p => { p["Elbow"].Move(y: 5); p["Elbow"].Scale(2); },                new(0, 4, 0) },
        { "unknown joints are ignored",      p => p["Tail"].Rotate(z: 90),                                        new(0, 0, 0) },
        { "a reset returns to rest",         p => { p["Elbow"].Rotate(z: 90); p.Reset(); },                       new(0, 0, 0) },
    };

    /// <summary>Follows the tip of a finger, which is at the origin while the arm is at rest.</summary>
    [Theory, MemberData(nameof(Cases))]
    public void A_fingertip_goes_where_its_joints_take_it(string what, Action<Pose> changePose, Vector3 expected)
    {
        var pose = new Pose(arm);
        changePose(pose);
        var tip = Vector3.Transform(Vector3.Zero, pose.Matrices[1]);
        Assert.True(Vector3.Distance(expected, tip) < 1e-5f, $"{what}: {tip}");
    }
}
