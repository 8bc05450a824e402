namespace com.bcv.sdk.helpers;

/// <summary>Measures how long something takes.</summary>
public class ExecutionMeter
{
    /// <summary>The text with which the result begins.</summary>
    string prefix = "";
    /// <summary>The name of the measured work, which follows the prefix.</summary>
    string name = "";
    /// <summary>Unix milliseconds.</summary>
    long startTime;
    /// <summary>Unix milliseconds; 0 during a measurement.</summary>
    long endTime;

    /// <summary>Creates a meter and starts it at once.</summary>
    public ExecutionMeter(string prefix, string name) => start(prefix, name);

    /// <summary>The computer's clock, in Unix milliseconds.</summary>
    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>Creates a meter and starts it at once.</summary>
    public static ExecutionMeter create(string prefix, string name) => new(prefix, name);

    /// <summary>Starts a new measurement with the same prefix and name.</summary>
    public void start() => (startTime, endTime) = (Now, 0);

    /// <summary>Starts a new measurement with another prefix and the same name.</summary>
    public void start(string prefix)
    {
        this.prefix = prefix;
        start();
    }

    /// <summary>Starts a new measurement whose prefix is the text of this object.</summary>
    public void start(object work) => start(work.ToString() ?? "");

    /// <summary>Starts a new measurement with another prefix and name.</summary>
    public void start(string prefix, string name)
    {
        this.name = name;
        start(prefix);
    }

    /// <summary>Ends the measurement.</summary>
    public void complete() => endTime = Now;
    /// <summary>Whether the measurement has ended.</summary>
    public bool isCompleted() => endTime != 0;

    /// <summary>Ends the measurement and writes the result to the console.</summary>
    public void completeSay()
    {
        complete();
        Console.WriteLine(this);
    }

    /// <summary>A sentence with the measured milliseconds; empty during a measurement.</summary>
    public override string ToString() => isCompleted() ? $"{prefix}{name} was executed on {endTime - startTime}ms." : "";
}
