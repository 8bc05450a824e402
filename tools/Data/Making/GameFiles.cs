using Tools.Data.Tables;

namespace Tools.Data.Making;

/// <summary>Everything that the game's tables make: the configuration, the tuning of its content, the saves and the texts.</summary>
sealed class GameFiles
{
    public GameFiles(string folder)
    {
        Tables = new TableReader(folder);
        Data = Configuration.Read(Tables);
        Tuning = Making.Tuning.Read(Tables, Data);
        Saves = Making.Saves.Read(Tables, Data, Tuning.getAlgorithmVariants()[0]);
        English = Language.Read(Tables, Language.English);
    }

    public TableReader Tables { get; }
    public AllGameData Data { get; }
    public ServerData Tuning { get; }

    /// <summary>By file name: the start of every new player, the zoo of an unknown one, the neighbour's and the friends'.</summary>
    public IReadOnlyDictionary<string, AllPlayerState> Saves { get; }

    public Language English { get; }

    public int Levels => Data.getPlayerLevelExp().getRequiredExpLevel().Count;

    public void Write(string folder)
    {
        var session = Directory.CreateDirectory(Path.Combine(folder, "Session")).FullName;
        foreach (var (name, record) in Saves.Select(s => (s.Key, (IRecord)s.Value)).Append(("gameData", Data)).Append(("algorithmdata", Tuning)))
            File.WriteAllText(Path.Combine(session, name + ".json"), JsonUtils.SerializeJson(record));
        var texts = Directory.CreateDirectory(Path.Combine(folder, "Texts")).FullName;
        English.Write(texts);
        MadeUpLanguage.From(English).Write(texts);
    }
}
