namespace Client;

/// <summary>What the game knows: its data, the player's own state, and the state on display, which is a friend's during a visit.</summary>
public static class AppModel
{
    public static AllGameData GameData { get; private set; } = null!;

    /// <summary>On display. Views and timers read this one.</summary>
    public static AllPlayerState PlayerState { get; private set; } = null!;

    /// <summary>The player's own, which rules change and which is saved.</summary>
    public static AllPlayerState mainPlayerState { get; private set; } = null!;

    /// <summary>What the generators of content are tuned by, and which of its variants holds.</summary>
    public static ServerData ServerData { get; private set; } = null!;
    public static int ServerDataIndex { get; private set; }

    /// <summary>The visited player; null at home.</summary>
    public static string? UserId { get; private set; }

    public static bool isOtherPlayer { get; private set; }

    public static void InitGameData(AllGameData gameData) => GameData = gameData;

    public static void InitServerData(ServerData serverData, int index) => (ServerData, ServerDataIndex) = (serverData, index);

    public static void InitPlayerState(AllPlayerState playerState)
    {
        var version = playerState.Complete(GameData).getPublicState().getVersion();
        version.setGameDataVersion(GameData.getVersion().getGameDataVersion()).setGdpsVersion(GameData.getVersion().getGdpsVersion());
        mainPlayerState = PlayerState = playerState;
        (UserId, isOtherPlayer) = (null, false);
    }

    /// <summary>The moment that all timers of the views compare with, in milliseconds.</summary>
    public static long GetTimestamp() => SessionTools.getUnixtimestamp() + PlayerState.getPublicState().getTimeDelta();

    public static int GetMyLevel() => mainPlayerState.getPublicState().getPlayerLevelExp().getCurrentLevel();

    /// <summary>Saves, and begins anew with the loading screen. The model stays.</summary>
    public static void Restart()
    {
        LocalDataSaver.Save();
        EventUtils.UnloadAgregators();
        FabricUIController.Reset();
        Scenes.Load(Preloader.Scene);
    }

    internal static void Reset()
    {
        (GameData, ServerData, ServerDataIndex) = (null!, null!, 0);
        (mainPlayerState, PlayerState, UserId, isOtherPlayer) = (null!, null!, null, false);
    }
}
