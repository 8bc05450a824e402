using System.Collections;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine.Tests;

public class RestartTests : EngineTest
{
    const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    [Fact]
    public void A_new_host_remembers_nothing_of_the_last_one()
    {
        var types = typeof(Host).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters).ToList();
        foreach (var eventInfo in types.SelectMany(type => type.GetEvents(Statics))) AddEmptyListener(eventInfo);
        var node = new Node("thing", Ui.Root);
        node.Add<Button>().StartRoutine(new object[9].GetEnumerator());
        node.Add<Sprite>();
        node.Add<Label>();
        node.ScaleTo(default, 60);
        node.Add<Camera>();
        node.Add<BoxCollider>();
        node.Add<MeshView>();
        node.Add<AnimPlayer>();
        node.Add<HitBox>().Size = new(100, 100);
        Player.Click(node);

        Restart();
        var remembered = from type in types
                         from field in type.GetFields(Statics)
                         where field.GetValue(null) is { } value
                             && (BelongsToScene(value) || value is Delegate && type.GetEvent(field.Name, Statics) != null)
                         select $"{type.Name}.{field.Name}";
        // This class listens to the new log, and the settings listen to failed writes. They subscribe again at each start.
        Assert.Equal(["EngineLog.LineWritten", "Files.WriteFailed", "Host.Starting"], remembered.Order());
    }

    /// <summary>Subscribes to a static event, whatever its parameters are.</summary>
    static void AddEmptyListener(EventInfo eventInfo)
    {
        var handler = eventInfo.EventHandlerType!;
        var parameters = handler.GetMethod("Invoke")!.GetParameters().Select(parameter => Expression.Parameter(parameter.ParameterType));
        eventInfo.GetAddMethod(nonPublic: true)!.Invoke(null, [Expression.Lambda(handler, Expression.Empty(), parameters).Compile()]);
    }

    /// <summary>True if the value is a part of the scene, or a collection that contains one.</summary>
    static bool BelongsToScene(object value) =>
        value is Node or Component or Tween or Routine
        || value is IEnumerable many && many.Cast<object?>().Any(item => item != null && BelongsToScene(item));
}
