namespace Engine;

/// <summary>What a routine yields to wait. Objects hold no progress and can be reused.</summary>
public abstract class Wait
{
    // Summed frames miss a round time by less than this.
    const double Tolerance = 1e-5;

    public static Wait FrameEnd { get; } = new PhaseWait(FramePhase.FrameEnd);

    public static Wait Seconds(float seconds) => new SecondsWait(seconds);
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition, true);
    public static Wait While(Func<bool> condition) => new ConditionWait(condition, false);

    /// <summary>The step of the frame in which the routine can go on.</summary>
    internal virtual FramePhase Phase => FramePhase.Frame;

    /// <summary>When the wait began, for the routine to keep.</summary>
    internal virtual double GetStartTime() => 0;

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

enum FramePhase { Frame, FrameEnd }
