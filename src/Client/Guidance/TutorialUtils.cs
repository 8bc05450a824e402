namespace Client;

/// <summary>Answers whether the player is being led.</summary>
public static class TutorialUtils
{
    public static bool completed => !FirstRun.Waits;
    public static bool readyToStart => false;

    /// <summary>The first run goes on, on its stage.</summary>
    public static bool isTutorial => FirstRun.IsRunning;
}
