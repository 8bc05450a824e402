namespace com.bcv.qx.shared_session.handlers;

/// <summary>Settings that are part of the save.</summary>
public class Settings : SessionHandler
{
    public Settings(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    SettingsPlayerState SettingsState => state.getPrivateState().getSettings();

    public SessionHandlerResult setLanguage(string lang)
    {
        SettingsState.setLanguage(lang);
        return Done;
    }

    public SessionHandlerResult setMusicVolume(double volume)
    {
        SettingsState.setMusic(volume);
        return Done;
    }

    public SessionHandlerResult setSoundsVolume(double volume)
    {
        SettingsState.setSounds(volume);
        return Done;
    }
}
