namespace Client;

/// <summary>What comes by itself: the daily present, a new level, a new rank. One after the other, and only when the player's hands are free.</summary>
public sealed class Moments : Component
{
    static readonly (GameScenes Scene, Func<bool> Waits)[] moments =
    [
        (GameScenes.Daily_Bonus, () => DailyBonusScreen.Waits), (GameScenes.Level_New, () => LevelUp.Next > 0), (GameScenes.Milestones_Reward_Menu, () => Milestones.Reached > 0),
    ];

    protected override void OnUpdate()
    {
        if (AppMain.Instance is not { preloaderComplete: true } || TutorialUtils.readyToStart || AppModel.isOtherPlayer) return;
        if (Input.Touches.Count > 0 || StatesController.I.state is not DefaultState || moments.Any(moment => FabricUIController.IsSceneLoaded(moment.Scene))) return;
        if (Array.Find(moments, moment => moment.Waits()) is { Waits: not null } next) FabricUIController.LoadUI(next.Scene);
    }
}
