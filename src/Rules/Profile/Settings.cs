namespace com.bcv.qx.shared_session.handlers;

/// <summary>Settings that are part of the save.</summary>
public class Settings : SessionHandler
{
    public Settings(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    /// <summary>The settings in the save.</summary>
    SettingsPlayerState SettingsState => state.getPrivateState().getSettings();

    /// <summary>Stores the game's language. The texts on the screen do not change.</summary>
    public SessionHandlerResult setLanguage(string lang)
    {
        SettingsState.setLanguage(lang);
        return Done;
    }

    /// <summary>Stores the volume of the music, from 0 to 1. What is heard does not change.</summary>
    public SessionHandlerResult setMusicVolume(double volume)
    {
        SettingsState.setMusic(volume);
        return Done;
    }

    /// <summary>Stores the volume of the sounds, from 0 to 1. What is heard does not change.</summary>
    public SessionHandlerResult setSoundsVolume(double volume)
    {
        SettingsState.setSounds(volume);
        return Done;
    }
}
