namespace Client.Tests.Screens;

public class NameTests : ClientTest
{
    /// <summary>The sign takes only some letters, and not many.</summary>
    [Fact]
    public void Each_language_suggests_names_of_its_own_that_a_zoo_can_bear()
    {
        var known = new HashSet<string>();
        foreach (var language in Languages.Spoken)
        {
            Texts.Language = language;
            Assert.All(ZooName.Ideas, idea => Assert.True(known.Add(idea) && OwnRules.Profile.setZooName(idea).getState(), idea));
        }
    }
}
