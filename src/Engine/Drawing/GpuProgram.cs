using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>A compiled pair of shaders from the folder Shaders, with the named switches on.</summary>
sealed unsafe class GpuProgram
{
    readonly uint id;
    readonly Dictionary<string, int> locations = [];

    public GpuProgram(string vertex, string fragment, params string[] switches)
    {
        var head = "#version 330\n" + string.Concat(switches.Select(name => $"#define {name}\n"));
        fixed (byte* vertexCode = Code(vertex), fragmentCode = Code(fragment))
            id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The graphics driver does not accept the shader {fragment}.");

        byte[] Code(string name)
        {
            using var stream = typeof(GpuProgram).Assembly.GetManifestResourceStream("Shaders." + name)!;
            return Encoding.UTF8.GetBytes(head + new StreamReader(stream).ReadToEnd() + "\0");
        }
    }

    public void Use() => Rlgl.EnableShader(id);

    public void Set(string name, Matrix4x4 value) => Rlgl.SetUniformMatrix(Location(name), Matrix4x4.Transpose(value));
    public void Set(string name, float value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec2, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    /// <summary>Names the texture slot from which a sampler reads.</summary>
    public void SetSlot(string name, int slot) => Rlgl.SetUniform(Location(name), &slot, (int)ShaderUniformDataType.Int, 1);

    int Location(string name)
    {
        if (locations.TryGetValue(name, out var location)) return location;
        fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0"))
            return locations[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }
}
