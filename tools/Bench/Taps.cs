using System.Diagnostics;
using System.Reflection;
using com.bcv.qx.shared_session;
using com.bcv.sdk.helpers;
using Fixtures;

namespace Bench;

/// <summary>Measures how long a tap takes that gives the zoo a command: creating the handler, the decision and its effects.</summary>
sealed class Taps : Measurement
{
    /// <summary>How often to try new random input for a command that refuses.</summary>
    const int Attempts = 300;
    const int Rounds = 25;

    public override IEnumerable<MeasuredValue> Measure()
    {
        SessionTools.setTimestampBase(Fixtures.GrownZoo.Now);
        var random = new Random(7);
        var commands =
            Commands.Handlers.SelectMany(Commands.FindCommands).Where(c => c.ReturnType == typeof(SessionHandlerResult)).ToList();
        var (slowest, time) = commands.Select(c => (c, MeasureCommand(c, FindAcceptedInput(c, random)))).MaxBy(c => c.Item2);
        return [new($"{slowest.DeclaringType!.Name}.{slowest.Name}, slowest of {commands.Count}", time, "ms", 1)];
    }

    /// <summary>
    /// Finds random input that the command accepts, as a refusal takes less time. If all attempts fail, it returns the last one.
    /// </summary>
    static object?[] FindAcceptedInput(MethodInfo command, Random random)
    {
        var save = Fixtures.GrownZoo.Save();
        var inputs = new Inputs(save, random);
        var input = inputs.CreateInputs(command);
        for (var i = 0; i < Attempts && !((SessionHandlerResult)Commands.Call(command, save, input)!).getState(); i++)
            input = inputs.CreateInputs(command);
        return input;
    }

    /// <summary>The median time of a command with this input, in milliseconds. Each round begins with a new copy of the save.</summary>
    static double MeasureCommand(MethodInfo command, object?[] input)
    {
        List<double> times = [];
        for (var i = 0; i < Rounds; i++)
        {
            var save = Fixtures.GrownZoo.Save();
            var start = Stopwatch.GetTimestamp();
            Commands.Call(command, save, input);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return Median(times);
    }
}
