namespace com.bcv.qx.shared_session.handlers;

/// <summary>Settings that are part of the save. The rules only store them: the caller must also apply them.</summary>
public class Settings : SessionHandler
{
    public Settings(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    /// <summary>The settings in the save.</summary>
    SettingsPlayerState SettingsState => state.getPrivateState().getSettings();

    /// <summary>Stores the game's language. The texts on the screen do not change.</summary>
    /// <param name="lang">Its English name, such as "German".</param>
    public SessionHandlerResult setLanguage(string lang)
    {
        SettingsState.setLanguage(lang);
        return Done;
    }

    /// <summary>Stores the volume of the music. The music that is playing does not change.</summary>
    /// <param name="volume">From 0 to 1.</param>
    public SessionHandlerResult setMusicVolume(double volume)
    {
        SettingsState.setMusic(volume);
        return Done;
    }

    /// <summary>Stores the volume of the sounds. Sounds that are playing do not change.</summary>
    /// <param name="volume">From 0 to 1.</param>
    public SessionHandlerResult setSoundsVolume(double volume)
    {
        SettingsState.setSounds(volume);
        return Done;
    }
}
