using System.Reflection;
using com.bcv.qx.shared_session;

namespace Fixtures;

/// <summary>Finds all commands of the rules, so that tests can call them with valid and invalid input.</summary>
public static class Commands
{
    /// <summary>Each rule is created with the game data, a save and the player's id.</summary>
    static readonly Type[] constructorParameters = [typeof(AllGameData), typeof(AllPlayerState), typeof(string)];

    /// <summary>All classes of the rules that can be created for a save.</summary>
    public static Type[] Handlers { get; } =
        [.. typeof(SessionHandler).Assembly.GetExportedTypes()
            .Where(t => t.IsSubclassOf(typeof(SessionHandler)) && !t.IsAbstract && t.GetConstructor(constructorParameters) != null)];

    /// <summary>The public methods of a rule, without inherited ones.</summary>
    public static IEnumerable<MethodInfo> FindCommands(Type handler) =>
        handler.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Where(m => !m.IsSpecialName);

    /// <summary>Creates the command's rule for this save and the large test zoo's game data, and calls the command.</summary>
    public static object? Call(MethodInfo command, AllPlayerState save, object?[] input) =>
        command.Invoke(Activator.CreateInstance(command.DeclaringType!, GrownZoo.Data, save, null), BindingFlags.DoNotWrapExceptions,
            null, input, null);
}

/// <summary>Random input for commands: ids and numbers that exist in a save, mixed with others that do not.</summary>
public sealed class Inputs(AllPlayerState save, Random random)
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

    /// <summary>A random value for each parameter of the command.</summary>
    public object?[] CreateInputs(MethodInfo command) => [.. command.GetParameters().Select(p => CreateInput(p.ParameterType))];

    /// <summary>A random value of this type. Null for types that commands do not have.</summary>
    object? CreateInput(Type type) => type switch
    {
        _ when type == typeof(string) => Pick(texts),
        _ when type == typeof(int) => random.Next(2) == 0 ? random.Next(-2, 12) : Pick(numbers),
        _ when type == typeof(long) => Pick([-1L, 0, GrownZoo.Now, GrownZoo.Now + 1000]),
        _ when type == typeof(byte) => (byte)random.Next(256),
        _ when type == typeof(bool) => random.Next(2) == 0,
        _ when type == typeof(float) => Pick([-1f, 0, 0.5f, 2]),
        _ when type == typeof(double) => Pick([-1d, 0, 0.5, 2]),
        _ when type.IsGenericType && typeof(System.Collections.IEnumerable).IsAssignableFrom(type) =>
            CreateList(type.GenericTypeArguments[0]),
        _ when typeof(IRecord).IsAssignableFrom(type) && !type.IsAbstract => Activator.CreateInstance(type),
        _ => null,
    };

    /// <summary>A list with up to two random entries.</summary>
    object CreateList(Type element)
    {
        var list = (System.Collections.IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(element))!;
        for (var i = random.Next(3); i > 0; i--)
            list.Add(CreateInput(element));
        return list;
    }

    T Pick<T>(T[] values) => values[random.Next(values.Length)];
}
