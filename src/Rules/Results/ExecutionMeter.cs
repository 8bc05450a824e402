namespace com.bcv.sdk.helpers;

/// <summary>Measures how long something takes.</summary>
public class ExecutionMeter
{
    string prefix = "", name = "";
    long startTime, endTime;

    public ExecutionMeter(string prefix, string name) => start(prefix, name);

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public static ExecutionMeter create(string prefix, string name) => new(prefix, name);

    public void start() => (startTime, endTime) = (Now, 0);

    public void start(string prefix)
    {
        this.prefix = prefix;
        start();
    }

    public void start(object work) => start(work.ToString() ?? "");

    public void start(string prefix, string name)
    {
        this.name = name;
        start(prefix);
    }

    public void complete() => endTime = Now;
    public bool isCompleted() => endTime != 0;

    public void completeSay()
    {
        complete();
        Console.WriteLine(this);
    }

    public override string ToString() => isCompleted() ? $"{prefix}{name} was executed on {endTime - startTime}ms." : "";
}
