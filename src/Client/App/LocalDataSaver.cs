using Records;

namespace Client;

/// <summary>The player's save and the packaged data.</summary>
public static class LocalDataSaver
{
    const string PlayerStateFile = "playerState.json", Variant = "SERVER_DATA_INDEX_PREF";

    /// <summary>The packaged zoo of somebody who has no save.</summary>
    internal static string First { get; set; } = "";

    /// <summary>What became of a save that could not be read; null when all is well.</summary>
    internal static Damage? Damage { get; set; }

    /// <summary>Loads what the model does not hold yet.</summary>
    public static void Load()
    {
        if (AppModel.GameData != null && AppModel.PlayerState != null) return;
        AppModel.InitGameData(Packaged<AllGameData>("gameData"));
        AppModel.InitServerData(Packaged<ServerData>("algorithmdata"), SavedValues.GetInt(Variant));
        var save = ReadSave();
        AppModel.InitPlayerState(save ?? Packaged<AllPlayerState>(First));
    }

    public static void Save()
    {
        SaveState();
        SavedValues.Set(Variant, AppModel.ServerDataIndex);
    }

    public static void SaveState() => Files.Write(PlayerStateFile, JsonUtils.SerializeJson(AppModel.mainPlayerState));

    static AllPlayerState? ReadSave()
    {
        string? kept = null;
        Files.SetAside += Remember;
        var save = Files.Read(PlayerStateFile, JsonUtils.DeserializeJson<AllPlayerState>);
        Files.SetAside -= Remember;
        Damage = kept == null ? null : new(kept, save == null);
        return save;

        void Remember(string name) => kept ??= name;
    }

    static T Packaged<T>(string name) where T : class, IRecord =>
        JsonUtils.DeserializeJson<T>(Assets.Load<string>($"Session/{name}") ?? throw new FileNotFoundException($"The packaged \"{name}\" is missing."));
}

/// <param name="Kept">The name under which the unreadable file is kept.</param>
/// <param name="Lost">There was no earlier save either.</param>
record Damage(string Kept, bool Lost);
