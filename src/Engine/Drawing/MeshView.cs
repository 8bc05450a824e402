namespace Engine;

/// <summary>Shows a mesh at its node's place.</summary>
public class MeshView : Component
{
    public Mesh? Mesh { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Drawn in place of <see cref="Mesh"/> when the camera is near; null when there is only one.</summary>
    public Mesh? Near { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>One object for all its users; assigning it drops <see cref="Own"/>.</summary>
    public Material Shared { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>This view's own copy, made when first read.</summary>
    public Material Own => throw new NotImplementedException();

    public int SortOrder { get; set; }

    /// <summary>The world box of the mesh.</summary>
    public Bounds Bounds => throw new NotImplementedException();

    /// <summary>Where the joints are now; null while the model rests.</summary>
    public Pose? Pose { get; set; }
}
