namespace Client.World;

/// <summary>The ground between the corners of the picture, around which one goes from the lower left. The default is none.</summary>
readonly record struct Sight(Vector3 A, Vector3 B, Vector3 C, Vector3 D)
{
    /// <summary>What the player sees now.</summary>
    /// <param name="rim">How far beyond the edges, as a part of the picture.</param>
    public static Sight Now(float rim)
    {
        return new(At(-rim, -rim), At(1 + rim, -rim), At(1 + rim, 1 + rim), At(-rim, 1 + rim));

        static Vector3 At(float x, float y) => CameraController.I.Ground(new(x * Display.Width, y * Display.Height));
    }

    public bool Shows(Vector3 place) => IsLeft(A, B, place) && IsLeft(B, C, place) && IsLeft(C, D, place) && IsLeft(D, A, place);

    /// <summary>It lies to the left of who goes from one corner to the next.</summary>
    static bool IsLeft(Vector3 from, Vector3 to, Vector3 place) =>
        (to.X - from.X) * (place.Z - from.Z) > (to.Z - from.Z) * (place.X - from.X);
}
