namespace Engine.Tests;

public class NotificationSchedulerTests : EngineTest, INotifications
{
    void INotifications.Show(Notification notice) => Events.Add($"shown: {notice.Text}");

    [Theory]
    [InlineData(true, "delivered: Ready"), InlineData(false, "shown: Ready, delivered: Ready")]
    public void Only_a_player_who_looks_elsewhere_gets_a_message(bool isPlayerLooking, string events)
    {
        PlatformServices.Notifications = this;
        NotificationScheduler.Delivered += notice => Events.Add($"delivered: {notice.Text}");
        NotificationScheduler.Schedule(new("Zoo", "Ready"), Clock.UtcMs + 1000);
        NotificationScheduler.DeliverDue(isPlayerLooking);
        Assert.Empty(Events);
        Watch.Jump(TimeSpan.FromSeconds(1));
        NotificationScheduler.DeliverDue(isPlayerLooking);
        Assert.Equal(events, string.Join(", ", Events));
    }
}
