namespace Client;

/// <summary>Answers whether the player is being led.</summary>
public static class TutorialUtils
{
    public static bool completed => !FirstRun.Waits;

    public static bool isTutorial => FirstRun.IsRunning || LaterLessons.IsRunning;
}
