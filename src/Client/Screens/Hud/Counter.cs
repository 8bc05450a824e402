using Client.Widgets;

namespace Client.Screens;

/// <summary>A number of the player's that follows what he wins and spends, and runs to its new value.</summary>
public sealed class Counter : Listener
{
    const float RunTime = 0.5f;

    Label label = null!;
    PlayerValueType type;
    int amount;
    float shown;
    long since;

    public static Counter Show(Label label, PlayerValueType type)
    {
        var counter = label.Node.Add<Counter>();
        (counter.label, counter.type) = (label, type);
        FlyingRewards.Land(type, label.Node);
        return counter;
    }

    protected override void Listen()
    {
        Hear<SetupAmountValueEventMessage>(message =>
        {
            if (message.valueType == type) Set(message.value, instantly: true);
        });
        Hear<AmountValueChangeEventMessage>(message =>
        {
            // What was won before this opened is counted in already.
            if (message.valueType == type && (message.timestamp == 0 || message.timestamp >= since))
                Set(amount + message.change, message.instantly);
        });
    }

    protected override void OnStart()
    {
        since = SessionTools.getUnixtimestamp();
        Texts.Changed += Rewrite;
        EventUtils.Send(new AskSetupViewEventMessage(type));
    }

    protected override void OnDestroyed()
    {
        Texts.Changed -= Rewrite;
        base.OnDestroyed();
    }

    void Rewrite() => Write(shown);

    void Set(int value, bool instantly)
    {
        amount = value;
        Tweens.KillOf(this);
        if (instantly) Write(value);
        else Tweens.To(() => shown, Write, value, RunTime, this);
    }

    void Write(float value)
    {
        shown = value;
        label.Text = Numbers.Grouped((int)MathF.Round(value));
    }
}
