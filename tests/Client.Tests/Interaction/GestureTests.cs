namespace Client.Tests.Interaction;

/// <summary>What fingers do, and what the game makes of it.</summary>
public class GestureTests : ClientTest
{
    sealed class Witness : AbstractState
    {
        public List<string> Seen { get; } = [];

        public override void OnTap() => Seen.Add("tap");
        public override void OnTouchDown() => Seen.Add("down");
        public override void OnTouchUp() => Seen.Add("up");
        public override void OnMultiTouch() => Seen.Add("many");
        public override void OnDrag() => Add("drag");
        public override void OnPinch(float notches) => Add(notches > 0 ? "in" : "out");

        void Add(string what)
        {
            if (Seen[^1] != what) Seen.Add(what);
        }
    }

    /// <summary>Each letter is a frame of a tenth of a second: a finger that rests, moves far, lifts, or does both at once (U); a second one that comes, spreads or lifts.</summary>
    [Theory]
    [InlineData("d.u", "down tap up")]
    [InlineData("d......u", "down up")]
    [InlineData("dmmu", "down drag up")]
    [InlineData("dU", "down drag up")]
    [InlineData("d.......mmu", "down drag up")]
    [InlineData("d.2ssXu", "down many in up")]
    public void Fingers_become_gestures(string frames, string gestures)
    {
        var witness = new Witness();
        FabricUIController.UnloadUI(GameScenes.Daily_Bonus);
        StatesController.I.SetState(witness);
        var (first, second) = (new Vector2(640, 300), new Vector2(700, 300));
        var two = false;
        foreach (var frame in frames)
        {
            if (frame is 'm' or 'U') first += new Vector2(40, 0);
            if (frame == 's') second += new Vector2(40, 0);
            two |= frame == '2';
            Player.Touch(0, first, frame switch { 'd' => TouchPhase.Began, 'u' or 'U' => TouchPhase.Ended, 'm' => TouchPhase.Moved, _ => TouchPhase.Stationary });
            if (two) Player.Touch(1, second, frame switch { '2' => TouchPhase.Began, 'X' => TouchPhase.Ended, 's' => TouchPhase.Moved, _ => TouchPhase.Stationary });
            if (frame == 'X') two = false;
            Host.Step(0.1f);
        }
        Assert.Equal(gestures, string.Join(' ', witness.Seen));
    }
}
