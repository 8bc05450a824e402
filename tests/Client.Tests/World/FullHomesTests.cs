namespace Client.Tests.World;

/// <summary>A zoo in which all homes are full.</summary>
public class FullHomesTests : ClientTest
{
    protected override string Zoo => "1A";

    [Fact]
    public void Trunks_horns_and_tails_stay_inside_the_fence()
    {
        var animals = Scenes.All<Animal>();
        Assert.True(animals.Count > 80);
        var outside = new SortedDictionary<string, float>();
        for (var i = 0; i < 40; i++)
        {
            Wait(1, frame: 0.1f);
            foreach (var animal in animals)
            {
                var (view, home) = (animal.Node.GetDown<MeshView>()!, Grid.MiddleOf(animal.Home.Place));
                var half = new Vector2(animal.Home.Place.Top - animal.Home.Place.Bottom + 1, animal.Home.Place.Right - animal.Home.Place.Left + 1) * Grid.Cell / 2;
                var joints = view.Pose!.Matrices;
                for (var v = 0; v < view.Mesh!.Vertices.Length; v++)
                {
                    var at = Vector3.Transform(view.Mesh.Vertices[v], joints[view.Mesh.Joints![v]] * view.Node.World) - home;
                    if (Math.Max(MathF.Abs(at.X) - half.X, MathF.Abs(at.Z) - half.Y) is > 0 and var far) outside[animal.ViewId] = Math.Max(far, outside.GetValueOrDefault(animal.ViewId));
                }
            }
        }
        Assert.Equal([], outside.Select(one => $"{one.Key} {one.Value:0.0}"));
    }

    [Fact]
    public void Nobody_spins_and_large_ones_take_their_time()
    {
        const float Frame = 1 / 30f;
        var animals = Scenes.All<Animal>();
        var before = animals.ConvertAll(Heading);
        var hasty = new SortedDictionary<string, float>();
        for (var i = 0; i < 20 / Frame; i++)
        {
            Host.Step(Frame);
            for (var a = 0; a < animals.Count; a++)
            {
                var (now, model) = (Heading(animals[a]), Models.Find(animals[a].ViewId)!);
                var speed = MathF.Abs(MathF.IEEERemainder(now - before[a], 360)) / Frame;
                var most = model.Far.Bounds.Size.Length() * Sizes.Animal > Walker.Large ? Walker.Heavy : Walker.Nimble;
                if (speed > most + 1) hasty[model.Name] = Math.Max(speed, hasty.GetValueOrDefault(model.Name));
                before[a] = now;
            }
        }
        Assert.Equal([], hasty.Select(one => $"{one.Key} {one.Value:0}"));

        // Where its body points, whether it turns by itself or in a movement.
        static float Heading(Animal animal)
        {
            var view = animal.Node.GetDown<MeshView>()!;
            var body = view.Pose!.Matrices[view.Pose.Rig.TakeWhile(joint => joint.Name != "Body").Count()] * view.Node.World;
            return float.RadiansToDegrees(MathF.Atan2(body.M31, body.M33));
        }
    }
}
