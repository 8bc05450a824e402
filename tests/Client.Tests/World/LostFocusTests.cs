using Gallery;
using Records;

namespace Client.Tests.World;

/// <summary>
/// Another window takes the focus while the player holds something. Nothing is tapped or dropped then: what was dragged goes back.
/// </summary>
public class LostFocusTests : GameplayTest
{
    protected override string StartingZoo => "1C";

    static string Save => JsonUtils.SerializeJson(AppModel.OwnSave);

    [Fact]
    public void Nothing_is_opened()
    {
        CollectPendingRewards();
        Scene.Reset();
        CameraController.I.LookAt(FindBuilding("barn").RealCenter);
        Host.Step();
        LoseFocus(Finger.ToScreen(FindBuilding("barn").RealCenter));
        Hand.Wait(1);
        LoseFocus(Finger.Middle(WidgetKey.Find("menu Build")!));
        Hand.Wait(1);
        Assert.Null(FabricUIController.TopScreen);
    }

    [Fact]
    public void A_dragged_recipe_is_not_ordered()
    {
        CollectPendingRewards();
        GameRules.Barn.skipSpacePut("wheat", 10);
        FindBuilding("bakery").Action();
        Hand.Wait(2);
        var save = Save;
        LoseFocus(Finger.Middle(WidgetKey.Find("recipe bread")!), Finger.Middle(WidgetKey.Find("keeper")!));
        Assert.Equal(save, Save);
    }

    [Fact]
    public void A_dragged_building_goes_back()
    {
        CollectPendingRewards();
        Scene.Reset();
        var barn = FindBuilding("barn");
        CameraController.I.LookAt(barn.RealCenter);
        StatesController.I.SetState(BuildingSelectedState.Create(barn));
        Hand.Wait(1);
        var (footprint, finger) = (barn.Footprint, Finger.ToScreen(barn.RealCenter));
        LoseFocus(finger, finger + new Vector2(200, 0));
        Assert.Equal(footprint, barn.Footprint);
    }

    /// <summary>The tile that was drawn before stays. An obstacle ends the path before the finger is lifted.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void The_path_that_is_being_drawn_disappears(bool hasObstacle)
    {
        CollectPendingRewards();
        Scene.Reset();
        var corner = Enumerable.Range(0, 10000).Select(Grid.GridIndexToPos)
            .First(cell => Grid.CellsAvailable(new(cell.Row, cell.Col, cell.Row, cell.Col + 3)));
        if (hasObstacle) Grid.Occupy(new(corner.Row, corner.Col + 3, corner.Row, corner.Col + 3));
        CameraController.I.LookAt(Grid.GetCellPosCenter(corner.Row, corner.Col + 1));
        StatesController.I.SetState(TileDrawingState.Create(GameScenes.Edit_Mode_Roads));
        Hand.Wait(1);
        Hand.Tap(GetCell(0));
        LoseFocus(GetCell(1), GetCell(3));
        Assert.Equal([Grid.IndexOf(corner.Row, corner.Col)], RoadController.I.Drawn.Keys);

        Vector2 GetCell(int index) => Finger.ToScreen(Grid.GetCellPosCenter(corner.Row, corner.Col + index));
    }

    static BuildingGridElement FindBuilding(string type) => BuildingsController.I.Buildings.First(building => building.type == type);

    /// <summary>
    /// Holds the first point, moves along the path, and loses the focus there. Lets go when the window has it again, and waits a second.
    /// </summary>
    void LoseFocus(params Vector2[] path)
    {
        Player.Touch(0, path[0], TouchPhase.Began);
        Hand.Wait(path.Length > 1 ? 0.7f : 0.1f, 0.05f);
        foreach (var position in path.Skip(1))
            for (var frame = 0; frame < 2; frame++)
            {
                Player.Touch(0, position, TouchPhase.Moved);
                Host.Step();
            }
        Player.SetWindowFocused(false);
        Player.SetWindowFocused(true);
        Player.Touch(0, path[^1], TouchPhase.Ended);
        Hand.Wait(1, 0.05f);
    }
}
