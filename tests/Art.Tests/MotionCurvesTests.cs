namespace Art.Tests;

public class MotionCurvesTests
{
    /// <summary>Lights that flicker and hands that tap follow the clock, which counts on while the game is open.</summary>
    [Fact]
    public void A_wave_is_still_smooth_after_a_week()
    {
        const double FrameSeconds = 1 / 60.0;
        const double Week = 7 * 24 * 3600;
        for (var frame = 0; frame < 60; frame++)
            Assert.Equal(MotionCurves.Wave((float)(frame * FrameSeconds)), MotionCurves.Wave(Week + frame * FrameSeconds), 0.001f);
    }
}
