namespace Client.World;

/// <summary>Tooltip with the name and the purpose of a building that has no screen of its own.</summary>
static class InfoTooltip
{
    /// <summary>Opens the tooltip over a building, with a sound, and moves the camera so that all of it is visible.</summary>
    public static ScalableTooltipObject CreateOver(BuildingGridElement building)
    {
        SoundsUtils.PlaySound("button_ok");
        var tooltip = ScalableTooltipObject.CreateOver(building.Center, new(0, building.TooltipHeight * 0.8f, 0));
        var bubble = tooltip.Node.Bubble("", 0, 0, 360, 130);
        bubble.Text($"Buildings/{building.ViewId}", 0, 36, 320, 36, 26);
        bubble.Text("BuildingsDescriptions/Buildings Description", 0, -18, 320, 60, 20);
        tooltip.Reveal(130);
        return tooltip;
    }
}
