namespace Engine;

/// <summary>An eye in the world. Conversions use its transform at the call.</summary>
public class Camera : Component
{
    /// <summary>The upright angle of view in degrees.</summary>
    public float Fov { get; set; } = 30;

    public float Near { get; set; } = 5;
    public float Far { get; set; } = 1000;

    /// <summary>Colour "_Color" and width "_Delta" of the line around things on the layer Moveable.</summary>
    public Material? Outline { get; set; }

    public Ray Ray(Vector2 screen) => throw new NotImplementedException();

    /// <summary>Pixels, with the distance in front of the camera as z: negative behind it.</summary>
    public Vector3 ToScreen(Vector3 world) => throw new NotImplementedException();

    public Vector3 ToViewport(Vector3 world) => throw new NotImplementedException();
    public Vector3 FromViewport(Vector3 viewport) => throw new NotImplementedException();
}

/// <summary>A box that rays hit.</summary>
public class Box : Component
{
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Takes the size of the meshes on this node.</summary>
    public void FitMesh() => throw new NotImplementedException();
}

/// <summary>A physics body: the node that a hit names when one of its boxes is hit.</summary>
public class Body : Component;

public readonly record struct Hit(Box? Box, Node? Node, Vector3 Point, float Distance);

public static class Picking
{
    /// <summary>Fills the buffer with what the ray meets, nearest first, and returns the count.</summary>
    public static int Cast(Ray ray, float max, int mask, Hit[] into) => throw new NotImplementedException();
}
