namespace Engine.Tests;

/// <summary>What the window tells within one frame, and the touches that the game sees in this one and the next ones.</summary>
public class TouchTests : EngineTest
{
    public static TheoryData<string, Action, string> Windows => new()
    {
        { "click", () => { Left(true); Left(false); }, "0 Began 10 | 0 Ended 10 | " },
        { "double click", () => { Left(true); Left(false); Left(true); Left(false); },
            "0 Began 10 | 0 Ended 10 | 0 Began 10 | 0 Ended 10" },
        { "press and move", () => { Left(true); RawInput.QueueCursorMove(new(15, 0)); RawInput.QueueCursorMove(new(20, 0)); },
            "0 Began 10 | 0 Moved 20 | 0 Stationary 20" },
        { "press, then another window", () => { Left(true); RawInput.QueueRelease(); }, "0 Began 10 | 0 Ended 10 | " },
        { "release of what was never pressed", () => Left(false), " | " },
        { "right button", () => { Right(true); RawInput.QueueCursorMove(new(15, 0)); },
            "1 Began -30, 2 Began 50 | 1 Moved -25, 2 Moved 55 | 1 Stationary -25, 2 Stationary 55" },
        { "right button with control", () => { RawInput.QueueKey(Key.Control, true); Right(true); RawInput.QueueCursorMove(new(15, 0)); },
            "1 Began -30, 2 Began 50 | 1 Moved -35, 2 Moved 55 | 1 Stationary -35, 2 Stationary 55" },
        { "both buttons", () => { Left(true); Right(true); Right(false); },
            "0 Began 10, 1 Began -30, 2 Began 50 | 0 Stationary 10, 1 Ended -30, 2 Ended 50 | 0 Stationary 10" },
    };

    [Theory, MemberData(nameof(Windows))]
    public void Touches_have_one_phase_a_frame(string _, Action tell, string touches)
    {
        RawInput.QueueCursorMove(new(10, 0));
        Step();
        tell();
        var frames = touches.Split(" | ").Select(_ => Frame());
        Assert.Equal(touches, string.Join(" | ", frames));
    }

    [Fact]
    public void The_world_gets_wheel_and_right_button_only_beside_all_widgets()
    {
        var widget = new Node("widget", Ui.Root);
        widget.Add<HitBox>().Size = new(100, 100);
        RawInput.QueueWheel(1);
        Step();
        Assert.Equal(1, Input.WheelNotches);
        Player.SetRightButton(new(10, 10), down: true);
        Assert.Equal(2, Input.Touches.Count);
        Player.SetRightButton(new(10, 10), down: false);
        Player.TurnWheel(new(640, 360), 1);
        Assert.Equal(0, Input.WheelNotches);
        Player.SetRightButton(new(640, 360), down: true);
        Assert.Empty(Input.Touches);
    }

    string Frame()
    {
        Step();
        return string.Join(", ", Input.Touches.Select(t => $"{t.Id} {t.Phase} {t.Position.X}"));
    }

    static void Left(bool down) => RawInput.QueueButton(0, down, Input.CursorPosition);
    static void Right(bool down) => RawInput.QueueButton(1, down, Input.CursorPosition);
}
