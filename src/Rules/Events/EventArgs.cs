namespace com.bcv.sdk.events;

/// <summary>One named argument. It must be read with its exact type: an int cannot be read as a float.</summary>
public sealed class EventParam(string name, object? value)
{
    public string getName() => name;
    /// <summary>The argument's value. Throws if it does not have exactly this type.</summary>
    public T getAs<T>() => (T)value!;
}

/// <summary>The arguments of one event.</summary>
public sealed class EventArgs
{
    /// <summary>The arguments by name.</summary>
    readonly Dictionary<string, EventParam> args = new(StringComparer.Ordinal);

    /// <summary>All arguments, for events whose argument names are ids of items or currencies.</summary>
    public IReadOnlyCollection<EventParam> All => args.Values;

    /// <summary>Adds an argument. A second one with the same name causes an exception.</summary>
    /// <returns>The same object.</returns>
    public EventArgs put(EventParam parameter)
    {
        args.Add(parameter.getName(), parameter);
        return this;
    }

    /// <summary>The argument with this name. Throws if there is none.</summary>
    public EventParam get(string name) =>
        args.TryGetValue(name, out var parameter) ? parameter : throw new KeyNotFoundException($"Event doesn't contain parameter `{name}`");

    /// <summary>A text argument. Throws if there is none of this name and type.</summary>
    public string asString(string name) => get(name).getAs<string>();
    /// <summary>An int argument. Throws if there is none of this name and type.</summary>
    public int asInt(string name) => get(name).getAs<int>();
    /// <summary>A float argument. Throws if there is none of this name and type: an int or a double is not converted.</summary>
    public float asFloat(string name) => get(name).getAs<float>();
    /// <summary>A double argument. Throws if there is none of this name and type: an int or a float is not converted.</summary>
    public double asDouble(string name) => get(name).getAs<double>();
}
