using System.Reflection;
using Fixtures;
using Records;

namespace Rules.Tests;

/// <summary>Calls every command of the rules with random valid and invalid input.</summary>
public class AllCommandsTests
{
    const int CallsPerCommand = 60;

    /// <summary>Commands that may change the save although they refuse.</summary>
    static readonly HashSet<string> changeBeforeRefusing = ["Tutorial.finish"];

    public static TheoryData<Type> All => [.. Commands.Handlers];

    [Theory, MemberData(nameof(All))]
    public void Commands_never_throw_and_refused_ones_change_nothing(Type handler)
    {
        SessionTools.setTimestampBase(GrownZoo.Now);
        var random = new Random(7);
        foreach (var command in Commands.FindCommands(handler))
        {
            var name = $"{handler.Name}.{command.Name}";
            var save = GrownZoo.Save();
            var inputs = new Inputs(save, random);
            var before = JsonUtils.SerializeJson(save);
            var accepted = command.ReturnType != typeof(SessionHandlerResult) || changeBeforeRefusing.Contains(name);
            for (var i = 0; i < CallsPerCommand; i++)
            {
                var result = Call(name, command, save, inputs.CreateInputs(command)) as SessionHandlerResult;
                accepted |= result?.getState() == true;
                Assert.DoesNotContain("not implemented", result?.getErrorMessage() ?? "", StringComparison.OrdinalIgnoreCase);
            }
            if (!accepted)
                Assert.True(before == JsonUtils.SerializeJson(save), $"{name} changed the save although it refused");
        }
    }

    /// <summary>Calls a command and returns its result. If it throws, the test fails and names the input.</summary>
    static object? Call(string name, MethodInfo command, AllPlayerState save, object?[] input)
    {
        try
        {
            return Commands.Call(command, save, input);
        }
        catch (Exception thrown)
        {
            Assert.Fail($"{name}({string.Join(", ", input)}) threw {thrown}");
            return null;
        }
    }
}
