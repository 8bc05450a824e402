namespace Engine;

/// <summary>Values between two others. A fraction below 0 or above 1 goes on in the same direction, as some easings need it.</summary>
static class Blend<T>
{
    /// <summary>Blends two values by a fraction. The first use of a type that tweens cannot change throws an exception.</summary>
    static readonly Func<T, T, float, T> mix = (Func<T, T, float, T>)Blends.FindMixer(typeof(T));

    /// <summary>The value at a fraction of the way, where 0 is <paramref name="from"/> and 1 is exactly <paramref name="to"/>.</summary>
    public static T Between(T from, T to, float fraction) => fraction == 1 ? to : mix(from, to, fraction);
}

/// <summary>Functions that blend two values, for each type that a tween can change.</summary>
static class Blends
{
    /// <summary>
    /// One function for each type. A fraction of 0 gives the first value, 1 the second; others lie beyond or between them.
    /// </summary>
    static readonly Delegate[] mixers =
    [
        (float a, float b, float t) => a + (b - a) * t,
        (int a, int b, float t) => (int)MathF.Round(a + (b - a) * t),
        (Vector2 a, Vector2 b, float t) => a + (b - a) * t,
        (Vector3 a, Vector3 b, float t) => a + (b - a) * t,
        (Color a, Color b, float t) => Color.Lerp(a, b, t),
        (Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, t),
    ];

    /// <summary>The function that blends two values of a type. Other types throw an exception.</summary>
    public static Delegate FindMixer(Type type) => mixers.FirstOrDefault(mix => mix.Method.ReturnType == type)
        ?? throw new NotSupportedException($"A tween cannot blend {type.Name}.");
}
