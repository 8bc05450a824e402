using Client.Notifications;
using Client.Screens;
using Client.Widgets;
using Client.World;

namespace Client.Guidance;

/// <summary>
/// Opens the screens that come by themselves: the name of a new zoo, daily rewards, a new level or rank, questions, late purchases, new
/// visitors. They come one after another, when the player is in the own zoo and does nothing else.
/// </summary>
public sealed class PendingScreens : Component
{
    /// <param name="IsPending">True when the screen has something to show.</param>
    /// <param name="Open">Opens a screen that needs to know what it is about; null for all others.</param>
    /// <param name="TouchPauseSeconds">
    /// The pause after a touch. Without it, the screen could open under the next of several quick taps.
    /// </param>
    sealed record PendingScreen(GameScenes Scene, Func<bool> IsPending, Action? Open = null, float TouchPauseSeconds = 1);

    /// <summary>The screens in the order in which they open.</summary>
    static readonly PendingScreen[] screens =
    [
        new(GameScenes.Zoo_Name, () => ZooName.IsMissing),
        new(GameScenes.Offline_Mode, () => OfflineModeScreen.IsAvailable),
        new(GameScenes.Daily_Bonus, () => SessionTools.getDayTimestamp() != tutorialDay && DailyBonusScreen.IsAvailable),
        new(GameScenes.Level_New, () => LevelUp.NextUnclaimedLevel != null),
        new(GameScenes.Milestones_Reward_Menu, () => Milestones.NextUnclaimedRank != null),
        new(GameScenes.Notifications, () => NotificationTracker.PendingRequest != null, NotificationTracker.OpenPendingRequest),
        new(GameScenes.In_App, () => Payments.ArePending, Payments.DeliverNext),
        // The menu of the zoo is hidden while the player works on the fields or on a page. The long pause leaves time to tend one animal
        // after another, and to see a building open.
        new(GameScenes.Milestones_Menu, () => Milestones.HasNewVisitors && FabricUIController.IsSceneLoaded(GameScenes.Main_Menu),
            TouchPauseSeconds: 3),
    ];

    /// <summary>The pause between two checks.</summary>
    const float CheckPauseSeconds = 0.2f;

    /// <summary>True when a screen waits to be opened in the player's own zoo.</summary>
    internal static bool Any => !AppModel.isOtherPlayer && Array.Exists(screens, static screen => screen.IsPending());

    /// <summary>
    /// The number of the day on which the game has started with the first-run tutorial; 0 if it has not. The first daily reward comes at
    /// the next start, or on the next day.
    /// </summary>
    static int tutorialDay;

    static PendingScreens() => Host.Starting += () => tutorialDay = 0;

    double nextCheckTime;
    double lastTouchTime;

    /// <summary>The change stamp at which no screen was pending. Nothing has to be checked until it changes.</summary>
    (int, long) idleStamp;

    protected override void OnCreated()
    {
        tutorialDay = ExternalTutorialStorage.IsNewPlayer ? SessionTools.getDayTimestamp() : 0;
        Milestones.MarkVisitorsAsSeen();
    }

    protected override void OnUpdate()
    {
        if (Input.Touches.Count > 0) lastTouchTime = Clock.Time;
        if (Clock.Time < nextCheckTime) return;
        nextCheckTime = Clock.Time + CheckPauseSeconds;
        if (!GameStatus.IsReady) return;
        if (AppModel.isOtherPlayer)
        {
            // After a visit, it would be too late to announce visitors who came before.
            Milestones.MarkVisitorsAsSeen();
            return;
        }
        if (CloudTransition.IsRunning || AnimalDelivery.IsWatched || FlyingRewards.IsAnyFlying
            || StatesController.I.state is not DefaultState || FabricUIController.TopScreen is { IsPage: false }) return;
        var changeStamp = AppModel.ChangeStamp;
        if (changeStamp == idleStamp) return;
        // During a tutorial only a new level is shown.
        var screen = Array.Find(screens, static candidate => (candidate.Scene == GameScenes.Level_New || !TutorialUtils.isTutorial)
            && candidate.IsPending());
        if (screen == null) idleStamp = changeStamp;
        else if (Clock.Time >= lastTouchTime + screen.TouchPauseSeconds)
        {
            if (screen.Open != null) screen.Open();
            else FabricUIController.LoadUI(screen.Scene);
        }
    }
}
