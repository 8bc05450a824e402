namespace Client;

/// <summary>Answers for the tutorials until they stand: all done, nothing about to start.</summary>
public static class TutorialUtils
{
    public static bool completed => true;
    public static bool readyToStart => false;
}
