namespace Client.World;

/// <summary>A button of the tray below something that is being placed.</summary>
public sealed record EditCommand(string Name, Picture Mark, Dye Dye, Action<BuildingSelectedState> Do)
{
    public static readonly EditCommand
        Cancel = new("cancel", Marks.Cross, Dye.Red, state => state.Cancel()),
        HideAll = new("hideall", Marks.Eye, Dye.Blue, _ => BuildingsController.I.LieFlat ^= true),
        Rotate = new("rotate", Marks.Turn, Dye.Blue, state => state.Rotate()),
        Accept = new("accept", Marks.Check, Dye.Green, state => state.Accept());
}
