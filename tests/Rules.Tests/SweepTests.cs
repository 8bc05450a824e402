using System.Reflection;
using com.bcv.qx.shared_session.analytics;
using Fixtures;
using Model;

namespace Rules.Tests;

/// <summary>Calls every command of the game with good and bad input on a grown zoo.</summary>
public sealed class SweepTests : IDisposable
{
    const int CallsEach = 60;

    /// <summary>These may keep what they did before a refusal.</summary>
    static readonly HashSet<string> Keeps = ["Tutorial.finish"];

    static readonly Type[] Made = [typeof(AllGameData), typeof(AllPlayerState), typeof(string)];

    static readonly Type[] Handlers =
        [.. typeof(SessionHandler).Assembly.GetExportedTypes().Where(t => t.IsSubclassOf(typeof(SessionHandler)) && !t.IsAbstract && t.GetConstructor(Made) != null)];

    /// <summary>Reads every report that the commands make.</summary>
    readonly IntegratedAnalytic analytics = new(GrownZoo.Data);

    public SweepTests() => analytics.subscribe();

    public void Dispose() => analytics.unsubscribe();

    public static TheoryData<Type> All => [.. Handlers];

    [Theory, MemberData(nameof(All))]
    public void No_command_throws_and_no_refusal_leaves_a_trace(Type handler)
    {
        SessionTools.setTimestampBase(GrownZoo.Now);
        var draw = new Random(7);
        foreach (var command in handler.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Where(m => !m.IsSpecialName))
        {
            var save = GrownZoo.Save();
            var values = new Values(save, draw);
            var before = JsonUtils.SerializeJson(save);
            var accepted = command.ReturnType != typeof(SessionHandlerResult) || Keeps.Contains($"{handler.Name}.{command.Name}");
            for (var i = 0; i < CallsEach; i++)
            {
                object?[] input = [.. command.GetParameters().Select(p => values.Of(p.ParameterType))];
                var result = Call(Activator.CreateInstance(handler, GrownZoo.Data, save, null)!, command, input) as SessionHandlerResult;
                accepted |= result?.getState() == true;
                Assert.DoesNotContain("not implemented", result?.getErrorMessage() ?? "", StringComparison.OrdinalIgnoreCase);
            }
            if (!accepted)
                Assert.True(before == JsonUtils.SerializeJson(save), $"{handler.Name}.{command.Name} changed the save although it refused");
        }
    }

    static object? Call(object handler, MethodInfo command, object?[] input)
    {
        try
        {
            return command.Invoke(handler, input);
        }
        catch (TargetInvocationException thrown)
        {
            Assert.Fail($"{handler.GetType().Name}.{command.Name}({string.Join(", ", input)}) threw {thrown.InnerException}");
            return null;
        }
    }

    /// <summary>Ids and numbers that mean something in this save, mixed with others that mean nothing.</summary>
    sealed class Values(AllPlayerState save, Random draw)
    {
        readonly string[] texts =
        [
            "", "nothing", "local", "visitor", "All",
            .. GrownZoo.Data.getBuildings().Select(b => b.getId()), .. GrownZoo.Data.getItems().Select(i => i.getId()),
            .. GrownZoo.Data.getAnimals().Select(a => a.getId()), .. GrownZoo.Data.getMainQuests().Select(q => q.getId()),
            .. GrownZoo.Data.getZooMerge().getMergeProducers().Select(p => p.getId()),
        ];

        readonly int[] numbers =
        [
            int.MinValue, -1, 0, 1, 2, 3, 49, 50, int.MaxValue,
            .. save.getPublicState().getBuildings().Select(b => b.getId()), .. save.getPublicState().getZooAnimals().Select(a => a.getId()),
        ];

        public object? Of(Type type) => type switch
        {
            _ when type == typeof(string) => One(texts),
            _ when type == typeof(int) => draw.Next(2) == 0 ? draw.Next(-2, 12) : One(numbers),
            _ when type == typeof(long) => One([-1L, 0, GrownZoo.Now, GrownZoo.Now + 1000]),
            _ when type == typeof(byte) => (byte)draw.Next(256),
            _ when type == typeof(bool) => draw.Next(2) == 0,
            _ when type == typeof(float) => One([-1f, 0, 0.5f, 2]),
            _ when type == typeof(double) => One([-1d, 0, 0.5, 2]),
            _ when type.IsGenericType && typeof(System.Collections.IEnumerable).IsAssignableFrom(type) => List(type.GenericTypeArguments[0]),
            _ when typeof(IRecord).IsAssignableFrom(type) && !type.IsAbstract => Activator.CreateInstance(type),
            _ => null,
        };

        object List(Type element)
        {
            var list = (System.Collections.IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
            for (var i = draw.Next(3); i > 0; i--)
                list.Add(Of(element));
            return list;
        }

        T One<T>(T[] values) => values[draw.Next(values.Length)];
    }
}
