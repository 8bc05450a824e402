namespace Engine;

/// <summary>Looks down from the sun on a part of the world.</summary>
readonly struct Sun
{
    /// <summary>What lies so far before or behind the part still throws and catches shadows.</summary>
    const float Depth = 400;

    public Sun(Vector3 toward, Vector3 center, float reach) : this(toward, center, new Vector2(reach), Eye.Facing(-toward)) { }

    public Sun(Vector3 toward, Vector3 center, Vector2 reach, Quaternion turn)
    {
        (Toward, Center, Reach) = (toward, center, reach);
        Eye = new(center + toward * Depth, turn, Matrix4x4.CreateOrthographicLeftHanded(2 * reach.X, 2 * reach.Y, 0, 2 * Depth));
    }

    public Vector3 Toward { get; }
    public Vector3 Center { get; }

    /// <summary>Half the part's width and height.</summary>
    public Vector2 Reach { get; }

    public Eye Eye { get; }

    /// <summary>From the world to the map's texture and its depths, all from 0 to 1.</summary>
    public Matrix4x4 ToMap => Eye.Matrix * Matrix4x4.CreateScale(0.5f, 0.5f, 1) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);
}
