namespace Engine.Tests;

public class PictureReuseTests
{
    const int Frames = 20;

    /// <summary>Situations, and how many frames in a row then show the last picture again.</summary>
    public static TheoryData<string, object, int> Situations => new()
    {
        { "nothing else to do", new ReuseConditions(), 0 },
        { "widgets wait for pictures", new ReuseConditions { PicturesAreMissing = true }, 4 },
        { "these pictures get no time", new ReuseConditions { PicturesAreMissing = true, PicturesNeedTime = true }, Frames },
        { "a screen covers the world", new ReuseConditions { IsWorldCovered = true }, Frames },
        { "the camera moves", new ReuseConditions { CameraMoved = true, IsWorldCovered = true, PicturesAreMissing = true }, 0 },
        { "the camera begins a flight", new ReuseConditions { CameraMoved = true, FlightBegins = true }, 1 },
        { "the camera moves behind a new panel", new ReuseConditions { CameraMoved = true, PanelIsLoading = true }, 1 },
        { "the camera moves, pictures get no time", new ReuseConditions { CameraMoved = true, PicturesNeedTime = true }, 0 },
    };

    [Theory]
    [MemberData(nameof(Situations))]
    public void A_picture_is_shown_again_only_as_long_as_nobody_notices(string situation, object conditions, int expected)
    {
        var reuse = new PictureReuse();
        var (inARow, longest) = (0, 0);
        for (var frame = 0; frame < Frames; frame++)
        {
            var isReused = reuse.ShouldReuse((ReuseConditions)conditions);
            reuse.CountFrame(isReused);
            inARow = isReused ? inARow + 1 : 0;
            longest = Math.Max(longest, inARow);
        }
        Assert.True(expected == longest, $"When {situation}: {longest} frames in a row instead of {expected}.");
    }
}
