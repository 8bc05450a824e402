using Gallery;

namespace Client.Tests.Screens;

/// <summary>Rows that scroll sideways.</summary>
public class RowTests : ClientTest
{
    protected override string StartingZoo => "level22";

    /// <summary>The player does not aim at an entry, so the space between them works as well.</summary>
    [Theory]
    [InlineData("barn-shelves")]
    [InlineData("friends")]
    [InlineData("tasks")]
    [InlineData("tasks-done")]
    [InlineData("build-decorations")]
    public void A_row_scrolls_wherever_it_is_dragged(string scene)
    {
        const int Distance = 40;
        Scene.Reset();
        Array.Find(Scene.All, candidate => candidate.Name == scene)!.Open();
        Wait(1.2, frame: 0.1f);
        var scroll = FabricUIController.TopScreen!.Node.GetInChildren<ScrollView>()!;
        var middle = Finger.Middle(scroll.Node);
        // Half of the width is enough. There are buttons at the edges.
        for (var x = Window.Width / 4; x < Window.Width * 3 / 4; x += 10)
        {
            var (position, startX) = (new Vector2(x, middle.Y - Distance), scroll.Node.LocalPosition.X);
            Player.Touch(0, position, TouchPhase.Began);
            Host.Step();
            Player.Touch(0, position - new Vector2(Distance, 0), TouchPhase.Moved);
            Host.Step();
            Assert.True(MathF.Abs(scroll.Node.LocalPosition.X - startX + Distance) < 1, $"at {position}");
            Player.Touch(0, position, TouchPhase.Moved);
            Host.Step();
            Player.Touch(0, position, TouchPhase.Ended);
            Wait(0.3, frame: 0.1f);
            scroll.NormalizedPosition = default;
        }
    }
}
