namespace Client.Widgets;

/// <summary>
/// A counter of items over a bar that fills up to their limit. It follows the save, whatever has changed it; only what is still flying to
/// the counter is left out.
/// </summary>
abstract class ItemBar : Component
{
    /// <summary>How long the number and the bar take to reach a new amount.</summary>
    const float CountingSeconds = 0.5f;

    /// <summary>The shortest filling of the bar that has room for its round ends, in the units of the bar.</summary>
    const float MinFillingWidth = 38;

    Label label = null!;
    Slider bar = null!;

    /// <summary>The change stamp and the number of flying items when the save was last read.</summary>
    ((int, long) ChangeStamp, long FlyingAmount) seenState;

    /// <summary>The number in the label, before it is rounded. Negative until the first one is known.</summary>
    float shownAmount = -1;

    /// <summary>The amount to which the number and the bar run, and its limit.</summary>
    (int Amount, int Limit) target;

    /// <summary>The value that flying items raise when they arrive.</summary>
    protected abstract PlayerValueType ValueType { get; }

    /// <summary>How many items the save has, and how many fit.</summary>
    protected abstract (int Amount, int Limit) Stock { get; }

    /// <summary>Adds a counter with this picture. Its node is that of the number.</summary>
    protected static T Create<T>(Node parent, Picture picture, float x, float y, int width) where T : ItemBar, new()
    {
        var label = parent.Counter(picture, "", x, y, width, hasBar: true);
        var counter = label.Node.Add<T>();
        (counter.label, counter.bar) = (label, label.Node.Parent!.GetInChildren<Slider>()!);
        return counter;
    }

    protected override void OnUpdate()
    {
        if (!seenState.SetIfChanged((AppModel.ChangeStamp, FlyingRewards.GetHiddenAmount(ValueType)))) return;
        var (amount, limit) = Stock;
        if (!target.SetIfChanged(((int)Math.Max(0, amount - seenState.FlyingAmount), limit))) return;
        Tweens.KillOf(this);
        ShowAmount(shownAmount < 0 ? target.Amount : shownAmount);
        if (shownAmount != target.Amount) Tweens.To(() => shownAmount, ShowAmount, target.Amount, CountingSeconds, this);
    }

    /// <summary>
    /// Shows an amount at once: rounded as a number, and as the filled part of the bar. Even a single item fills a dot of it.
    /// </summary>
    void ShowAmount(float amount)
    {
        shownAmount = amount;
        label.Text = NumberFormat.OutOf((int)MathF.Round(amount), target.Limit);
        var minValue = amount > 0 ? MinFillingWidth / bar.Node.Get<Sprite>()!.Width : 0;
        bar.SetWithoutNotifying(Math.Max(minValue, amount / target.Limit));
    }
}
