namespace Client.Tests.App;

/// <summary>Packaged files are damaged or missing, as after an interrupted download.</summary>
public sealed class DamagedGameTests : ClientTest
{
    readonly string originalFolder = Assets.Folder;

    /// <param name="remainingLetters">How much of the file is left; null when it is missing.</param>
    /// <param name="end">The text that follows it.</param>
    [Theory]
    [InlineData("Session/gameData", 0, true, "{}")]
    [InlineData("Session/gameData", null, true), InlineData("Session/gameData", 10_000, true), InlineData("Session/algorithmdata", 0, true)]
    [InlineData("Session/playerState", 10_000, false), InlineData("Session/playerState", null, false)]
    public void A_game_without_its_data_asks_to_be_installed_again(string file, int? remainingLetters, bool hasSave, string end = "")
    {
        Restart(() =>
        {
            if (!hasSave) foreach (var save in Directory.GetFiles(Folder, "playerState*")) File.Delete(save);
            DamageFile(file, remainingLetters, end);
        });
        Assert.False(GameStatus.IsReady);
        Assert.Contains(Ui.Root.GetAllInChildren<Label>(), label => label.Text == "The game is damaged. Please install it again.");
        Assert.Equal(1, Errors.RemoveAll(error => error.StartsWith("DamagedGameException", StringComparison.Ordinal)));
        Assets.Folder = originalFolder;
        Restart();
        Assert.True(GameStatus.IsReady);
        Assert.Empty(Directory.GetFiles(Folder, "*~bad*"));
    }

    /// <summary>The data would be readable, but all lions would disappear from the save.</summary>
    [Fact]
    public void Data_with_a_wrong_letter_never_reach_the_save()
    {
        var save = Path.Combine(Folder, "playerState.json");
        var savedText = "";
        Restart(() =>
        {
            savedText = File.ReadAllText(save);
            ChangeGameData(text => text.Replace("\"lion1\"", "\"liom1\""));
        });
        Assert.Contains(Ui.Root.GetAllInChildren<Label>(), label => label.Text == Texts.Get("UI/Dialog/Damaged"));
        Assert.Equal(1, Errors.RemoveAll(error => error.StartsWith("DamagedGameException", StringComparison.Ordinal)));
        Assert.Equal(savedText, File.ReadAllText(save));

        // An editor may change line ends, and add a mark of its encoding.
        Restart(() => ChangeGameData(text => "\uFEFF" + text.ReplaceLineEndings("\r\n") + "\r\n"));
        Assert.True(GameStatus.IsReady);

        void ChangeGameData(Func<string, string> change)
        {
            Assets.Folder = originalFolder;
            DamageFile("Session/gameData", int.MaxValue);
            var file = Path.Combine(Assets.Folder, "Session", "gameData.json");
            File.WriteAllText(file, change(File.ReadAllText(file)));
        }
    }

    [Theory]
    [InlineData("de", "German")]
    [InlineData("en", "English")]
    public void A_damaged_language_is_left_out(string code, string name)
    {
        var allLanguages = Languages.Selectable.ToList();
        Restart(() => DamageFile($"Texts/{code}", 1000));
        Assert.True(GameStatus.IsReady);
        Assert.Equal(allLanguages.Except([name]), Languages.Selectable);
        Assert.Equal(1, Errors.RemoveAll(error => error.Contains($"The language \"{code}\" is left out")));
    }

    [Fact]
    public void Copies_that_an_editor_has_left_beside_the_languages_change_nothing()
    {
        var all = Languages.Selectable.ToList();
        Restart(() =>
        {
            DamageFile("Texts/de", int.MaxValue);
            foreach (var ending in (string[])["~", ".orig"])
                File.Copy(Path.Combine(Assets.Folder, "Texts", "de.json"), Path.Combine(Assets.Folder, "Texts", "de.json" + ending));
        });
        Assert.Equal(all, Languages.Selectable);
    }

    public override void Dispose()
    {
        Assets.Folder = originalFolder;
        base.Dispose();
    }

    /// <summary>Makes the game use a copy of the packaged files, in which one is damaged.</summary>
    /// <param name="remainingLetters">How much of the file is left; null to delete it.</param>
    void DamageFile(string file, int? remainingLetters, string end = "")
    {
        var copiedFolder = Path.Combine(Folder, "data");
        foreach (var folder in (string[])["Session", "Texts"])
        {
            Directory.CreateDirectory(Path.Combine(copiedFolder, folder));
            foreach (var path in Directory.GetFiles(Path.Combine(originalFolder, folder)))
                File.Copy(path, Path.Combine(copiedFolder, folder, Path.GetFileName(path)), overwrite: true);
        }
        var damagedFile = Path.Combine(copiedFolder, file + ".json");
        var text = File.ReadAllText(damagedFile);
        File.Delete(damagedFile);
        if (remainingLetters is { } length) File.WriteAllText(damagedFile, text[..Math.Min(length, text.Length)] + end);
        Assets.Folder = copiedFolder;
    }
}
