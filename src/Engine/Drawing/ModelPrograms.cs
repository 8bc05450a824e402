namespace Engine;

/// <summary>One way to draw shapes, with a program for each kind of them, made when first needed.</summary>
sealed class ModelPrograms(string fragment, params string[] switches)
{
    const int Jointed = 1, Textured = 2;

    /// <summary>Others draw neither colours nor pictures.</summary>
    readonly bool lit = switches.Contains("LIT");

    readonly GpuProgram?[] programs = new GpuProgram?[4];
    readonly List<GpuProgram> used = [];

    public GpuProgram For(in Run run)
    {
        var kind = (run.Shape.Jointed ? Jointed : 0) + (lit && run.Material.Texture != null ? Textured : 0);
        return programs[kind] ??= new("model.vert", fragment,
            [.. switches, .. (kind & Jointed) != 0 ? ["JOINTED"] : Array.Empty<string>(),
                .. (kind & Textured) != 0 ? ["TEXTURED"] : Array.Empty<string>()]);
    }

    /// <summary>The programs that a list needs.</summary>
    public List<GpuProgram> Used(DrawList list)
    {
        used.Clear();
        foreach (ref readonly var run in list.Runs)
            if (For(run) is var program && !used.Contains(program)) used.Add(program);
        return used;
    }
}
