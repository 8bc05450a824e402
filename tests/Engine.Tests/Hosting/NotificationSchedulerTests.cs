namespace Engine.Tests;

public class NotificationSchedulerTests : EngineTest, INotifications
{
    void INotifications.Show(Notification notification) => Events.Add($"shown: {notification.Text}");

    [Theory]
    [InlineData(true, "delivered: Ready"), InlineData(false, "shown: Ready, delivered: Ready")]
    public void A_notification_is_shown_only_while_the_player_looks_elsewhere(bool isPlayerLooking, string events)
    {
        PlatformServices.Notifications = this;
        NotificationScheduler.Delivered += notification => Events.Add($"delivered: {notification.Text}");
        NotificationScheduler.Schedule(new("Zoo", "Ready"), Clock.UtcMs + 1000);
        NotificationScheduler.DeliverDue(isPlayerLooking);
        Assert.Empty(Events);
        TestClock.Jump(TimeSpan.FromSeconds(1));
        NotificationScheduler.DeliverDue(isPlayerLooking);
        Assert.Equal(events, string.Join(", ", Events));
    }
}
