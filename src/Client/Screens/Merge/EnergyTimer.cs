using Client.Widgets;

namespace Client.Screens;

/// <summary>How much energy there is, and when the next one has grown back.</summary>
sealed class EnergyTimer : Component
{
    Label amountLabel = null!, timeLabel = null!;
    Node timeTag = null!;
    int shownEnergy = -1;

    /// <summary>As long as there is room for more.</summary>
    public static bool IsRecharging => GameRules.Merge.getEnergyAmount() < PieceInfo.GameData.getMaxEnergy();

    /// <summary>How long it is until there is one more.</summary>
    public static string RemainingTimeText
    {
        get
        {
            // What is stored does not grow: only the time since the last one counts.
            var (rechargeTime, lastRechargeTime) = (PieceInfo.GameData.getEnergyRechargeTime(), PieceInfo.Save.getEnergyTimestampNew());
            return TimerViewer.GetTimeString(rechargeTime - (AppModel.GetOwnTimestamp() - lastRechargeTime) % rechargeTime + 999,
                isBrief: true);
        }
    }

    public static void AddTo(Node screen)
    {
        var button = Workshop.AddSideButton(screen, -1, 0, "Energy", "");
        button.WithKey("energy").Clicked.Add(() => NoMoney.OfferMore(PlayerValueType.CurrenciesEnergy));
        button.Node.Badge(Icons.Plus, UiColor.Green, 56, 54, 46);
        var timer = button.Node.Add<EnergyTimer>();
        timer.amountLabel = button.Node.GetInChildren<Label>()!;
        timer.timeTag = button.Node.Tag("", UiColor.Paper, 0, -73, 120);
        timer.timeLabel = timer.timeTag.GetInChildren<Label>()!;
        FlyingRewards.SetDestination(PlayerValueType.CurrenciesEnergy, button.Node);
        timer.OnUpdate();
    }

    protected override void OnUpdate()
    {
        var energy = GameRules.Merge.getEnergyAmount();
        if (energy != shownEnergy)
        {
            amountLabel.Text = $"{energy}";
            if (shownEnergy >= 0) Pulse(amountLabel.Node);
            shownEnergy = energy;
        }
        timeTag.Active = IsRecharging;
        if (timeTag.Active) timeLabel.Text = RemainingTimeText;
    }

    static void Pulse(Node node)
    {
        Tweens.KillOf(node);
        node.LocalScale = new(1.4f);
        node.ScaleTo(Vector3.One, 0.3f);
    }
}
