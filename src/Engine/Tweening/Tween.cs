namespace Engine;

/// <summary>A change over time: one mechanism for widgets and for values.</summary>
public abstract class Tween
{
    /// <summary>Seconds summed up as floats never quite meet the end.</summary>
    const double Hair = 1e-5;

    double place; // in passes, from 0 to Loops
    float wait;   // seconds of the delay that are left
    bool begun;

    /// <summary>Seconds of one pass. It may change while the tween runs.</summary>
    public float Duration { get; set; }

    public float Delay { get; set; }
    public Curve Curve { get; set; } = Curve.Linear;

    /// <summary>Passes to play; −1 is endless.</summary>
    public int Loops { get; set; } = 1;

    /// <summary>There and back, which counts as two passes.</summary>
    public bool PingPong { get; set; }

    /// <summary>Switched off at the end. Switching it on goes on from where it stands.</summary>
    public abstract bool Enabled { get; set; }

    public bool Forward { get; set; } = true;

    /// <summary>A node or component that the tween dies and stands still with, or any object to name it by.</summary>
    public object? Owner { get; set; }

    public Calls Done { get; } = new();

    /// <summary>Called once a pass.</summary>
    public Action? Cycle { get; set; }

    /// <summary>The place between start and end, 0 to 1. Written at the next step.</summary>
    public float Factor
    {
        get => (float)Fold(place);
        set
        {
            var pass = Math.Floor(Loops > 0 ? Math.Min(place, Loops - 1) : place);
            var way = Math.Clamp(value, 0, 1);
            place = pass + (Returns(pass) ? 1 - way : way);
        }
    }

    /// <summary>Seconds with all repeats.</summary>
    public float Length => Loops < 0 ? float.PositiveInfinity : Loops * Span;

    public bool Running => Enabled && !Orphaned;

    /// <summary>How often it came to an end: tells a group that its run is over, also when the next has begun.</summary>
    internal int Ends { get; private set; }

    /// <summary>Its place in the list of what runs, or −1.</summary>
    internal int Slot { get; set; } = -1;

    internal virtual bool Orphaned => Owner is Node { Alive: false } or Component { Alive: false };

    private protected virtual float Span => Math.Max(Duration, 0);

    bool Rests => Owner is Node { ActiveInTree: false } or Component { Node.ActiveInTree: false };
    bool AtEnd => Loops >= 0 && (Forward ? place >= Loops - Hair : place <= Hair);

    public void Play(bool forward = true)
    {
        Forward = forward;
        begun &= Enabled;
        Enabled = true;
    }

    /// <summary>Jumps to a time since the start, without delay, and plays on from there. At the end it finishes in
    /// this call. Passes that it skips raise no <see cref="Cycle"/>.</summary>
    public void Goto(float seconds)
    {
        if (Orphaned) return;
        Enabled = begun = true;
        wait = 0;
        place = Forward ? 0 : Math.Max(Loops, 0);
        Move(Math.Max(seconds, 0));
        Write();
        if (AtEnd) Finish();
    }

    /// <summary>Goes to where the present direction begins.</summary>
    public void ToStart()
    {
        begun = false;
        place = Forward ? 0 : Math.Max(Loops, 0);
        Write();
    }

    /// <summary>Ends it where it stands and forgets its callbacks.</summary>
    public void Kill()
    {
        Done.Clear();
        Cycle = null;
        End();
    }

    internal void Step(float seconds)
    {
        if (Orphaned)
        {
            Kill();
            return;
        }
        if (Rests || Waits(ref seconds)) return;
        var passes = Move(seconds);
        Write();
        for (; passes > 0 && Cycle is { } cycle; passes--) Guard.Run(cycle);
        if (Enabled && AtEnd) Finish();
    }

    /// <summary>Shows the beginning of what has just been started. It never finishes.</summary>
    internal void FirstSample()
    {
        var none = 0f;
        if (!Orphaned && !Rests && !Waits(ref none)) Write();
    }

    private protected abstract void Write(float factor);

    /// <summary>A value that cannot be written does not keep the tween from its end.</summary>
    void Write()
    {
        try { Write(Curve[Factor]); }
        catch (Exception e) { EngineLog.Exception(e); }
    }

    bool Waits(ref float seconds)
    {
        if (!begun) (begun, wait) = (true, Delay);
        if (wait > seconds)
        {
            wait -= seconds;
            return true;
        }
        seconds -= wait;
        wait = 0;
        return false;
    }

    /// <summary>Moves the place and returns the number of passes that ended.</summary>
    int Move(float seconds)
    {
        var from = place;
        var way = Span > 0 ? seconds / (double)Span : Math.Max(Loops, 1);
        place += Forward ? way : -way;
        if (Loops >= 0) place = AtEnd ? Forward ? Loops : 0 : place;
        var passes = Forward ? Math.Floor(place) - Math.Floor(from) : Math.Ceiling(from) - Math.Ceiling(place);
        if (Loops < 0)
            place -= 2 * Math.Floor(place / 2); // keeps small, and keeps there and back apart
        return (int)passes;
    }

    double Fold(double at)
    {
        var pass = Math.Floor(at);
        if (Loops > 0 && at >= Loops) pass = Loops - 1;
        return Returns(pass) ? 1 - (at - pass) : at - pass;
    }

    bool Returns(double pass) => PingPong && pass % 2 != 0;

    void Finish()
    {
        End();
        Done.Run();
    }

    void End()
    {
        Enabled = false;
        Ends++;
    }
}
