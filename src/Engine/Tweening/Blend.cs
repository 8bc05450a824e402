namespace Engine;

/// <summary>Mixes two values of a type. Past 0 and 1 it goes on in line, for curves that swing over.</summary>
static class Blend<T>
{
    static readonly Func<T, T, float, T> mix = (Func<T, T, float, T>)Blends.Of(typeof(T));

    public static T Of(T from, T to, float factor) => factor == 1 ? to : mix(from, to, factor);
}

static class Blends
{
    static readonly Delegate[] all =
    [
        (float a, float b, float t) => a + (b - a) * t,
        (int a, int b, float t) => (int)MathF.Round(a + (b - a) * t),
        (Vector2 a, Vector2 b, float t) => a + (b - a) * t,
        (Vector3 a, Vector3 b, float t) => a + (b - a) * t,
        (Color a, Color b, float t) => Color.Lerp(a, b, t),
        (Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, t),
    ];

    public static Delegate Of(Type type) => all.FirstOrDefault(mix => mix.Method.ReturnType == type)
        ?? throw new NotSupportedException($"A tween cannot blend {type.Name}.");
}
