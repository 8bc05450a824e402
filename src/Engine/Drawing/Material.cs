namespace Engine;

/// <summary>How a mesh is coloured and when it is drawn. Its numbers and colours go by name, as "_Brightness".</summary>
public sealed class Material
{
    public Picture? Texture { get; set; }

    /// <summary>Below 2500 near things come first, from there on far ones, and they may be see-through.</summary>
    public int Queue { get; set; } = 2000;

    public float this[string name] { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Color GetColor(string name) => throw new NotImplementedException();
    public void SetColor(string name, Color color) => throw new NotImplementedException();
    public Material Clone() => throw new NotImplementedException();

    /// <summary>The one material of everything that is coloured by its vertices.</summary>
    public static Material Painted => throw new NotImplementedException();
}
