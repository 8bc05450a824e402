using Client.PlayerActions;
using Client.Widgets;

namespace Client.World;

/// <summary>
/// Shows how long something in the zoo still takes. With a tap on the object it shows more, and offers to speed it up for money.
/// </summary>
public sealed class TimerObject : Component
{
    /// <summary>The area that it covers while it shows only the time.</summary>
    static readonly (float HalfWidth, float Bottom, float Top) closedExtent = (86, -20, 20);

    /// <summary>The area that it covers while it shows all.</summary>
    static readonly (float HalfWidth, float Bottom, float Top) openExtent = (135, -20, 156);

    /// <summary>Shows which part of the time is over.</summary>
    Slider bar = null!;

    /// <summary>Shows the time that is left.</summary>
    Label timeLabel = null!;

    /// <summary>The details with the button to speed it up. Null while they are closed.</summary>
    Node? infoBubble;

    /// <summary>The price on the button that speeds it up. Null until the details were opened for the first time.</summary>
    Label? priceLabel;

    /// <summary>The term that names the timed process.</summary>
    string titleTerm = "";

    /// <summary>Returns when the timed process began, as a timestamp.</summary>
    Func<long> getStartTime = null!;

    /// <summary>How long the timed process takes, in milliseconds.</summary>
    long duration;

    /// <summary>Called when the time is over.</summary>
    Action ended = null!;

    /// <summary>Called when the player wants to pay to finish at once.</summary>
    Action speedUp = null!;

    /// <summary>Returns the price to finish at once, which falls with the time that is left. Takes the timestamp of the end.</summary>
    public Func<long, (Picture Money, string Amount)> GetPrice { get; set; } = endTime =>
        (Items.Picture("Cash"), ClockWidgets.GetSpeedUpPrice(endTime));

    /// <summary>When the time is over, as a timestamp.</summary>
    long EndTime => getStartTime() + duration;

    /// <summary>Creates a timer over an object. It removes itself when the time is over.</summary>
    /// <param name="offset">Offset from the object's position, in the world.</param>
    /// <param name="titleTerm">The term that names the timed process.</param>
    /// <param name="getStartTime">Returns a timestamp. Called in each frame, because speeding up changes the start time.</param>
    /// <param name="duration">In milliseconds.</param>
    /// <param name="ended">Called when the time is over, after the timer was removed.</param>
    /// <param name="speedUp">Called when the player wants to pay to finish at once. It has to take the money.</param>
    public static TimerObject CreateOver(Node target, Vector3 offset, string titleTerm, Picture picture, Func<long> getStartTime,
        long duration, Action ended, Action speedUp)
    {
        var tooltip = ScalableTooltipObject.CreateOver(target, offset);
        tooltip.Extent = closedExtent;
        var timer = tooltip.Node.Add<TimerObject>();
        timer.titleTerm = titleTerm;
        timer.getStartTime = getStartTime;
        timer.duration = duration;
        timer.ended = ended;
        timer.speedUp = speedUp;
        timer.bar = timer.Node.ProgressBar(UiColor.Orange, 0, 0, 146, 0, height: 38);
        timer.timeLabel = timer.Node.Headline("", 14, 2, 108, 25, Skin.OutlineColor);
        timer.Node.Picture(picture, -70, 3, 48, 48);
        timer.UpdateView();
        return timer;
    }

    /// <summary>
    /// Opens the details with the price to finish at once, or closes them. The camera moves if they would not be visible.
    /// </summary>
    public void TriggerInfo()
    {
        if (infoBubble.Exists())
        {
            HideInfo();
            return;
        }
        Node.Index = int.MaxValue; // in front of the signs around it
        infoBubble = Node.Bubble("", 0, 24, 270, 132);
        var tooltip = Node.Get<ScalableTooltipObject>()!;
        tooltip.Extent = openExtent;
        tooltip.Reveal((int)openExtent.Top);
        infoBubble.Text(titleTerm, 0, 34, 240, 34, 24);
        var (currencyPicture, amount) = GetPrice(EndTime);
        var button = infoBubble.PriceButton(amount, currencyPicture, 0, -20, UiColor.Orange, 200).WithKey("hurry");
        priceLabel = button.Node.GetInChildren<Label>()!;
        button.Clicked.Add(() =>
        {
            if (currencyPicture == Items.Picture("Cash")) SpeedUpWindow.Ask(Node, () => GetPrice(EndTime).Amount, speedUp);
            else speedUp();
        });
    }

    /// <summary>Closes the details. The time stays visible.</summary>
    /// <returns>True if the details were shown.</returns>
    public bool HideInfo()
    {
        var wasShown = infoBubble != null;
        if (infoBubble.Exists()) Node.Get<ScalableTooltipObject>()!.Extent = closedExtent;
        infoBubble?.Destroy();
        infoBubble = null;
        return wasShown;
    }

    protected override void OnUpdate() => UpdateView();

    /// <summary>Shows the time that is left. At the end, it removes the timer and calls the handler.</summary>
    void UpdateView()
    {
        var now = AppModel.GetTimestamp();
        bar.SetWithoutNotifying((float)(now - getStartTime()) / duration);
        timeLabel.Text = TimerViewer.GetTimeString(EndTime - now + 1000);
        if (infoBubble.Exists()) priceLabel!.Text = GetPrice(EndTime).Amount;
        if (now < EndTime) return;
        Node.Destroy();
        ended();
    }
}
