using Client.Widgets;

namespace Client.Screens;

/// <summary>A button of the workshop that shows the player's energy and the time until the next unit is recharged.</summary>
sealed class EnergyTimer : Component
{
    Label amountLabel = null!;

    /// <summary>Shows the time until the next unit.</summary>
    Label timeLabel = null!;

    /// <summary>The paper below the button on which the time stands. Hidden while the energy is full.</summary>
    Node timeTag = null!;

    /// <summary>The energy that the label shows; null before the first update.</summary>
    int? shownEnergy;

    /// <summary>True while the player has less energy than the maximum, so that it regenerates.</summary>
    public static bool IsRecharging => GameRules.Merge.getEnergyAmount() < PieceInfo.GameData.getMaxEnergy();

    /// <summary>
    /// The time until the player gets the next unit of energy, as a text to show. Only meaningful while <see cref="IsRecharging"/> is true.
    /// </summary>
    public static string RemainingTimeText
    {
        get
        {
            // Energy regenerates from a start time, which may lie several periods back.
            var (rechargeTime, rechargeStartTime) = (PieceInfo.GameData.getEnergyRechargeTime(), PieceInfo.Save.getEnergyTimestampNew());
            return TimerViewer.GetTimeString(rechargeTime - (AppModel.GetOwnTimestamp() - rechargeStartTime) % rechargeTime + 999);
        }
    }

    /// <summary>Adds the button to the workshop's screen. A click offers more energy, and collected energy flies to the button.</summary>
    public static void AddTo(Node screen)
    {
        var button = Workshop.AddSideButton(screen, -1, 0, "Energy", "");
        button.WithKey("energy").Clicked.Add(() => NoMoney.OfferMore(PlayerValueType.CurrenciesEnergy));
        button.Node.Badge(Icons.Plus, UiColor.Green, 56, 54, 46);
        var timer = button.Node.Add<EnergyTimer>();
        timer.amountLabel = button.Node.GetInChildren<Label>()!;
        timer.timeTag = button.Node.Tag("", UiColor.Paper, 0, -76, 120);
        timer.timeLabel = timer.timeTag.GetInChildren<Label>()!;
        FlyingRewards.SetDestination(PlayerValueType.CurrenciesEnergy, button.Node);
        timer.OnUpdate();
    }

    /// <summary>Updates the amount of energy, which pulses when it has changed, and the time until the next unit.</summary>
    protected override void OnUpdate()
    {
        var energy = GameRules.Merge.getEnergyAmount();
        if (energy != shownEnergy)
        {
            amountLabel.Text = NumberFormat.Grouped(energy);
            if (shownEnergy != null) Pulse(amountLabel.Node);
            shownEnergy = energy;
        }
        timeTag.Active = IsRecharging;
        if (timeTag.Active) timeLabel.Text = RemainingTimeText;
    }

    /// <summary>Makes a label large at once, and lets it return to its usual size in a moment.</summary>
    static void Pulse(Node node)
    {
        Tweens.KillOf(node);
        node.LocalScale = new(1.4f);
        node.ScaleTo(Vector3.One, 0.3f);
    }
}
