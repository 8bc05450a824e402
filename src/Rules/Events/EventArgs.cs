namespace com.bcv.sdk.events;

/// <summary>One named argument. It must be read with its exact type: an int cannot be read as a float.</summary>
public sealed class EventParam(string name, object? value)
{
    public string getName() => name;
    public T getAs<T>() => (T)value!;
}

/// <summary>The arguments of one event.</summary>
public sealed class EventArgs
{
    readonly Dictionary<string, EventParam> args = new(StringComparer.Ordinal);

    /// <summary>All arguments, for events whose argument names are ids of items or currencies.</summary>
    public IReadOnlyCollection<EventParam> All => args.Values;

    public EventArgs put(EventParam parameter)
    {
        args.Add(parameter.getName(), parameter);
        return this;
    }

    public EventParam get(string name) =>
        args.TryGetValue(name, out var parameter) ? parameter : throw new KeyNotFoundException($"Event doesn't contain parameter `{name}`");

    public string asString(string name) => get(name).getAs<string>();
    public int asInt(string name) => get(name).getAs<int>();
    public float asFloat(string name) => get(name).getAs<float>();
    public double asDouble(string name) => get(name).getAs<double>();
}
