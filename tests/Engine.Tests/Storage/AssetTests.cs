namespace Engine.Tests;

public class AssetTests
{
    [Theory]
    [InlineData("none"), InlineData("none/none"), InlineData("../Engine.Tests.deps")]
    public void A_missing_file_is_null(string path) => Assert.Null(Assets.Load(path));
}
