using Gallery;

namespace Client.Tests.Screens;

/// <summary>Every screen, in windows of several shapes, in English and in a long made-up language.</summary>
public abstract class FitTests : ClientTest
{
    /// <summary>Smaller letters nobody reads.</summary>
    const float Smallest = 12;

    protected override string Zoo => "1C";

    [Theory]
    [InlineData("en")]
    [InlineData("en-XA")]
    public void Everything_can_be_read_and_lies_in_the_window(string language)
    {
        Texts.Language = Texts.Languages[Texts.Codes.ToList().IndexOf(language)];
        var faults = new List<string>();
        foreach (var scene in Scene.Game)
        {
            Scene.Reset();
            scene.Open();
            Wait(1.2, frame: 0.1f);
            faults.AddRange(Ui.Root.AllDown<Label>().Where(label => label.Text.Trim() != "" && IsShown(label)).SelectMany(Faults).Select(fault => $"{scene.Name}: {fault}"));
        }
        Assert.Equal([], faults.Distinct());
    }

    static bool IsShown(Widget widget) => widget.Node.ActiveInTree && widget.Node.GetUp<Scroll>() == null && widget.Node.GetUp<ScalableTooltipObject>() == null;

    IEnumerable<string> Faults(Label label)
    {
        if (label.ShownSize < Smallest) yield return $"\"{label.Text}\" is written in size {label.ShownSize:0.0}";
        var (low, high) = (ToWindow(new(label.Local.X, label.Local.Y)), ToWindow(new(label.Local.Right, label.Local.Top)));
        if (low.X < -1 || low.Y < -1 || high.X > Window.Width + 1 || high.Y > Window.Height + 1) yield return $"\"{label.Text}\" reaches out of the window";

        Vector2 ToWindow(Vector2 place) => Ui.Camera.ToScreen(label.Node.ToWorld(new(place, 0))) is var seen ? new(seen.X, seen.Y) : default;
    }
}

public class UsualWindowTests : FitTests;

public class SquareWindowTests : FitTests
{
    protected override (int Width, int Height) Window => (1000, 1000);
}
