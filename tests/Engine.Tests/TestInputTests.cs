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
    }

    static Node Box(string name, float x)
    {
        var node = new Node(name, Ui.Root) { LocalPosition = new(x, 0, 0) };
        node.Add<HitBox>().Size = new(100, 100);
        return node;
    }
}
