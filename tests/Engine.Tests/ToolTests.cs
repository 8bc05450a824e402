namespace Engine.Tests;

public class RngTests : EngineTest
{
    [Fact]
    public void A_seed_gives_the_same_numbers_in_every_version()
    {
        var rng = new Rng(7);
        Assert.Equal([389, 16, 900, 582, 452], Enumerable.Range(0, 5).Select(_ => rng.Next(1000)));
    }

    [Theory]
    [InlineData(3, 6, 3, 5), InlineData(6, 3, 3, 5), InlineData(4, 4, 4, 4), InlineData(-2, 0, -2, -1)]
    public void A_range_leaves_out_its_upper_end(int a, int b, int low, int high)
    {
        var seen = Enumerable.Range(0, 200).Select(_ => Rng.Shared.Range(a, b)).ToList();
        Assert.Equal((low, high), (seen.Min(), seen.Max()));
    }

    [Fact]
    public void Wide_ranges_do_not_overflow()
    {
        var seen = Enumerable.Range(0, 200).Select(_ => Rng.Shared.Range(int.MinValue, int.MaxValue)).ToList();
        Assert.True(seen.Min() < -1_900_000_000 && seen.Max() > 1_900_000_000);
        Assert.Equal(0, Rng.Shared.Next(0));
        Assert.All(Enumerable.Range(0, 200), _ => Assert.InRange(Rng.Shared.Float(5, 2), 2, 5));
    }
}

public class LogTests : EngineTest
{
    [Fact]
    public void Lines_come_in_order_on_the_main_thread_and_at_once_on_their_own()
    {
        EngineLog.Line += (text, _, kind) => Events.Add($"{kind}: {text}");
        EngineLog.LineAnyThread += (text, _, _) => Events.Add($"at once {text}");
        var thread = new Thread(() => EngineLog.Write(LogKind.Log, "far"));
        thread.Start();
        thread.Join();
        EngineLog.Format(LogKind.Warning, "{0} of {1}", 1, 2.5f);
        EngineLog.Format(LogKind.Log, "{broken", 1);
        Assert.Equal(["at once far", "at once 1 of 2.5", "Log: far", "Warning: 1 of 2.5", "at once {broken", "Log: {broken"], Events);
    }

    [Fact]
    public void A_failing_listener_is_not_told_of_its_own_failure()
    {
        EngineLog.ExceptionsOnly = true;
        EngineLog.Line += (text, _, _) =>
        {
            Events.Add(text);
            throw new InvalidOperationException("listener");
        };
        EngineLog.Write(LogKind.Error, "dropped");
        EngineLog.Exception(new InvalidOperationException("first"));
        Assert.Equal(["InvalidOperationException: first"], Events);
        Errors.Clear();
    }
}

public class AssetTests : EngineTest
{
    [Fact]
    public void Assets_are_made_once_and_misses_are_null()
    {
        Assets.Define("shops/bakery", () => { Events.Add("made"); return new Template("bakery", _ => { }); });
        Assert.Empty(Events);
        var loading = Assets.LoadAsync<Template>("shops/bakery");
        Assert.False(loading.Done);
        Step();
        Assert.True(loading.Done);
        Assert.Same(loading.Result, Assets.Load<Template>("shops/bakery"));
        Assert.Single(Events);
        Assert.Null(Assets.Load<string>("shops/bakery"));
        Assert.Null(Assets.Load<string>("../Engine.Tests.deps"));
    }
}
