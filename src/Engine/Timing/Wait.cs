namespace Engine;

/// <summary>A routine yields one of these to wait. The objects hold no progress, so that several routines can share one.</summary>
public abstract class Wait
{
    // The sum of the frames may miss a round number of seconds by less than this.
    const double Tolerance = 1e-5;

    /// <summary>Waits until the present frame has been drawn.</summary>
    public static Wait FrameEnd { get; } = new PhaseWait(FramePhase.FrameEnd);

    /// <summary>Waits for some seconds. Pauses of the game do not count.</summary>
    public static Wait Seconds(float seconds) => new SecondsWait(seconds);

    /// <summary>Waits until the condition is true. It is tested once a frame, from the next frame on.</summary>
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition, true);

    /// <summary>Waits until the condition is false. It is tested once a frame, from the next frame on.</summary>
    public static Wait While(Func<bool> condition) => new ConditionWait(condition, false);

    /// <summary>The phase of the frame in which the wait can end.</summary>
    internal virtual FramePhase Phase => FramePhase.Frame;

    /// <summary>The time from which the wait counts. The routine keeps it, and hands it to <see cref="IsOver"/>.</summary>
    internal virtual double GetStartTime() => 0;

    /// <summary>True if the routine can go on. Asked once a frame.</summary>
    /// <param name="startTime">The result of <see cref="GetStartTime"/>.</param>
    internal virtual bool IsOver(double startTime) => true;

    sealed class PhaseWait(FramePhase phase) : Wait
    {
        internal override FramePhase Phase => phase;
    }

    sealed class SecondsWait(float seconds) : Wait
    {
        internal override double GetStartTime() => Clock.Time;
        internal override bool IsOver(double startTime) => Clock.Time - startTime >= seconds - Tolerance;
    }

    sealed class ConditionWait(Func<bool> condition, bool expectedResult) : Wait
    {
        internal override bool IsOver(double startTime) => condition() == expectedResult;
    }
}

/// <summary>When a routine can go on: after the updates of a frame, or at its end, after drawing.</summary>
enum FramePhase { Frame, FrameEnd }
