using Client.Widgets;
using Client.World;

namespace Client.Screens;

/// <summary>
/// The windsock, the stones and the branches behind a landing pad. They slide up from behind the pad while its helicopter lands, and down
/// again while it leaves. The clock alone decides where they are.
/// </summary>
static class PadScenery
{
    /// <summary>How far the stones and the branches slide. The pad then hides all of them.</summary>
    const float SlideDistance = 66;

    /// <summary>How far the windsock slides, which is higher.</summary>
    const float WindsockSlideDistance = 106;

    /// <summary>Where the windsock is attached to its pole, relative to the pad's node.</summary>
    static readonly Vector2 windsockPosition = new(-145, 142);

    /// <summary>Adds the scenery, which moves by itself. The pad has to be added after it, to hide what has slid down.</summary>
    /// <param name="startTime">When the last box was filled, in Unix milliseconds.</param>
    /// <param name="endTime">When the helicopter begins to land, in Unix milliseconds.</param>
    public static void AddTo(LandingPad pad, long startTime, long endTime)
    {
        var garden = new Node("garden", pad.Ground);
        AddBranches(garden, -104, pad.Line * 0.3f);
        AddBranches(garden, 112, pad.Line * 0.3f + 0.4f);
        garden.Picture(Outdoors.Stones, -100, 73, 60, 42);
        garden.Picture(Outdoors.Stones, 84, 78, 76, 53);
        var pole = pad.Ground.Picture(Outdoors.Pole, windsockPosition.X,
            windsockPosition.Y + (Outdoors.Windsock.Height - Outdoors.Pole.Height) / 2);
        pole.Kind = SpriteKind.FillVertical;
        var windsock = new Node("windsock", pad.Ground);
        windsock.Picture(Outdoors.Windsock, Outdoors.Windsock.Width / 2, 0);
        garden.RunEveryFrame(() =>
        {
            var hiddenPart = RescueFlight.GetPose(AppModel.GetTimestamp(), startTime, endTime).Altitude;
            garden.LocalPosition = new(0, -SlideDistance * hiddenPart, 0);
            windsock.LocalPosition = new(windsockPosition.X, windsockPosition.Y - WindsockSlideDistance * hiddenPart, 0);
            windsock.LocalEuler = new(0, 0, 4 * MotionCurves.Wave(Clock.Time / 5) - 4);
            // The foot of the pole stays behind the pad.
            pole.FillAmount = 1 - WindsockSlideDistance * hiddenPart / Outdoors.Pole.Height;
        });
    }

    /// <summary>Adds branches that swing in the wind, with a pause after each movement.</summary>
    /// <param name="phase">From 0 to 1. Different values keep branches from moving together.</param>
    static void AddBranches(Node garden, float x, float phase)
    {
        const float SwingSeconds = 16;
        var root = new Node("root", garden) { LocalPosition = new(x, 52, 0) };
        root.Picture(Outdoors.Branches, 0, Outdoors.Branches.Height / 2);
        root.RunEveryFrame(() =>
        {
            var swing = MotionCurves.Wave(Clock.Time / SwingSeconds + phase);
            root.LocalEuler = new(0, 0, 7 - 12 * MotionCurves.SmoothStep(0.5f + 2 * swing));
        });
    }
}
