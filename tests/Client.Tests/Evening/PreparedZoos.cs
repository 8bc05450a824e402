using Records;

namespace Client.Tests.Evening;

/// <summary>Plays on and on by taps, and leaves the grown zoos that the game brings along for people who try it.</summary>
public class PreparedZoos : ClientTest
{
    /// <summary>Run it after the game's data has changed: <c>dotnet test --project tests/Client.Tests -- --explicit only</c>.</summary>
    [Fact(Explicit = true)]
    public void Play()
    {
        var newcomer = new Newcomer(new(Host, Player));
        foreach (var level in (int[])[8, 13, 22])
        {
            while (AppModel.GetMyLevel() < level) newcomer.Round();
            File.WriteAllText(Path.Combine(Root, "data", "zoos", $"level{level}.json"), JsonUtils.SerializeJson(AppModel.mainPlayerState));
        }
    }

    static string Root
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "Tallowmere.slnx"))) folder = Path.GetDirectoryName(folder)!;
            return folder;
        }
    }
}
