using Client.Widgets;

namespace Client.World;

/// <summary>Tooltip of a facility: how many visitors it attracts, and when its next piece for the workshop is ready.</summary>
public sealed class FacilityTooltip : Component
{
    const int Width = 400;
    const int Height = 216;

    UtilityGridElement facility = null!;

    /// <summary>
    /// Shows which part of the time for the next piece is over. Null in other players' zoos, like the label with the time.
    /// </summary>
    Slider bar = null!;

    /// <summary>Shows the time until the next piece is ready. Null in other players' zoos.</summary>
    Label timeLabel = null!;

    /// <summary>Opens the tooltip over a facility. It closes by itself when the next piece is ready.</summary>
    public static FacilityTooltip CreateOver(UtilityGridElement facility)
    {
        var tooltip =
            ScalableTooltipObject.CreateOver(facility.Center, new(0, facility.TooltipHeight * 0.8f, 0)).Node.Add<FacilityTooltip>();
        tooltip.facility = facility;
        tooltip.Build();
        return tooltip;
    }

    /// <summary>Creates the content, and moves the camera so that all of it is visible.</summary>
    void Build()
    {
        var bubble = Node.Bubble("", 0, 0, Width, Height);
        Node.Get<ScalableTooltipObject>()!.Reveal(Height);
        bubble.Text($"Buildings/{facility.ViewId}", 0, 76, Width - 40, 36, 26);
        bubble.Amounts(0, 32, 46, onWood: false, (Items.Picture("Visitors"), $"+{facility.FacilityData.getVisitors()}"));
        if (AppModel.isOtherPlayer) return;
        bar = bubble.ProgressBar(UiColor.Orange, 20, -48, 290, 0, height: 44);
        timeLabel = bubble.Headline("", 26, -46, 220, 26, Skin.OutlineColor);
        bubble.Picture(Items.Picture("Workshop"), -140, -44, 84, 84);
        OnUpdate();
    }

    /// <summary>Updates the time that is left, and closes the tooltip when the piece is ready.</summary>
    protected override void OnUpdate()
    {
        if (AppModel.isOtherPlayer) return;
        var remaining = facility.PieceReadyTime - AppModel.GetTimestamp();
        bar.SetWithoutNotifying(1 - (float)remaining / facility.FacilityData.getRechargeTime());
        timeLabel.Text = TimerViewer.GetTimeString(remaining + 1000);
        if (remaining < 0) Node.Destroy();
    }
}
