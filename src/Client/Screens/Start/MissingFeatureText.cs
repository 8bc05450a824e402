namespace Client.Screens;

/// <summary>Tells the player what the computer lacks when no window can be opened.</summary>
public static class MissingFeatureText
{
    /// <summary>
    /// The text in the player's language; null if no language can be read. The host must have read the settings already.
    /// </summary>
    public static string? Get(MissingFeature missing)
    {
        Languages.Register();
        Languages.RestoreLanguage(SystemLanguages.Codes);
        return Texts.Get(missing == MissingFeature.Xwayland ? "UI/Missing/Xwayland" : "UI/Missing/OpenGL");
    }
}
