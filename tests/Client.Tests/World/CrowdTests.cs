namespace Client.Tests.World;

/// <summary>Visitors in a zoo that is much larger than the screen.</summary>
public class CrowdTests : ClientTest
{
    protected override string StartingZoo => "1A";

    [Fact]
    public void At_least_12_visitors_are_visible_from_the_beginning()
    {
        for (var i = 0; i < 10; i++)
        {
            var visibleCount = Scenes.FindAll<Visitor>().ConvertAll(visitor => visitor.Node.Position)
                .Count(position => CameraController.I.IsInView(position, margin: -0.1f) && WorldPicking.IsPersonVisible(position));
            Assert.True(visibleCount >= 12, $"Only {visibleCount} are there after {i} seconds.");
            Wait(1, frame: 0.1f);
        }
    }

    /// <summary>The camera moves through the whole zoo. No visitor may appear or vanish in view.</summary>
    [Fact]
    public void Visitors_are_in_view_everywhere_and_never_appear_there()
    {
        const float Frame = 0.1f;
        const float Speed = 60;
        var camera = CameraController.I;
        var (roads, visibleVisitors) = (RoadNetwork.FindReachableCells(), FindVisibleVisitors());
        foreach (var target in Enumerable.Range(0, 6).Select(index => Grid.GetCellPosCenter(roads[index * roads.Count / 6])))
        {
            while (Vector3.Distance(camera.Target, target) is > 1 and var distance)
            {
                var step = (target - camera.Target) * Math.Min(1, Speed * Frame / distance);
                camera.LookAt(camera.Target + step);
                StepAndCheck(step);
            }
            for (var time = 0f; time < 20; time += Frame) StepAndCheck(default);
            Assert.True(visibleVisitors.Count >= 12, $"Only {visibleVisitors.Count} are at {target}.");
        }

        void StepAndCheck(Vector3 step)
        {
            Host.Step(Frame);
            Assert.DoesNotContain(visibleVisitors, visitor => !visitor.Exists() && !visitor.IsAtCar);
            var newVisitors = FindVisibleVisitors();
            // New visitors may only be in the part of the ground that was out of view in the last frame.
            Assert.DoesNotContain(newVisitors.Except(visibleVisitors), visitor =>
                camera.IsInView(visitor.Node.Position + step, margin: -0.05f) && !visitor.IsAtCar);
            visibleVisitors = newVisitors;
        }
        HashSet<Visitor> FindVisibleVisitors() => [.. Scenes.FindAll<Visitor>().Where(visitor => camera.IsInView(visitor.Node.Position))];
    }
}
