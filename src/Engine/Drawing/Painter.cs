using Raylib_cs;

namespace Engine;

/// <summary>Draws lists of shapes: in the light of sun and sky, or as depths for the shadows.</summary>
sealed class Painter
{
    /// <summary>The texture slots of a program's samplers.</summary>
    const int Joints = 0, Shadows = 1;

    /// <summary>The graphics library counts depths from −1 to 1.</summary>
    static readonly Matrix4x4 toGl = Matrix4x4.CreateScale(1, 1, 2) * Matrix4x4.CreateTranslation(0, 0, -1);

    readonly Programs lit = new("world.frag", "LIT"), depths = new("depth.frag");
    readonly GpuProgram restore = new("model.vert", "restore.frag");

    public void Draw(DrawList list, in Eye eye, in Sun sun, ShadowMap shadows)
    {
        list.Upload();
        foreach (var program in lit.All)
        {
            program.Use();
            program.Set("eye", eye.Matrix * toGl);
            program.Set("viewer", -eye.Forward);
            program.Set("sun", sun.Toward);
            program.Set("sunEye", sun.ToMap);
            program.Set("shadowSize", shadows.Size);
            program.Set("shadowLift", 3 * sun.Reach / shadows.Size);
            program.SetSlot("joints", Joints);
            program.SetSlot("shadows", Shadows);
        }
        Bind(Shadows, shadows.Texture);
        Solid();
        Draw(list, lit, static (program, material) =>
        {
            var (tint, light) = (material.Tint, material.Brightness);
            program.Set("tint", new Vector4(tint.R * tint.R * light, tint.G * tint.G * light, tint.B * tint.B * light, tint.A));
        });
    }

    public void DrawDepths(DrawList list, in Sun sun)
    {
        if (list.Count == 0) return;
        list.Upload();
        foreach (var program in depths.All)
        {
            program.Use();
            program.Set("eye", sun.Eye.Matrix * toGl);
            program.SetSlot("joints", Joints);
        }
        Solid();
        Gl.PushBack(2, 2);
        Draw(list, depths, static (_, _) => { });
        Gl.PushBack(0, 0);
    }

    /// <summary>Copies the depths of what stands to where the list's squares lie.</summary>
    public void Restore(DrawList squares, ShadowMap standing)
    {
        if (squares.Count == 0) return;
        squares.Upload();
        restore.Use();
        restore.Set("eye", Matrix4x4.Identity);
        restore.SetSlot("standing", Shadows);
        Bind(Shadows, standing.Texture);
        Solid();
        Gl.TestDepth(false);
        squares.Draw(static _ => { });
        Gl.TestDepth(true);
    }

    static void Draw(DrawList list, Programs programs, Action<GpuProgram, Material> prepare)
    {
        Bind(Joints, list.Joints);
        list.Draw(run =>
        {
            var program = programs.For(run.Shape);
            program.Use();
            prepare(program, run.Material);
        });
        Rlgl.DisableShader();
    }

    static void Solid()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
    }

    static void Bind(int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    /// <summary>One way to draw, for still shapes and for those with joints.</summary>
    sealed class Programs(string fragment, params string[] switches)
    {
        public GpuProgram[] All { get; } = [new("model.vert", fragment, switches), new("model.vert", fragment, [.. switches, "JOINTED"])];

        public GpuProgram For(Shape shape) => All[shape.Jointed ? 1 : 0];
    }
}
