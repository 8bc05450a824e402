namespace Engine;

/// <summary>Where a surface looks, as the graphics card takes it: parts of <see cref="short.MaxValue"/>.</summary>
public readonly record struct Normal(short X, short Y, short Z)
{
    public static implicit operator Normal(Vector3 way) => new(Short(way.X), Short(way.Y), Short(way.Z));
    public static implicit operator Vector3(Normal normal) => new Vector3(normal.X, normal.Y, normal.Z) / short.MaxValue;

    static short Short(float part) => (short)(part * short.MaxValue);
}
