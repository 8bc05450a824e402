namespace Engine;

/// <summary>What a routine yields to wait. Objects hold no progress and can be reused.</summary>
public abstract class Wait
{
    // Summed frames miss a round time by less than this.
    const double Rounding = 1e-5;

    public static Wait FrameEnd { get; } = new Moment(Phase.FrameEnd);

    public static Wait Seconds(float seconds) => new Span(seconds);
    public static Wait Until(Func<bool> condition) => new Condition(condition, true);
    public static Wait While(Func<bool> condition) => new Condition(condition, false);

    /// <summary>The step of the frame in which the routine can go on.</summary>
    internal virtual Phase Phase => Phase.Frame;

    /// <summary>When the wait began, for the routine to keep.</summary>
    internal virtual double Begin() => 0;

    internal virtual bool Over(double begun) => true;

    sealed class Moment(Phase phase) : Wait
    {
        internal override Phase Phase => phase;
    }

    sealed class Span(float seconds) : Wait
    {
        internal override double Begin() => Clock.Time;
        internal override bool Over(double begun) => Clock.Time - begun >= seconds - Rounding;
    }

    sealed class Condition(Func<bool> test, bool wanted) : Wait
    {
        internal override bool Over(double begun) => test() == wanted;
    }
}

enum Phase { Frame, FrameEnd }
