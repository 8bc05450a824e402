namespace Client.Tests.App;

/// <summary>Files that lie beside the program are damaged or missing, as after a broken download.</summary>
public sealed class DamagedGameTests : ClientTest
{
    readonly string whole = Assets.Folder;

    /// <param name="letters">So much of the file is left; −1 when it is missing.</param>
    [Theory]
    [InlineData("Session/gameData", -1, true), InlineData("Session/gameData", 10_000, true), InlineData("Session/algorithmdata", 0, true)]
    [InlineData("Session/playerState", 10_000, false), InlineData("Session/playerState", -1, false)]
    public void A_game_without_its_data_asks_to_be_installed_again(string file, int letters, bool hasSave)
    {
        Restart(() =>
        {
            if (!hasSave) foreach (var save in Directory.GetFiles(Folder, "playerState*")) File.Delete(save);
            Spoil(file, letters);
        });
        Assert.False(GameStatus.IsReady);
        Assert.Contains(Ui.Root.GetAllInChildren<Label>(), label => label.Text == "The game is damaged. Please install it again.");
        Assert.Equal(1, Errors.RemoveAll(error => error.StartsWith("DamagedGameException", StringComparison.Ordinal)));
        Assets.Folder = whole;
        Restart();
        Assert.True(GameStatus.IsReady);
        Assert.Empty(Directory.GetFiles(Folder, "*~bad*"));
    }

    [Theory]
    [InlineData("de", "German")]
    [InlineData("en", "English")]
    public void A_damaged_language_is_left_out(string code, string name)
    {
        var all = Languages.Selectable.ToList();
        Restart(() => Spoil($"Texts/{code}", 1000));
        Assert.True(GameStatus.IsReady);
        Assert.Equal(all.Except([name]), Languages.Selectable);
        Assert.Equal(1, Errors.RemoveAll(error => error.Contains($"The language \"{code}\" is left out")));
    }

    [Fact]
    public void Copies_that_an_editor_has_left_beside_the_languages_change_nothing()
    {
        var all = Languages.Selectable.ToList();
        Restart(() =>
        {
            Spoil("Texts/de", int.MaxValue);
            foreach (var ending in (string[])["~", ".orig"])
                File.Copy(Path.Combine(Assets.Folder, "Texts", "de.json"), Path.Combine(Assets.Folder, "Texts", "de.json" + ending));
        });
        Assert.Equal(all, Languages.Selectable);
    }

    public override void Dispose()
    {
        Assets.Folder = whole;
        base.Dispose();
    }

    /// <summary>The game goes on with a copy of its files.</summary>
    void Spoil(string file, int letters)
    {
        var copy = Path.Combine(Folder, "data");
        foreach (var folder in (string[])["Session", "Texts"])
        {
            Directory.CreateDirectory(Path.Combine(copy, folder));
            foreach (var path in Directory.GetFiles(Path.Combine(whole, folder)))
                File.Copy(path, Path.Combine(copy, folder, Path.GetFileName(path)));
        }
        var spoilt = Path.Combine(copy, file + ".json");
        var text = File.ReadAllText(spoilt);
        File.Delete(spoilt);
        if (letters >= 0) File.WriteAllText(spoilt, text[..Math.Min(letters, text.Length)]);
        Assets.Folder = copy;
    }
}
