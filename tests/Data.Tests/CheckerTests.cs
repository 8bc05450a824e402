using Tools.Data.Checks;
using Tools.Data.Making;

namespace Data.Tests;

public class CheckerTests
{
    [Fact]
    public void The_games_data_is_sound() => Assert.Empty(Checker.Faults(new GameFiles(Tools.Data.GameData.Folder(AppContext.BaseDirectory))));

    [Theory]
    [InlineData("items", "bread,1,1m,,2 wheat", "bread,1,1m,,2 gold", "items.csv, line 20 (bread): there is no item \"gold\"")]
    [InlineData("items", "1 wheat + 2 corn", "1 wheat + 2 tomato", "items.csv, line 21 (bread_corn): tomato comes at level 12, but is asked for at 4")]
    [InlineData("avatars", "avatar_wolf,", "avatar_dog,", "avatars.csv: \"avatar_wolf\" is missing")]
    [InlineData("levels", "1,28,", "1,30,", "levels.csv: the first 1 levels ask for 30 experience, which must be above 0 and at most 28")]
    [InlineData("quests", "habitat_lion_end,3,", "habitat_lion_end,9,", "quests.csv, line 4 (lion1): quests stand in the order of their levels")]
    [InlineData("merge/producers", "8,30m,90% eggs 1", "8,30m,80% eggs 1", "merge/producers.csv, line 16 (chicken_6): the chances of what it makes do not add up to 100%")]
    [InlineData("zoos/playerState", "bakery,2,8", "bakery,2,3", "zoos/playerState.csv, line 10 (order_center): it stands on something else")]
    [InlineData("texts/en/items", "Wheat,Wheat,", "Wheat,,", "texts/en: there is no text \"GameItems/Wheat\"")]
    [InlineData("texts/en/messages", "Free,Free", "Gratis,Free", "texts/en/messages.csv, line 2 (Gratis): nothing shows the text \"Gratis\"")]
    [InlineData("texts/en/messages", "Buy,Buy", "Free,Buy", "texts/en/messages.csv, line 3 (Free): the text \"Free\" stands there twice")]
    [InlineData("texts/en/messages", "Free,Free", "Free,{[PRICE]}", "texts/en/messages.csv, line 2 (Free): nobody fills in \"PRICE\"")]
    public void A_broken_row_is_named(string table, string text, string spoiled, string fault)
    {
        using var folder = TableFolder.OfTheGame();
        var file = Path.Combine(folder.Path, table + ".csv");
        var whole = File.ReadAllText(file);
        Assert.Contains(text, whole);
        File.WriteAllText(file, whole.Replace(text, spoiled));
        Assert.Contains(fault, Checker.Faults(new GameFiles(folder.Path)));
    }

    [Fact]
    public void Captions_and_the_code_of_screens_fit_together()
    {
        using var folder = TableFolder.OfTheGame();
        var screen = Path.Combine(Directory.CreateDirectory(Path.Combine(folder.Path, "..", "src")).FullName, "Speed.cs");
        File.WriteAllText(screen, """window.Text("UI/Speed_Up/Title"); window.Text("UI/Speed_Up/Texd"); window.Text("UI/World/Visitors" + ending);""");
        Assert.Equal(
        [
            "there is no text \"UI/Speed_Up/Texd\", but Speed.cs shows it",
            "nothing shows the text \"UI/World/UnderConstruction\"", "nothing shows the text \"UI/World/ClearingLand\"",
            "nothing shows the text \"UI/Speed_Up/Text\"", "nothing shows the text \"UI/Speed_Up/Confirm\"",
        ], Checker.Faults(new GameFiles(folder.Path)).Select(fault => fault[(fault.IndexOf(": ", StringComparison.Ordinal) + 2)..]));
    }
}
