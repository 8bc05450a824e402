namespace Engine;

/// <summary>The conditions that decide whether a frame shows the last picture of the world again.</summary>
/// <param name="CameraMoved">True if the camera has moved since that picture was drawn.</param>
/// <param name="FlightBegins">True in the first frame of a camera flight, as the next one is drawn at a lower resolution.</param>
/// <param name="IsWorldCovered">True while a screen covers the world with a shade, or is about to.</param>
/// <param name="PicturesAreMissing">True while widgets wait for pictures.</param>
/// <param name="PicturesNeedTime">True if the last frame had no time to make any of these pictures.</param>
/// <param name="PanelIsLoading">True while a new panel waits for its pictures.</param>
readonly record struct ReuseConditions(
    bool CameraMoved, bool FlightBegins, bool IsWorldCovered, bool PicturesAreMissing, bool PicturesNeedTime, bool PanelIsLoading);

/// <summary>
/// Decides whether a frame shows the last picture of the world again. Slow machines then have time to make pictures for widgets. While the
/// camera moves, labels would drift away from their buildings, so that the picture is hardly ever reused.
/// </summary>
sealed class PictureReuse
{
    /// <summary>
    /// The most frames in a row that may show the last picture again while widgets wait for theirs. If there was no time to make any of
    /// these, there may be more.
    /// </summary>
    const int MaxFramesWhilePicturesAreMissing = 4;

    /// <summary>Frames in a row that have shown the last picture again.</summary>
    int reusedFrames;

    /// <summary>True if the next frame should show the last picture again. Call <see cref="CountFrame"/> afterwards.</summary>
    public bool ShouldReuse(in ReuseConditions conditions) => reusedFrames < GetMaxFrames(conditions)
        || conditions.PicturesNeedTime && (conditions.PanelIsLoading || !conditions.CameraMoved);

    /// <summary>Remembers whether a frame has shown the last picture again.</summary>
    public void CountFrame(bool isReused) => reusedFrames = isReused ? reusedFrames + 1 : 0;

    /// <summary>
    /// The most frames in a row that may show the last picture again, as long as there is time to make pictures for widgets.
    /// </summary>
    static int GetMaxFrames(in ReuseConditions conditions) =>
        conditions.CameraMoved ? conditions.PanelIsLoading || conditions.FlightBegins ? 1 : 0
        : conditions.IsWorldCovered ? int.MaxValue
        : conditions.PicturesAreMissing ? MaxFramesWhilePicturesAreMissing : 0;
}
