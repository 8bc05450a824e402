using System.Diagnostics;
using System.Reflection;
using com.bcv.qx.shared_session;
using com.bcv.sdk.helpers;
using Fixtures;

namespace Bench;

/// <summary>What a tap costs that gives the zoo a command: the making of the handler, the decision and its effects.</summary>
sealed class Taps : Measurement
{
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

    /// <summary>Input that the command accepts, where chance finds some: refusals are quick.</summary>
    static object?[] FindAcceptedInput(MethodInfo command, Random random)
    {
        var save = Fixtures.GrownZoo.Save();
        var inputs = new Inputs(save, random);
        var input = inputs.CreateInputs(command);
        for (var i = 0; i < Attempts && !((SessionHandlerResult)Commands.Call(command, save, input)!).getState(); i++)
            input = inputs.CreateInputs(command);
        return input;
    }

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
