using Raylib_cs;

namespace Engine;

/// <summary>Draws a list of shapes in the light of the sun and the sky.</summary>
sealed class Painter
{
    readonly GpuProgram still = new("model.vert", "world.frag", "LIT"), jointed = new("model.vert", "world.frag", "LIT", "JOINTED");

    /// <summary>Stands to the upper left behind the viewer of the zoo.</summary>
    public static readonly Vector3 Sun = Vector3.Normalize(new(0.15f, 1.25f, -0.85f));

    public void Draw(DrawList list, in Eye eye, Vector3 sun)
    {
        list.Upload();
        list.BindJoints(0);
        foreach (var program in (ReadOnlySpan<GpuProgram>)[still, jointed])
        {
            program.Use();
            program.Set("eye", eye.Matrix * ToGl);
            program.Set("sun", sun);
            program.Set("viewer", -eye.Forward);
            program.SetSlot("joints", 0);
        }
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        list.Draw(run =>
        {
            var program = run.Shape.Jointed ? jointed : still;
            var (tint, brightness) = (run.Material.Tint, run.Material.Brightness);
            program.Use();
            program.Set("tint", new Vector4(tint.R * tint.R * brightness, tint.G * tint.G * brightness, tint.B * tint.B * brightness, tint.A));
        });
        Rlgl.DisableShader();
    }

    /// <summary>The graphics library counts depths from −1 to 1.</summary>
    public static readonly Matrix4x4 ToGl = Matrix4x4.CreateScale(1, 1, 2) * Matrix4x4.CreateTranslation(0, 0, -1);
}
