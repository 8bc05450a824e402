using System.Numerics;

namespace Engine.Tests;

public class TestInputTests : EngineTest
{
    [Fact]
    public void A_script_clicks_drags_and_types()
    {
        var (left, right, moved) = (Box("left", -200), Box("right", 300), Vector2.Zero);
        left.Add<Button>().Clicks.Add(() => Events.Add("clicked"));
        Ui.Drag += (_, step) => moved += step;
        Player.Click(right);
        Player.Click(left);
        Player.Drag(left, right);
        Assert.Equal(["clicked"], Events);
        Assert.Equal(500, moved.X, 0.01f);

        var field = right.Add<TextField>();
        field.Label = new Node("text", right).Add<Label>();
        Player.Type("lost");
        Player.Click(right);
        Player.Type("Лев");
        Assert.Equal("Лев", field.Value);
        Player.Press(Key.Control, Key.A);
        Player.Press(Key.Delete);
        Assert.Equal("", field.Value);
    }

    [Fact]
    public void The_window_loses_the_focus_and_changes_its_size()
    {
        App.Focused += on => Events.Add(on ? "back" : "gone");
        Player.Touch(0, default, TouchPhase.Began);
        Step();
        Player.Focus(false);
        Assert.False(Input.Held);
        Player.Focus(true);
        Assert.Equal(["gone", "back"], Events);
        Player.Resize(1440, 720);
        Assert.Equal(1, Ui.PixelSize);
        Player.Resize(640, 720);
        Assert.Equal(2, Ui.PixelSize);
    }

    static Node Box(string name, float x)
    {
        var node = new Node(name, Ui.Root) { LocalPosition = new(x, 0, 0) };
        node.Add<HitBox>().Size = new(100, 100);
        return node;
    }
}
