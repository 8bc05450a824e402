namespace Client;

/// <summary>What comes by itself: the name of a new zoo, the daily present, a new level, a new rank. One after the other, and only when the player's hands are free.</summary>
public sealed class Moments : Component
{
    static readonly (GameScenes Scene, Func<bool> Waits)[] moments =
    [
        (GameScenes.Zoo_Name, () => ZooName.Waits),
        (GameScenes.Daily_Bonus, () => DailyBonusScreen.Waits), (GameScenes.Level_New, () => LevelUp.Next > 0), (GameScenes.Milestones_Reward_Menu, () => Milestones.Reached > 0),
    ];

    /// <summary>Seconds between two looks: one takes longer than a frame should.</summary>
    const float Rest = 0.2f;

    double next;

    protected override void OnUpdate()
    {
        if (Clock.Time < next) return;
        next = Clock.Time + Rest;
        if (AppMain.Instance is not { preloaderComplete: true } || TutorialUtils.readyToStart || AppModel.isOtherPlayer) return;
        if (Input.Touches.Count > 0 || StatesController.I.state is not DefaultState || moments.Any(shown => FabricUIController.IsSceneLoaded(shown.Scene))) return;
        if (Array.Find(moments, waiting => waiting.Waits()) is { Waits: not null } moment) FabricUIController.LoadUI(moment.Scene);
    }
}
