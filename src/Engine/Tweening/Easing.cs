namespace Engine;

/// <summary>The course of a movement: for each fraction of its time, the fraction of the way. Both usually go from 0 to 1.</summary>
public sealed class Easing
{
    /// <summary>The fraction of the way for each fraction of the time.</summary>
    readonly Func<float, float> curve;

    Easing(Func<float, float> curve) => this.curve = curve;

    /// <summary>
    /// A smooth curve through the given points, which must be in the order of time. It never goes beyond the value of a point.
    /// </summary>
    public Easing(params (float Time, float Value)[] keys)
    {
        var slopes = GetSlopes(keys);
        curve = time => Evaluate(keys, slopes, time);
    }

    /// <summary>Always at the same speed.</summary>
    public static Easing Linear { get; } = new(time => time);

    /// <summary>Fast at first, then slower.</summary>
    public static Easing OutQuad { get; } = new(time => time * (2 - time));

    /// <summary>Slow at first, then faster.</summary>
    public static Easing InQuad { get; } = new(time => time * time);

    /// <summary>
    /// The fraction of the way at a fraction of the time. Some curves go beyond 1 on their way, and some end where they began.
    /// </summary>
    public float this[float time] => curve(time);

    /// <summary>The slope at each point. It is 0 where the curve turns.</summary>
    static float[] GetSlopes((float Time, float Value)[] keys)
    {
        var segmentSlopes = keys.Zip(keys.Skip(1), (a, b) => (b.Value - a.Value) / (b.Time - a.Time)).ToArray();
        return [.. keys.Select((_, i) => i == 0 ? segmentSlopes.FirstOrDefault()
            : i == segmentSlopes.Length ? segmentSlopes[^1]
            : segmentSlopes[i - 1] * segmentSlopes[i] <= 0 ? 0
            : 2 / (1 / segmentSlopes[i - 1] + 1 / segmentSlopes[i]))];
    }

    /// <summary>The value of the curve at a time. Before the first point and after the last one, it is the value of that point.</summary>
    static float Evaluate((float Time, float Value)[] keys, float[] slopes, float time)
    {
        if (time <= keys[0].Time) return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
            if (time < keys[i].Time) return Interpolate(keys[i - 1], keys[i], slopes[i - 1], slopes[i], time);
        return keys[^1].Value;
    }

    /// <summary>The value between two points, with the slopes at both.</summary>
    static float Interpolate((float Time, float Value) a, (float Time, float Value) b, float startSlope, float endSlope, float time)
    {
        var duration = b.Time - a.Time;
        float t = (time - a.Time) / duration, remaining = 1 - t;
        return remaining * remaining * ((1 + 2 * t) * a.Value + t * duration * startSlope)
            + t * t * ((3 - 2 * t) * b.Value - remaining * duration * endSlope);
    }
}
