namespace Engine.Tests;

public sealed class CoverTests : EngineTest
{
    static readonly Picture wall = new("wall", 64, 64, _ => { }) { Opaque = true }, glass = new("glass", 64, 64, _ => { });

    public static TheoryData<string, Action<Sprite>, int, bool> Fronts => new()
    {
        { "a wall",                    _ => { },                          1, true },
        { "a wall that still fades in", front => front.Alpha = 0.9f,      0, true },
        { "a coloured glass",          front => front.Picture = glass,    0, true },
        { "a clear glass",             front => front.Color = Color.Clear, 0, false },
        { "a wall with a gap",         front => front.Width = 1270,       0, false },
        { "a leaning wall",            front => front.Node.LocalEuler = new(0, 0, 90), 0, false },
    };

    [Theory, MemberData(nameof(Fronts))]
    public void What_fills_the_window_hides_or_shades_the_rest(string what, Action<Sprite> change, int hidden, bool shades)
    {
        var behind = new Node("behind", Ui.Root).Add<Widget>();
        var front = new Node(what, Ui.Root).Add<Sprite>();
        (front.Picture, front.Width, front.Height, front.Depth) = (wall, 1280, 720, behind.Depth + 1);
        change(front);
        Step();
        Cover.Look();
        Cover.Look();
        Assert.Equal((hidden, shades), (Cover.Hidden, Cover.Shades));

        front.Alpha /= 2;
        Cover.Look();
        Assert.False(Cover.Shades, "The shade lifts");
    }
}
