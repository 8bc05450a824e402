using Records;

namespace Client;

/// <summary>The player's save and the packaged data.</summary>
public static class LocalDataSaver
{
    const string PlayerStateFile = "playerState.json", Variant = "SERVER_DATA_INDEX_PREF";

    /// <summary>The packaged zoo of somebody who has no save.</summary>
    internal static string First { get; set; } = "";

    /// <summary>Loads what the model does not hold yet.</summary>
    public static void Load()
    {
        if (AppModel.GameData != null && AppModel.PlayerState != null) return;
        AppModel.InitGameData(Packaged<AllGameData>("gameData"));
        AppModel.InitServerData(Packaged<ServerData>("algorithmdata"), SavedValues.GetInt(Variant));
        AppModel.InitPlayerState(Files.Read(PlayerStateFile, JsonUtils.DeserializeJson<AllPlayerState>) ?? Packaged<AllPlayerState>(First));
    }

    public static void Save()
    {
        SaveState();
        SavedValues.Set(Variant, AppModel.ServerDataIndex);
    }

    public static void SaveState() => Files.Write(PlayerStateFile, JsonUtils.SerializeJson(AppModel.mainPlayerState));

    static T Packaged<T>(string name) where T : class, IRecord =>
        JsonUtils.DeserializeJson<T>(Assets.Load<string>($"Session/{name}") ?? throw new FileNotFoundException($"The packaged \"{name}\" is missing."));
}
