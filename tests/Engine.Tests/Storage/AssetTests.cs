namespace Engine.Tests;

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
