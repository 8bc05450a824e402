namespace Client.Widgets;

/// <summary>Parts of a screen that follow the clock by themselves.</summary>
public static class ClockWidgets
{
    sealed class FrameUpdater : Component
    {
        public Action Callback { get; set; } = () => { };

        protected override void OnUpdate() => Callback();
    }

    /// <summary>Runs an action now, and then in each frame while the node is active.</summary>
    public static void RunEveryFrame(this Node node, Action action)
    {
        node.Add<FrameUpdater>().Callback = action;
        action();
    }

    /// <summary>Shows the time that is left until the end time, as long as the label exists.</summary>
    /// <param name="endTime">On the clock of the zoo on display, in Unix milliseconds.</param>
    /// <param name="alwaysWithSeconds">True to show seconds beside any number of minutes, even 0 seconds.</param>
    public static void ShowCountdown(this Label label, long endTime, bool alwaysWithSeconds = false) =>
        label.Node.RunEveryFrame(() =>
            label.Text = TimerViewer.GetTimeString(endTime - AppModel.GetTimestamp() + 1000, alwaysWithSeconds));

    /// <summary>
    /// A button for ending a timer at once; the caller adds the action. Its price falls with the time that is left, but never to 0. Its key
    /// is "hurry".
    /// </summary>
    /// <param name="endTime">On the clock of the zoo on display, in Unix milliseconds.</param>
    public static Button SpeedUpButton(this Node parent, long endTime, float x, float y, int width, string text = "")
    {
        var button = parent.PriceButton("1", Items.Picture("Cash"), x, y, UiColor.Orange, width, text).WithKey("hurry");
        button.UpdatePrice(() => GetSpeedUpPrice(endTime));
        return button;
    }

    /// <summary>Keeps the price on a button up to date, as long as the button exists.</summary>
    public static void UpdatePrice(this Button priceButton, Func<string> getPrice)
    {
        var priceLabel = priceButton.Node.GetAllInChildren<Label>()[^1];
        priceLabel.Node.RunEveryFrame(() => priceLabel.Text = getPrice());
    }

    /// <summary>
    /// The number of banknotes to show for ending a timer at once. It is never 0, although the rules take nothing in the last second.
    /// </summary>
    /// <param name="endTime">On the clock of the zoo on display, in Unix milliseconds.</param>
    public static string GetSpeedUpPrice(long endTime) => $"{Math.Max(1, GameRules.Player.getSpeedupCost(endTime).getAmount())}";
}
