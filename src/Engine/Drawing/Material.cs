namespace Engine;

/// <summary>How a mesh is coloured and when it is drawn. Its numbers and colours go by name, as "_Brightness".</summary>
public sealed class Material
{
    /// <summary>From this queue on things lie flat on the ground, or are see-through: they throw no shadow.</summary>
    internal const int Flat = 2400;

    readonly Dictionary<string, float> numbers = [];
    readonly Dictionary<string, Color> colors = [];

    /// <summary>The one material of everything that is coloured by its vertices.</summary>
    public static Material Painted { get; private set; } = new();

    /// <summary>That of all skirts: on the ground, below what is see-through.</summary>
    internal static Material Skirt { get; } = new() { Queue = 2490 };

    public Picture? Texture { get; set; }

    /// <summary>Below 2500 near things come first, from there on far ones, and they may be see-through.</summary>
    public int Queue { get; set; } = 2000;

    /// <summary>1 where nothing was set.</summary>
    public float this[string name]
    {
        get => numbers.GetValueOrDefault(name, 1);
        set
        {
            numbers[name] = value;
            if (name == "_Brightness") Brightness = value;
        }
    }

    /// <summary>Read for each draw call.</summary>
    internal float Brightness { get; private set; } = 1;

    internal Color Tint { get; private set; } = Color.White;

    internal bool SeeThrough => Queue >= 2500;
    internal bool Lies => Queue >= Flat && !SeeThrough;

    /// <summary>White where nothing was set.</summary>
    public Color GetColor(string name) => colors.GetValueOrDefault(name, Color.White);

    public void SetColor(string name, Color color)
    {
        colors[name] = color;
        if (name == "_Color") Tint = color;
    }

    public Material Clone()
    {
        var copy = new Material { Texture = Texture, Queue = Queue };
        foreach (var (name, value) in numbers) copy[name] = value;
        foreach (var (name, value) in colors) copy.SetColor(name, value);
        return copy;
    }

    static Material() => Host.Begins += Reset;

    internal static void Reset() => Painted = new();
}
