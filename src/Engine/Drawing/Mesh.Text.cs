namespace Engine;

public sealed partial class Mesh
{
    /// <summary>Flat letters, for signs in the world.</summary>
    public static Mesh Text(string text) => throw new NotImplementedException();
}
