using System.Numerics;

namespace Engine.Tests;

public class TestInputTests : EngineTest
{
    [Fact]
    public void A_script_clicks_drags_and_types()
    {
        var left = Box("left", -200);
        var right = Box("right", 300);
        left.Add<Button>().Clicks.Add(() => Events.Add("clicked"));
        Ui.Drag += (node, by) => moved += by;
        Player.Click(right);
        Player.Click(left);
        Assert.Equal(["clicked"], Events);

        Player.Drag(left, right);
        Assert.Equal(["clicked"], Events);
        Assert.Equal(500, moved.X, 0.01f);
        Assert.False(Engine.Input.Held);
    }

    Vector2 moved;

    static Node Box(string name, float x)
    {
        var node = new Node(name, Ui.Root) { LocalPosition = new(x, 0, 0) };
        node.Add<Sprite>().FitHitBox = true;
        node.Add<HitBox>().Size = new(100, 100);
        return node;
    }
}
