namespace Engine.Tests;

public class AssetTests
{
    [Theory]
    [InlineData("none"), InlineData("none/none"), InlineData("../Engine.Tests.deps")]
    public void What_is_not_packaged_is_null(string path) => Assert.Null(Assets.Load(path));
}
