using Tools.Data.Generation;

namespace Data.Tests;

public class LanguageTests
{
    [Fact]
    public void Rows_become_terms_with_plural_forms()
    {
        using var folder = new TableFolder();
        var polish = Directory.CreateDirectory(Path.Combine(folder.Path, "texts", "pl")).FullName;
        File.WriteAllText(Path.Combine(polish, "items.csv"),
            "id,GameItems,GameItemsDescriptions\nWheat,Pszenica,Rośnie.\nCorn,Kukurydza,\n");
        File.WriteAllText(Path.Combine(polish, "words.csv"), "term,text\nFree,Gratis\nDay,dzień | dni\nHour,godzina | godziny | godzin\n");

        Assert.Equal(
        [
            "GameItems/Wheat=Pszenica", "GameItemsDescriptions/Wheat=Rośnie.", "GameItems/Corn=Kukurydza", "Free=Gratis",
            "Day_1=dzień", "Day_2_4=dni", "Day_5=dni", "Hour_1=godzina", "Hour_2_4=godziny", "Hour_5=godzin",
        ], Language.Read(new TableReader(folder.Path), "pl").Texts.Select(t => $"{t.Term}={t.Text}"));
    }

    [Theory]
    [InlineData("OK", "ÕK~~")]
    [InlineData("Room for {0}", "Řõõõm fõõř {0}~~")]
    [InlineData("{[ZOO_NAME]} is here", "{[ZOO_NAME]} îš héééřéé")]
    public void The_pseudo_language_keeps_parameters(string english, string pseudolocalized) =>
        Assert.Equal(pseudolocalized, PseudoLanguage.Pseudolocalize(english));
}
