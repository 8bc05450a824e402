namespace Engine.Tests;

public class CrowdTests : EngineTest
{
    static int updates;

    [Fact]
    public void A_steady_frame_of_a_grown_zoo_allocates_nothing()
    {
        for (var tile = 0; tile < 3000; tile++) new Node("view", new Node("tile")).Add<IdleComponent>();
        for (var animal = 0; animal < 100; animal++) new Node("animal").Add<Walker>();
        Step(10);
        Assert.Equal(0, Allocations.CountBytes(() =>
        {
            updates = 0;
            Step(100);
        }));
        Assert.Equal(100 * 100, updates);
    }

    class IdleComponent : Component;

    class Walker : Component
    {
        protected internal override void OnStart() => StartRoutine(LoopForever());

        protected internal override void OnUpdate()
        {
            updates++;
            Node.Position += new System.Numerics.Vector3(Clock.Delta, 0, 0);
        }

        static System.Collections.IEnumerator LoopForever()
        {
            while (true) yield return null;
        }
    }
}
