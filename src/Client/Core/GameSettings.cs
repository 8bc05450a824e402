namespace Client;

/// <summary>What a build decides for itself.</summary>
public static class GameSettings
{
    const string Approving = "SPEED_UP_APPROVING";

    /// <summary>Who hurries something for banknotes is asked first.</summary>
    public static bool speedUpApproving
    {
        get => SavedValues.GetInt(Approving, 1) != 0;
        set => SavedValues.Set(Approving, value ? 1 : 0);
    }

    /// <summary>As what servers and letters know this device. They know no more than these two.</summary>
    public static string Platform => OperatingSystem.IsMacOS() || OperatingSystem.IsIOS() ? "apple" : "google";

    /// <summary>The number of this build, which only grows: 1.2.3 is 10203. A server tells by it who has to update.</summary>
    public static int Version
    {
        get
        {
            var version = System.Version.Parse(App.Version);
            return 10_000 * version.Major + 100 * version.Minor + version.Build;
        }
    }
}
