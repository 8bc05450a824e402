using System.Collections;

namespace Engine.Tests;

public class FrameTests : Stage
{
    static List<string> log = [];

    public FrameTests() => log = Events;

    [Fact]
    public void One_frame_runs_in_the_order_that_the_game_relies_on()
    {
        var node = new Node("probe");
        node.Add<Probe>();
        node.Add<Early>();
        Step(seconds: 0.02f);
        Assert.Equal(
        [
            "created", "enabled", "posted", "early start", "start", "fixed", "after fixed step", "early update", "update",
            "routine", "late", "frame end",
        ], Events);
    }

    class Probe : Component
    {
        protected internal override void OnCreated() => log.Add("created");
        protected internal override void OnEnabled() { log.Add("enabled"); App.Post(() => log.Add("posted")); Run(Steps()); Run(At(Wait.FixedStep, "after fixed step")); Run(At(Wait.FrameEnd, "frame end")); }
        protected internal override void OnStart() => log.Add("start");
        protected internal override void OnFixedUpdate() => log.Add("fixed");
        protected internal override void OnUpdate() => log.Add("update");
        protected internal override void OnLateUpdate() => log.Add("late");
        IEnumerator Steps() { yield return null; log.Add("routine"); }
        IEnumerator At(Wait wait, string text) { yield return wait; log.Add(text); }
    }

    [Order(-1)]
    class Early : Component
    {
        protected internal override void OnStart() => log.Add("early start");
        protected internal override void OnUpdate() => log.Add("early update");
    }
}
